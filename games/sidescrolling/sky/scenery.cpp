/*
 * Keeps a row of scenery going by moving each block that has dropped out of view behind the camera
 * to the next free place at the far end. A trigger turns meetings with the camera and reports of
 * being seen into events, its block passes on one loss of view per sighting, and the controller
 * decides whether to move the block. The controller also hands its camera tag to the triggers when
 * it is enabled.
 */
#include "games/sidescrolling/sky/scenery.h"

#include "engine/draw/camera.h"
#include "engine/physics/collider.h"

namespace SideScrolling {

using namespace Engine;

static const Registered<SideScrollingScenicBlockTrigger, SideScrollingScenicBlockObject,
                        SideScrollingScenicBlockController>
    registered;

// The trigger

void SideScrollingScenicBlockTrigger::OnMeet(Collider& other) {
    if (other.Object().tag == targetCamera) SetVisible(true);
}

void SideScrollingScenicBlockTrigger::OnPart(Collider& other) {
    if (other.Object().tag == targetCamera) SetVisible(false);
}

void SideScrollingScenicBlockTrigger::SetVisible(bool isVisible) {
    // Raises an event for each report, even when the state stays the same; the block filters out
    // the repeats.
    m_visible = isVisible;
    (isVisible ? Event_OnBecameVisible : Event_OnBecameInvisible).Raise();
}

// The block

SideScrollingScenicBlockTrigger* SideScrollingScenicBlockObject::blockTrigger() {
    if (!m_blockTrigger) m_blockTrigger = Object().GetInChildren<SideScrollingScenicBlockTrigger>(true);
    return m_blockTrigger.Get();
}

void SideScrollingScenicBlockObject::OnEnabled() {
    if (!blockTrigger()) return;
    Listen(m_blockTrigger->Event_OnBecameVisible, &SideScrollingScenicBlockObject::HandleBlockVisible);
    Listen(m_blockTrigger->Event_OnBecameInvisible, &SideScrollingScenicBlockObject::HandleBlockInvisible);
}

void SideScrollingScenicBlockObject::OnFirstFrame() { m_visible = blockTrigger() && m_blockTrigger->visible(); }

// The collider and the picture can both report one loss of view. Without the exchange the block
// would be moved twice and leave a gap in the row.
void SideScrollingScenicBlockObject::HandleBlockInvisible() {
    if (std::exchange(m_visible, false)) Event_OnBecameInvisible.Raise(this);
}

// The row

void SideScrollingScenicBlockController::Describe(Fields& field) { FIELDS(field, m_cameraTag, m_blockDistance); }

void SideScrollingScenicBlockController::OnEnabled() {
    for (auto* block : Object().GetAllInChildren<SideScrollingScenicBlockObject>(true)) {
        if (block->blockTrigger()) block->blockTrigger()->targetCamera = m_cameraTag;
        Listen(block->Event_OnBecameInvisible, &SideScrollingScenicBlockController::HandleBlockInvisible);
    }
}

// A window that becomes narrower loses those ahead as well: they stay, and come into view again.
void SideScrollingScenicBlockController::HandleBlockInvisible(SideScrollingScenicBlockObject* block) {
    const Camera* camera = Camera::MainFor(Object());
    if (camera && block->Object().Position().x > camera->Object().Position().x) return;
    // With four children and a distance of 8, the first block to move goes to x 32, the next to
    // 40.
    block->Object().SetLocalPosition({m_blockDistance * float(m_blockPositionCount++), 0, 0});
}

}  // namespace SideScrolling
