/*
 * Maps a window's state, and whether it is today's, to what is seen of it. Today's window glows
 * strongest whether Unlocked or Completed, but never while Locked.
 */
#include "advent/calendar/rules/window_look.h"

#include <stdexcept>

#include "engine/text/enum_name.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

AdventWindowLook AdventWindowLook::For(AdventWindowState state, bool isToday) {
    using Number = AdventWindowNumberLook;
    using Glow = AdventWindowGlowLook;
    using Item = AdventWindowItemLook;
    // There is no default, so a number outside the enum, such as 2, leaves the switch and reaches
    // the throw instead of getting some look.
    switch (state) {
        case AdventWindowState::Locked: return {false, Number::Muted, Glow::None, Item::Hidden};
        case AdventWindowState::Unlocked: return {false, Number::Lit, isToday ? Glow::Today : Glow::Soft, Item::Hidden};
        case AdventWindowState::Completed: return {true, Number::Hidden, TodayGlowOrNone(isToday), Item::FullColour};
    }
    throw std::out_of_range("state: a window has no state " + std::to_string(int(state)));
}

std::string AdventWindowLook::ToString() const {
    return Engine::Format("{0}, number {1}, glow {2}, item {3}{4}{5}", CompletedSpot ? "completed spot" : "spot",
                          Number, Glow, Item, ItemSways() ? " (sways)" : "", Twinkles() ? ", twinkles" : "");
}

}  // namespace TC::World::Game::AdventCalendar
