#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/scene/singleton.h"
#include "hub/hub_globals.h"

// Puts what happens in the app into events: a name and a few named values. LogEvent is where somebody could take them
// away; nobody does, so that nothing about a child leaves the device.
class AnalyticsHelper : public Engine::SceneSingleton<AnalyticsHelper> {
public:
    enum class EVENT_KEYS {
        TC_FirstClick = 0,
        TC_PageView = 1,
        TC_MenuButton = 2,
        TC_StickerbookDuration = 3,
        TC_PaintingDuration = 4,
        TC_PathwayActivityOpened = 5,
        TC_PathwayComplete = 6,
        TC_PathwayLevelComplete = 7,
        TC_VideoStarted = 8,
        TC_VideoFinished = 9,
        TC_GameStarted = 11,
        TC_GameFinished = 12,
        TC_ParentsSection = 13,
        TC_ParentsReset = 14,
        TC_ParentsMute = 15,
        TC_ParentsUnlockAll = 16,
        TC_StickerbookPage = 17,
        TWL_EBookFinished = 18,
        TWL_EBookStarted = 19,
    };
    enum class PARAMETER_KEYS {
        TC_Id = 0,
        TC_Index = 1,
        TC_Level = 2,
        TC_Time = 4,
        TC_Completed = 5,
        TC_MenuType = 6,
        TC_CustomString = 7,
        TC_CustomBool = 8,
    };
    enum class ParentsAction {
        About = 0,
        MoreApps = 1,
        RateApp = 2,
        Reset = 3,
        TermsService = 5,
        Privacy = 6,
        TermsConditions = 7,
    };
    enum class GameIds { Meet_LWs = 0, Treasure_Hunt = 1, Side_Scroller = 2, Word_Magic = 3 };  // for events to come
    using Value = std::variant<std::string, bool, double>;
    using Parameters = std::vector<std::pair<PARAMETER_KEYS, Value>>;

    Engine::Task<> Init() { return Engine::DoneTask(); }  // for whoever takes the events and has to begin with it
    void EnableTracking(bool enabled);

    // The hub
    void LogPageView(Hub::HubGlobals::SceneNames scene, std::string_view suffix = {});
    void LogMenuButton(Hub::HubGlobals::MenuType menu);
    void LogFirstClick(Hub::HubGlobals::MenuType menu);  // once on this device
    void LogPathwayActivity();
    void LogPathwayLevelCompleted();
    void LogPathwayAllCompleted();

    // Activities. Durations count from the last of them that was begun.
    void LogGameStarted(std::string game, const std::vector<std::string>& letters);
    void LogGameFinished(std::string game, const std::vector<std::string>& letters, bool completed);
    void LogVideoStarted(const std::string& video);
    void LogVideoFinished(const std::string& video, bool completed);
    void LogEBookEnter(const std::string& title);
    void LogEBookExit(const std::string& title, bool completed);
    void LogStickerbookEnter();
    void LogStickerbookDuration();
    void LogStickerbookLetter(const std::string& letter);
    void LogPaintingEnter();
    void LogPaintingDuration();

    // The parents' area
    void LogParentsSection(ParentsAction action);
    void LogParentsReset();
    void LogParentsMute(bool muted);
    void LogParentsUnlockAll(bool isUnlocked);

protected:
    virtual void LogEvent(EVENT_KEYS, const Parameters&) {}

    bool m_initialized = false;  // set by whoever takes the events: only then are completed levels told

private:
    void Begin();
    double Minutes() const;

    Engine::DateTime m_activityStartTime;
};
