/*
 * Turns touches and keys into flight in two ways. TapFly notes a new press in OnUpdate and pushes
 * the body upwards in the fixed steps, for as long as the press or the lift of a tap lasts.
 * TapMove reads a height on the screen, picks the lane above or below, and glides the plane to the
 * depth of that lane, with a short lock between two moves.
 */
#include "games/sidescrolling/flight/controls.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/time/clock.h"
#include "engine/tween/tween.h"

namespace SideScrolling {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<SideScrollingPlayerControlTapFly, SideScrollingPlayerControlTapMove> registered;

// By any finger but the thumb that holds the device.
static bool IsPressed() {
    const auto steers = [](const Touch& touch) { return touch.phase < TouchPhase::Ended && !touch.HoldsDevice(); };
    return std::ranges::any_of(Input::Touches(), steers) || Input::IsKeyHeld("Up");
}

void SideScrollingPlayerControlTapFly::OnUpdate() {
    // Only the start of a press sets the lift. Since it is remembered, a tap that begins and ends
    // between two fixed steps still counts.
    if (IsPressed() && !_wasPressed) _lift = 0.4f;
    _wasPressed = IsPressed();
}

void SideScrollingPlayerControlTapFly::OnFixedStep() {
    // A press shorter than 0.4 seconds goes on pushing until that time is used up; a longer one
    // pushes until it is released.
    if (_lift > 0 || IsPressed()) Get<SideScrollingPlayer>()->childTargetBody().Push({0, m_flyForce});
    _lift -= Clock::FixedStep;
}

void SideScrollingPlayerControlTapMove::Describe(Fields& field) {
    FIELDS(field, m_positions, m_depths, m_sfxLaneChange, m_positionIndex);
}

void SideScrollingPlayerControlTapMove::OnUpdate() {
    if (!Get<SideScrollingPlayer>()->canMove() || m_isMoving) return;
    if (const auto height = PressedHeight()) Move(*height);
}

std::optional<float> SideScrollingPlayerControlTapMove::PressedHeight() const {
    const float middle = Screen::Size().y / 2;
    if (Input::IsPointerHeld()) {
        const Vec2 touch = Input::PointerPosition();
        // A touch on a part of the interface belongs to that part and must not change the lane.
        if (!Input::UiAt(touch).empty()) return {};
        return touch.y;
    }
    // Any height above the middle would do, as Move only asks which half it lies in.
    if (Input::IsKeyPressed("Up")) return middle + 20;
    if (Input::IsKeyPressed("Down")) return middle - 20;
    return {};
}

void SideScrollingPlayerControlTapMove::Move(float height) {
    const int before = m_positionIndex;
    const int step = height > Screen::Size().y / 2 ? 1 : -1;
    // Stops at the first and last lane, so there must be at least one. With three lanes, going up
    // from 1 leads to 2, and going up again stays at 2 without a sound.
    m_positionIndex = std::clamp(m_positionIndex + step, 0, int(m_positions.size()) - 1);
    if (m_positionIndex != before) AudioManager::Sound(m_sfxLaneChange);
    m_isMoving = true;
    DoMove();
    // Frees the control after a quarter of a second, so a finger that stays down moves the plane
    // one lane further each time.
    CallLater(0.25f, &SideScrollingPlayerControlTapMove::ResetMove);
}

void SideScrollingPlayerControlTapMove::DoMove() {
    auto& player = *Get<SideScrollingPlayer>();
    SceneObject& plane = player.childTarget();
    player.zPosition = m_positions.at(std::size_t(m_positionIndex))->Position().z;
    // m_depths needs an entry for each lane. The drawing order changes at once, while the plane is
    // still gliding.
    Get<SortingGroup>()->order = m_depths.at(std::size_t(m_positionIndex));
    Tween::Value(this, plane.Position().z, player.zPosition, 0.5f, [&plane](float z) {
        // Read afresh on each call, so that the flight along x and y goes on while only the depth
        // is changed.
        const Vec3 place = plane.Position();
        plane.SetPosition({place.x, place.y, z});
    }).Ease(Ease::InOutSine);
}

}  // namespace SideScrolling
