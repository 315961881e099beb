#include "hub/analytics_helper.h"

#include "core/player/player_manager.h"
#include "hub/launch/load_game_manager.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

namespace {

// Keeps the events that the app composes, as text.
class Events : public AnalyticsHelper {
public:
    // Writes the event's name, then " key=value" for each parameter. A value is a number, a flag
    // or a string; with another type in the variant, the last std::get would throw.
    void LogEvent(EVENT_KEYS event, const Parameters& parameters) override {
        text += EnumName(event);
        for (const auto& [key, value] : parameters) {
            text += " " + EnumName(key) + "=";
            if (const auto* number = std::get_if<double>(&value)) text += Format("{0}", *number);
            else if (const auto* flag = std::get_if<bool>(&value)) text += Format("{0}", *flag);
            else text += std::get<std::string>(value);
        }
        text += "\n";
    }
    std::string Take() { return std::exchange(text, {}); }
    std::string text;
};
const Registered<Events> registeredEvents;

TEST(Analytics, ComposesEvents) {
    TestApp app;
    Events& events = SceneObject::Create("Events").Add<Events>();
    auto& player = SceneObject::Create("Player").Add<Player::PlayerManager>();
    namespace HubGlobals = Hub::HubGlobals;
    events.LogMenuButton(HubGlobals::MenuType::Videos);
    events.LogMenuButton(HubGlobals::MenuType::Songs);
    // The first click is reported along with the first button alone; the second button brings no
    // further one.
    EXPECT_EQ(events.Take(), "TC_MenuButton TC_Id=Videos\nTC_FirstClick TC_Id=Videos\nTC_MenuButton TC_Id=Songs\n");

    player.SetPathwayLevel(2);
    player.PathwaySetIndex(5, 2);
    events.LogPathwayActivity();
    // Adds no line with the player at this place, as the expected text shows.
    events.LogPathwayLevelCompleted();
    events.LogPageView(HubGlobals::SceneNames::hub_main_menu);
    EXPECT_EQ(events.Take(), "TC_PathwayActivityOpened TC_Level=2 TC_Index=5\nTC_PageView TC_Id=hub_main_menu\n");

    HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Games);
    events.LogGameStarted("Word Magic Two", {"a", "b"});
    EXPECT_EQ(events.Take(), "TC_GameStarted TC_Id=Word_Magic_Two TC_CustomString=a,b TC_MenuType=Games\n");
    // The time runs on from the one start above, as finishing doesn't reset it: 90, 150 and 210
    // seconds are 1.5, 2.5 and 3.5 minutes. The expected 2, 2 and 4 show that halves are rounded
    // to the even number.
    for (const auto& [seconds, minutes] : {std::pair(90, "2"), {60, "2"}, {60, "4"}}) {
        app.Sleep(seconds);
        events.LogGameFinished("Word Magic", {}, false);
        EXPECT_EQ(events.Take(), "TC_GameFinished TC_Id=Word_Magic TC_Completed=False TC_CustomString= TC_Time=" +
                                     std::string(minutes) + "\n");
    }
    events.LogParentsSection(AnalyticsHelper::ParentsAction::TermsService);
    events.LogParentsMute(true);
    EXPECT_EQ(events.Take(), "TC_ParentsSection TC_Id=TermsService\nTC_ParentsMute TC_CustomBool=True\n");
}

TEST(Analytics, CountTheLastGameAgainWhenAVisitToALetterEnds) {
    Hub::HubApp app;
    // The app brings its own helper; it has to go before Events is created, so that the events
    // reach the one under test.
    DestroyNow(&AnalyticsHelper::Instance()->Object());
    Events& events = SceneObject::Create("Events").Add<Events>();
    auto& games = *Hub::LoadGameManager::Instance();
    for (const char* scene : {"Game_MeetTheLw", "hub_filter_menu"}) app.Build(scene);
    // The case without a played game must come first, since nothing here clears Config again once
    // it is set.
    for (const bool hasPlayed : {false, true}) {
        if (hasPlayed) games.Config = Content::Find<Hub::ActivityConfig>("activities/magic_cat");
        games.LoadGameMeetTheLetterling("Game_MeetTheLw", Hub::HubGlobals::MenuType::Games, 0, "qu", {});
        EXPECT_EQ(app.Place(), "Game_MeetTheLw");
        // Drops what loading has logged, so that the check sees the events of Exit alone.
        events.Take();
        games.Exit();
        EXPECT_EQ(events.Take().find("TC_GameFinished") != std::string::npos, hasPlayed);
    }
}

}  // namespace
