#pragma once
#include <limits>

#include "core/voruziv/audio/audio_types.h"
#include "engine/math/vec.h"

namespace TC::World::Game::AdventCalendar {

// What kind of visit to the calendar this is; 3 is none.
enum class AdventIntroKind {
    FirstSession = 0,  // of this season
    NewDay = 1,        // today's window has not been opened yet
    NoDoors = 2,       // the season hasn't begun
    Normal = 4,
};

enum class AdventIntroLine { None = 0, Welcome = 1, TapWindow = 2, NewWindow = 3 };

// How a visit begins, and what is said then.
namespace AdventIntroBranch {

using Kind = AdventIntroKind;
using Line = AdventIntroLine;

inline constexpr float PHONE_MAX_DIAGONAL_INCHES = 7;

constexpr Kind Situation(int unlockedDay, bool hasAnyProgress, bool isTodayOpened) {
    if (unlockedDay <= 0) return hasAnyProgress ? Kind::Normal : Kind::NoDoors;
    if (!hasAnyProgress) return Kind::FirstSession;
    return isTodayOpened ? Kind::Normal : Kind::NewDay;
}
constexpr Kind Choose(int unlockedDay, bool hasAnyProgress, bool isTodayOpened, bool hasPlayedBefore) {
    return hasPlayedBefore ? Kind::Normal : Situation(unlockedDay, hasAnyProgress, isTodayOpened);
}

constexpr bool AnnouncesNewWindow(Kind kind, float roll, float chance) { return kind == Kind::NewDay && roll < chance; }
constexpr bool HasAttract(Kind kind) { return kind == Kind::FirstSession; }
constexpr bool Speaks(bool isColdStartCopy) { return !isColdStartCopy; }

constexpr Line LeadIn(Kind kind, bool announcesNewWindow) {
    return kind == Kind::NewDay && announcesNewWindow ? Line::None : Line::Welcome;
}
constexpr bool PlaysPrompt(Kind kind, bool announcesNewWindow) {
    return kind == Kind::FirstSession || (kind == Kind::NewDay && announcesNewWindow);
}
// What the help button says, for as long as the calendar is open.
constexpr Line Prompt(Kind situation) {
    if (situation == Kind::NoDoors) return Line::None;
    return situation == Kind::NewDay ? Line::NewWindow : Line::TapWindow;
}
constexpr bool ContinuesChain(Tidewell::VorUziv::AudioStatus status) {
    using enum Tidewell::VorUziv::AudioStatus;
    return status == COMPLETE || status == INVALID;
}

inline float DiagonalInches(float width, float height, float dpi) {
    return dpi > 0 ? Engine::Length(Engine::Vec2{width, height}) / dpi : std::numeric_limits<float>::infinity();
}
inline bool IsPhone(float width, float height, float dpi) {
    return DiagonalInches(width, height, dpi) < PHONE_MAX_DIAGONAL_INCHES;
}

}  // namespace AdventIntroBranch
}  // namespace TC::World::Game::AdventCalendar
