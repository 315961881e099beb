/*
 * Turns calls from the hub, the activities and the parents' area into an event key with
 * parameters, and hands them to the virtual LogEvent. Activities with a duration share a single
 * start time: the call that opens one sets it through Begin, and the call that closes it reads it
 * through Minutes. Scenes, menus and parents' actions are named by EnumName, so renaming an
 * enumerator changes the id in the event.
 */
#include "hub/analytics_helper.h"

#include <algorithm>

#include "core/player/player_manager.h"
#include "engine/device/preferences.h"
#include "engine/math/round.h"
#include "engine/text/format.h"
#include "engine/text/joined.h"
#include "engine/time/clock.h"

using namespace Engine;
namespace HubGlobals = Hub::HubGlobals;
using enum AnalyticsHelper::EVENT_KEYS;
using enum AnalyticsHelper::PARAMETER_KEYS;

namespace Tidewell {

class DisableAnalytics : public Component {};  // only marks an object

}  // namespace Tidewell

static const Registered<AnalyticsHelper, Tidewell::DisableAnalytics> registered;

namespace {

// Used for TC_Completed, which is therefore text in the events, while TC_CustomBool carries a real
// bool.
std::string Text(bool value) { return value ? "True" : "False"; }

// Takes a copy, so the caller's name keeps its spaces: "Word Magic" becomes "Word_Magic".
std::string GameId(std::string game) {
    std::replace(game.begin(), game.end(), ' ', '_');
    return game;
}

// Read when the event is made, so a finished event names the menu that is current at the end.
std::string MenuName() { return EnumName(HubGlobals::CurrentMenu()); }

}  // namespace

void AnalyticsHelper::EnableTracking(bool enabled) { Preferences::Set("analytics_enabled", enabled); }

void AnalyticsHelper::Begin() { m_activityStartTime = Clock::LocalNow(); }
double AnalyticsHelper::Minutes() const {
    // Whole minutes, with halves going to the even number: 80 seconds give 1, 90 give 2, and 150
    // also give 2. Anything up to 30 seconds gives 0.
    return RoundHalfEven(Clock::LocalNow().SecondsSince(m_activityStartTime) / 60);
}

// The hub

void AnalyticsHelper::LogPageView(HubGlobals::SceneNames scene, std::string_view suffix) {
    LogEvent(TC_PageView, {{TC_Id, EnumName(scene) + std::string(suffix)}});
}

void AnalyticsHelper::LogMenuButton(HubGlobals::MenuType menu) {
    LogEvent(TC_MenuButton, {{TC_Id, EnumName(menu)}});
    // The first press on a device therefore makes two events, TC_MenuButton and then
    // TC_FirstClick.
    LogFirstClick(menu);
}

void AnalyticsHelper::LogFirstClick(HubGlobals::MenuType menu) {
    // The key's presence is what counts, not its value. It is set even if LogEvent does nothing
    // with the event.
    if (Preferences::Has("FIRST_CLICK")) return;
    Preferences::Set("FIRST_CLICK", 1);
    LogEvent(TC_FirstClick, {{TC_Id, EnumName(menu)}});
}

void AnalyticsHelper::LogPathwayActivity() {
    const auto player = Player::PlayerManager::Instance();
    const int level = player->PathwayLevel();
    // Level and index are text here, while LogPathwayLevelCompleted gives the level as a number;
    // whoever overrides LogEvent has to handle both.
    LogEvent(TC_PathwayActivityOpened,
             {{TC_Level, std::to_string(level)}, {TC_Index, std::to_string(player->GetPathwayIndex(level))}});
}

void AnalyticsHelper::LogPathwayLevelCompleted() {
    // Tested first, so the player is not asked for a level that nobody takes.
    if (!m_initialized) return;
    LogEvent(TC_PathwayLevelComplete, {{TC_Level, double(Player::PlayerManager::Instance()->PathwayLevel())}});
}

void AnalyticsHelper::LogPathwayAllCompleted() {
    if (m_initialized) LogEvent(TC_PathwayComplete, {});
}

// Activities

void AnalyticsHelper::LogGameStarted(std::string game, const std::vector<std::string>& letters) {
    Begin();
    LogEvent(TC_GameStarted,
             {{TC_Id, GameId(std::move(game))}, {TC_CustomString, Joined(letters, ",")}, {TC_MenuType, MenuName()}});
}

void AnalyticsHelper::LogGameFinished(std::string game, const std::vector<std::string>& letters, bool completed) {
    // The time is only meaningful if LogGameStarted came before, with no other timed activity
    // begun since.
    LogEvent(TC_GameFinished, {{TC_Id, GameId(std::move(game))},
                               {TC_Completed, Text(completed)},
                               {TC_CustomString, Joined(letters, ",")},
                               {TC_Time, Minutes()}});
}

// Videos neither call Begin nor report a time, so a start time already set stays as it was.
void AnalyticsHelper::LogVideoStarted(const std::string& video) {
    LogEvent(TC_VideoStarted, {{TC_Id, video}, {TC_MenuType, MenuName()}});
}

void AnalyticsHelper::LogVideoFinished(const std::string& video, bool completed) {
    LogEvent(TC_VideoFinished, {{TC_Id, video}, {TC_Completed, Text(completed)}, {TC_MenuType, MenuName()}});
}

void AnalyticsHelper::LogEBookEnter(const std::string& title) {
    Begin();
    // The title goes in unchanged, spaces included, unlike the name of a game.
    LogEvent(TWL_EBookStarted, {{TC_Id, title}, {TC_MenuType, MenuName()}});
}

void AnalyticsHelper::LogEBookExit(const std::string& title, bool completed) {
    LogEvent(TWL_EBookFinished,
             {{TC_Id, title}, {TC_Time, Minutes()}, {TC_MenuType, MenuName()}, {TC_Completed, Text(completed)}});
}

// Entering makes no event; it only sets the start time for the duration call. Painting works the
// same way.
void AnalyticsHelper::LogStickerbookEnter() { Begin(); }
void AnalyticsHelper::LogStickerbookDuration() { LogEvent(TC_StickerbookDuration, {{TC_Time, Minutes()}}); }
void AnalyticsHelper::LogStickerbookLetter(const std::string& letter) {
    LogEvent(TC_StickerbookPage, {{TC_Id, letter}});
}

void AnalyticsHelper::LogPaintingEnter() { Begin(); }
void AnalyticsHelper::LogPaintingDuration() { LogEvent(TC_PaintingDuration, {{TC_Time, Minutes()}}); }

// The parents' area

void AnalyticsHelper::LogParentsSection(ParentsAction action) {
    LogEvent(TC_ParentsSection, {{TC_Id, EnumName(action)}});
}
void AnalyticsHelper::LogParentsReset() { LogEvent(TC_ParentsReset, {}); }
void AnalyticsHelper::LogParentsMute(bool muted) { LogEvent(TC_ParentsMute, {{TC_CustomBool, muted}}); }
void AnalyticsHelper::LogParentsUnlockAll(bool isUnlocked) {
    LogEvent(TC_ParentsUnlockAll, {{TC_CustomBool, isUnlocked}});
}
