#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/activity_model.h"
#include "engine/math/box.h"
#include "engine/math/vec.h"

namespace TC::World::Game::AdventCalendar {

// How long each part of a touch takes, in seconds: a colour character walks to a thing, touches it, lets it take its
// colour and walks home. Whatever is given, the times are safe to play.
class AdventTintkinTouchTiming {
public:
    AdventTintkinTouchTiming(float touch, float holdBefore, float holdAfter, float release, float returning);

    float TouchSeconds() const { return _touch; }            // the touching pose fades in
    float HoldBeforeSeconds() const { return _holdBefore; }  // until the thing takes the colour
    float HoldAfterSeconds() const { return _holdAfter; }
    float ReleaseSeconds() const { return _release; }  // back to its own picture
    float ReturnSeconds() const { return _returning; }

private:
    float _touch, _holdBefore, _holdAfter, _release, _returning;
};

namespace AdventTintkinTouchRules {

inline constexpr float DEFAULT_TOUCH_SECONDS = 0.3f;
inline constexpr float DEFAULT_HOLD_BEFORE_SECONDS = 0.1f;
inline constexpr float DEFAULT_HOLD_AFTER_SECONDS = 0.5f;
inline constexpr float DEFAULT_RELEASE_SECONDS = 0.3f;
inline constexpr float DEFAULT_RETURN_SECONDS = 0.45f;

AdventTintkinTouchTiming DefaultTiming();

// The touch spot beside a slot, or -1; and where the character goes: there, or to the slot's middle.
int SpotIndex(const std::vector<std::string>& spotSlotIds, std::string_view slotId);
Engine::Vec3 Destination(std::optional<Engine::Vec3> spot, Engine::Vec3 slotCentre, float z);

// Checks of a room's content.
struct AcceptingSlot {
    std::string Id;
    bool IsTool = false;
};
struct TouchSetup {
    std::string ToolId{};
    AdventElementRole Role = AdventElementRole::Tool;
    bool TapToMove = true;
    bool HasPose = true;
    std::vector<std::string> SpotSlotIds{};
    std::vector<AcceptingSlot> AcceptingSlots{};  // the slots that take the character
    std::vector<std::string> AllSlotIds{};
};
std::vector<std::string> Problems(const TouchSetup& touch);
std::vector<std::string> SpotPlacementProblems(std::string_view toolId, std::string_view slotId,
                                               const Engine::Box& drawnAtSpot, const Engine::Box& block);

}  // namespace AdventTintkinTouchRules
}  // namespace TC::World::Game::AdventCalendar
