/*
 * Puts the title button's day and look into words, and builds the log line that joins them with
 * the trigger, the config key, its value and its origin.
 */
#include "advent/season/entry/title_button_rules.h"

#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using Engine::Format;

std::string AdventTitleButtonRules::DayText(int day, AdventUnlockSource source) {
    return Format("day {0} ({1})", day, source);
}

std::string_view AdventTitleButtonRules::Name(Look look) {
    switch (look) {
        case Look::ComingSoon: return "coming soon";
        case Look::Unlocked: return "unlocked";
        // Covers Hidden, and also a value outside the enum, so a name always comes back.
        default: return "hidden";
    }
}

std::string AdventTitleButtonRules::Describe(Look look, std::string_view trigger, bool enabled, std::string_view origin,
                                             std::string_view dayText, std::string_view enabledKey) {
    return Format("[Advent] Title button {0} ({1}): {2} = {3} (config {4}), {5}", Name(look), trigger, enabledKey,
                  enabled, origin, dayText);
}

}  // namespace TC::World::Game::AdventCalendar
