/*
 * Runs the life of one thing in the sky, from being shown to being caught or left behind. Show
 * resets and places it, meeting the camera's collider marks it as visible, and parting from that
 * collider behind the camera releases it. The two events tell the owner how it ended, so that it
 * can be taken back and shown again later.
 */
#include "games/sidescrolling/sky/spawn_object.h"

#include <algorithm>

#include "core/utilities/list_extensions.h"
#include "engine/draw/camera.h"
#include "engine/physics/collider.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "hub/letter.h"

namespace SideScrolling {

using namespace Engine;

static const Registered<SideScrollingSpawnObject> registered;

// For "a_e" the underscore is at 1 and "_e" follows, so the "a" is kept and a coloured "e" added.
// "o_o" fails that test and gives its first letter; "air" has no underscore and stays as it is.
std::string WrittenLetter(const std::string& letter) {
    const auto line = letter.find('_');
    if (line == letter.npos) return letter;
    if (!letter.substr(line).starts_with("_e")) return letter.substr(0, 1);
    return letter.substr(0, line) + " <color=" + std::string(Letter::MagicEColor(letter[0])) + ">e</color>";
}

void SideScrollingSpawnObject::Describe(Fields& field) {
    FIELDS(field, m_text, m_spriteRenderer, m_sortingLayer, m_cameraTag);
    field("m_spawnType", spawnType);
    FIELDS(field, _heights);
}

void SideScrollingSpawnObject::SetLetter(const std::string& letter) {
    m_letter = letter;
    if (m_text) m_text->text = WrittenLetter(letter);
}

void SideScrollingSpawnObject::SetSprite(Picture* picture) {
    if (m_spriteRenderer) m_spriteRenderer->picture = picture;
}

// Undoes what the last use left behind, such as the scale of 0 after Fade. It is activated last,
// so that it does not appear at its old place first.
void SideScrollingSpawnObject::Show(Vec3 position, int depth) {
    collided = m_visible = false;
    if (!_heights.empty()) position.y += ListExtensions::RandomItem(_heights);
    Object().SetLocalPosition(position);
    Object().SetLocalScale(1);
    if (m_sortingLayer) m_sortingLayer->order = depth;
    Object().SetActive(true);
}

void SideScrollingSpawnObject::Collect() { Start(ReportCollected()); }

// Waits so that the code that called Collect can finish with the object before a listener takes it
// back.
Task<> SideScrollingSpawnObject::ReportCollected() {
    co_await EndOfFrame();
    m_visible = false;
    Event_Collected.Raise(this);
}

// The flag is cleared before the event: if a listener's work makes the colliders part, OnPart does
// not release the object a second time.
void SideScrollingSpawnObject::Release() {
    m_visible = false;
    Event_Removed.Raise(this);
}

// Release follows after about a second, 0.4 of delay and 0.6 of shrinking. Clearing the flag keeps
// OnPart from releasing it in the meantime.
void SideScrollingSpawnObject::Fade() {
    m_visible = false;
    Tween::Scale(&Object(), 0, 0.6f).Ease(Ease::InBack).Delay(0.4f).Then(this, &SideScrollingSpawnObject::Release);
}

// Only x is taken relative to the camera: an object at 12 with the camera at 15 gives -3, which
// OnPart reads as passed. Without a camera the local position is returned unchanged.
Vec3 SideScrollingSpawnObject::GetCollisionPosition() const {
    const Camera* camera = Camera::MainFor(Object());
    return Object().LocalPosition() - Vec3{camera ? camera->Object().LocalPosition().x : 0, 0, 0};
}

// The view

bool SideScrollingSpawnObject::IsView(const Collider& other) const { return other.Object().tag == m_cameraTag; }

void SideScrollingSpawnObject::OnMeet(Collider& other) { m_visible = m_visible || IsView(other); }

// A window that becomes narrower loses what lies ahead as well: that stays, and comes into view again. The finish stays
// until the plane has passed it.
void SideScrollingSpawnObject::OnPart(Collider& other) {
    const bool isPassed = GetCollisionPosition().x < 0 && spawnType != SideScrollingSpawnObjectType::Complete;
    if (m_visible && isPassed && IsView(other)) Release();
}

}  // namespace SideScrolling
