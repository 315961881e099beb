/*
 * Turns the state of the decoration set into lines of text for the log, and changes nothing.
 * Restored tells which saved moves were applied and which ids were passed over, and includes the
 * text of Stack; PressAreas compares the touch areas with the smallest size the settings ask for.
 * The sorting order is read from the set at the time of the call, so the set must have its mode
 * before Restored is called.
 */
#include "advent/house/free_roam/decoration_report.h"

#include <algorithm>

#include "advent/house/free_roam/decoration_set.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tap_targets.h"
#include "engine/text/format.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar::AdventDecorationReport {

using namespace Engine;
using Core::Profiles::AdventPlacedDecoration;

std::string Restored(const AdventDecorationSet& set, const std::vector<std::string>& applied,
                     const AdventHouseMoveRules::Moves& saved, const std::vector<std::string>& stickerIds) {
    std::vector<std::string> toys, others;
    // Ids passed over are split in two, because those of retired toys get an explanation of their
    // own.
    for (const std::string& id : AdventHouseMoveRules::IgnoredIds(saved, stickerIds)) {
        (AdventPlacedDecoration::IsRetiredToyId(id) ? toys : others).push_back(id);
    }
    // The applied list holds what this restore put in place, so it can be shorter than the saved
    // one.
    std::string report = Format(
        "[Advent] House restore: {0} sticker(s) of the shown scenes; {1} saved move(s) applied ({2}) of {3} saved; "
        "order {4} for {5}, inert; {6}",
        set.StickerCount(), int(applied.size()), applied.empty() ? "none" : Joined(applied), int(saved.size()),
        set.SortingOrder(), AdventHouseEntryMode::FreeRoam, Stack(set));
    if (!others.empty()) {
        report += Format(
            "; {0} saved id(s) show nothing on this load and stay saved (an old decoration's item; a sticker whose day "
            "is not shown or is being played; a renamed sticker; a copy free play hides, or a prop it fixes, dropped "
            "at the next saved move): {1}",
            int(others.size()), Joined(others));
    }
    if (!toys.empty()) {
        report += Format(
            "; {0} sandbox toy move(s) from an older save ignored (the toys were removed), dropped at the next saved "
            "move: {1}",
            int(toys.size()), Joined(toys));
    }
    return report;
}

std::string Stack(const AdventDecorationSet& set) {
    std::vector<std::string> stack;
    // The number in brackets is the size of the list before the entry is added, so the bottom
    // thing gets 0.
    for (const std::string& id : set.StackIds()) stack.push_back(Format("{0} ({1})", id, int(stack.size())));
    return Format("stack bottom to top {0} in Content {1}", stack.empty() ? "empty" : Joined(stack),
                  set.SortingOrder());
}

std::string PressAreas(const std::vector<Box>& drawn, const std::vector<Vec2>& sizes, Vec2 screen, float pixelsPerUnit,
                       const AdventInteractionSettings& settings) {
    // World lengths are turned into centimetres through the screen's density, as the rule is a
    // physical size.
    const float dpi = AdventInteractionSettings::ScreenDpi(), rule = settings.MinTapTargetCm;
    const auto centimetres = [&](float world) {
        return AdventTapTargets::WorldToCentimetres(world, dpi, pixelsPerUnit);
    };
    std::vector<Vec2> drawnSizes;
    for (const Box& box : drawn) drawnSizes.push_back(box.Size());
    // The shorter side decides, with 0.005 cm of slack for rounding: under a rule of 1 cm, 0.996
    // still passes.
    const auto meeting =
        std::ranges::count_if(sizes, [&](Vec2 size) { return centimetres(std::min(size.x, size.y)) >= rule - 0.005f; });
    // The smallest side is given for the touch areas and for the pictures as drawn, which shows
    // how much the enlarging gained.
    return Format(
        "[Advent] Press areas on {0}x{1} px at {2:F0} dpi, house fit: smallest side {3:F2} cm (drawn {4:F2} cm, rule "
        "{5:F1} cm); {6} of {7} meet the rule (the space between neighbours caps the rest); {8} sticker(s)",
        int(screen.x), int(screen.y), dpi, centimetres(AdventTapTargets::SmallestSide(sizes)),
        centimetres(AdventTapTargets::SmallestSide(drawnSizes)), rule, int(meeting), int(sizes.size()),
        int(sizes.size()));
}

}  // namespace TC::World::Game::AdventCalendar::AdventDecorationReport
