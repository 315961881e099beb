/*
 * Settles the times of a touch, finds where the character goes, and checks a room's content for
 * touches that can't work. The checks gather messages instead of stopping at the first, so that an
 * author sees all the findings at once. They work on plain data and change nothing in the room.
 */
#include "advent/activity/show/tintkin_touch.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "advent/activity/show/two_frame_fade_math.h"
#include "advent/tolerance.h"
#include "engine/text/format.h"

using Engine::Format;
using Engine::Vec3;

namespace TC::World::Game::AdventCalendar {

using AdventTwoFrameFadeMath::Safe;
using AdventTwoFrameFadeMath::SafeFade;

// The two fades get at least the shortest fade, as their length is divided by later. The holds and
// the way home may be 0.
AdventTintkinTouchTiming::AdventTintkinTouchTiming(float touch, float holdBefore, float holdAfter, float release,
                                                   float returning)
    : _touch(SafeFade(touch)),
      _holdBefore(Safe(holdBefore)),
      _holdAfter(Safe(holdAfter)),
      _release(SafeFade(release)),
      _returning(Safe(returning)) {}

namespace AdventTintkinTouchRules {

AdventTintkinTouchTiming DefaultTiming() {
    return {DEFAULT_TOUCH_SECONDS, DEFAULT_HOLD_BEFORE_SECONDS, DEFAULT_HOLD_AFTER_SECONDS, DEFAULT_RELEASE_SECONDS,
            DEFAULT_RETURN_SECONDS};
}

// An empty id is turned away first, or it would match a spot whose slot was left empty.
int SpotIndex(const std::vector<std::string>& spotSlotIds, std::string_view slotId) {
    return slotId.empty() ? -1 : IndexOf(spotSlotIds, [&](const std::string& id) { return id == slotId; });
}

// Takes x and y from the spot, or from the slot without one, but the depth from the caller, so the
// character doesn't change its layer on the way.
Vec3 Destination(std::optional<Vec3> spot, Vec3 slotCentre, float z) {
    const Vec3 place = spot.value_or(slotCentre);
    return {place.x, place.y, z};
}

std::vector<std::string> Problems(const TouchSetup& touch) {
    std::vector<std::string> problems;
    const auto report = [&](const std::string& problem) { problems.push_back(touch.ToolId + problem); };

    if (touch.Role != AdventElementRole::Tool) {
        report(Format(": a tintkin touch is on a {0}, not a Tool", touch.Role));
    }
    if (!touch.TapToMove) report(": a tintkin touch needs the room's Tap To Move on");
    if (!touch.HasPose) report(": its tintkin touch has no touching pose (an AdventTwoFrameFade)");

    std::vector<std::string> spots = touch.SpotSlotIds;
    std::erase_if(spots, IsBlank);
    // One message for each blank entry that was taken out: three spots with one blank leave two,
    // so the loop runs once. The checks below see named spots only.
    for (std::size_t i = spots.size(); i < touch.SpotSlotIds.size(); ++i) report(": a touch spot names no slot");

    for (auto spot = spots.begin(); spot != spots.end(); ++spot) {
        const auto count = std::ranges::count(spots, *spot);
        // Reports a repeated slot at its first place only: a, b, a gives one message with the
        // count 2, not two messages.
        const bool isFirst = std::find(spots.begin(), spot, *spot) == spot;
        if (count > 1 && isFirst) report(Format(": {0} touch spots for {1}", count, *spot));
    }

    const auto takesIt = [&](const std::string& slotId) {
        return std::ranges::find(touch.AcceptingSlots, slotId, &AcceptingSlot::Id) != touch.AcceptingSlots.end();
    };
    for (const std::string& spot : spots) {
        if (!Contains(touch.AllSlotIds, spot)) {
            report(": a touch spot names " + spot + ", which is no slot of this room");
        }
    }
    // A spot with an unknown slot was reported above, so it is passed over here and doesn't get a
    // second message.
    for (const std::string& spot : spots) {
        if (Contains(touch.AllSlotIds, spot) && !takesIt(spot)) {
            report(": a touch spot names " + spot + ", which does not take it");
        }
    }

    for (const auto& [id, isTool] : touch.AcceptingSlots) {
        if (!isTool) {
            report(": " + id +
                   " keeps it (a Keep slot), so a touch would never take it home: a tintkin touches Tool "
                   "slots only");
        }
    }
    // The reverse check: a Tool slot that takes the character needs a spot. Keep slots are left
    // out, since they have their own message already.
    for (const auto& [id, isTool] : touch.AcceptingSlots) {
        if (isTool && !Contains(spots, id)) report(": no touch spot beside " + id + ", which takes it");
    }
    return problems;
}

std::vector<std::string> SpotPlacementProblems(std::string_view toolId, std::string_view slotId,
                                               const Engine::Box& drawnAtSpot, const Engine::Box& block) {
    // Widened a little on all sides, so that rounding doesn't report a picture that ends right at
    // the block's edge. The message below gives the true bounds.
    const Engine::Box room{block.min - Engine::Vec2::One * TOLERANCE, block.max + Engine::Vec2::One * TOLERANCE};
    // Two opposite corners are enough, as both boxes lie along the axes.
    if (room.Contains(drawnAtSpot.min) && room.Contains(drawnAtSpot.max)) return {};
    return {
        Format("{0} at its spot beside {1} is drawn over x {2:F2}–{3:F2}, y {4:F2}–{5:F2}, outside the block "
               "(x {6:F2}–{7:F2}, y {8:F2}–{9:F2})",
               toolId, slotId, drawnAtSpot.min.x, drawnAtSpot.max.x, drawnAtSpot.min.y, drawnAtSpot.max.y, block.min.x,
               block.max.x, block.min.y, block.max.y)};
}

}  // namespace AdventTintkinTouchRules
}  // namespace TC::World::Game::AdventCalendar
