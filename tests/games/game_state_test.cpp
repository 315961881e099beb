/*
 * Runs small scenes made of JSON and checks how their states hand over to one another. The first
 * tests time a state that speaks before it lets the game begin; the last plays a whole word game
 * whose one custom state writes down the word of its turn and asks for the next.
 */
#include <set>

#include "core/audio/audio_manager.h"
#include "engine/scene/state_machine.h"
#include "engine/time/wait.h"
#include "games/common/game_state.h"
#include "games/common/word_game.h"
#include "tests/hub/hub_app.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

namespace Games {

class SpokenStateTest : public testing::Test {
protected:
    // Gives the seconds until the game goes on.
    double Open(const std::string& lines, double cutAt = 0) {
        app.Put("scenes", "speech",
                R"({ "children": { "Game": { "StateMachine": {}, "children": {
            "Title": { "Games.SpokenState": { "delay": 1, "lines": [)" +
                    lines + R"(], "next": "Play" } },
            "Play": {} } } } })");
        app.Open("speech");
        const double start = Clock::Now();
        app.RunUntil([&] {
            // Another voice cuts the line once; cutAt is then set to 0 so that the repeated line
            // can be heard to its end.
            if (cutAt > 0 && Clock::Now() - start > cutAt) {
                AudioManager::Instance()->PlayVO(AssetReference("audio/letters/a"));
                cutAt = 0;
            }
            return app.Get<StateMachine>("Game").CurrentState()->Name() == "Play";
        });
        return Clock::Now() - start;
    }
    Hub::HubApp app;
};

TEST_F(SpokenStateTest, SaysItsLineAgainWhenAChildHasCutIt) {
    const double whole = Open(R"("audio/vo/theatre_how")");
    EXPECT_GT(whole, 2);
    // The cut comes at 1.5 seconds, about half a second into the line after its delay of 1, so
    // saying it again from the start costs at least that half second more.
    EXPECT_GT(Open(R"("audio/vo/theatre_how")", 1.5), whole + 0.5) << "one tap has removed the instruction";
}

TEST_F(SpokenStateTest, WithoutLinesLetsTheGameBeginAtOnce) { EXPECT_LT(Open(""), 0.2); }

// A turn that a child plays as fast as it can.
class QuickTurn final : public GameState {
public:
    // Static, because the scene makes the state itself and the test has no hold on it; so the list
    // must be cleared before a game.
    static inline std::vector<std::string> words;

protected:
    Task<> Play() override {
        words.push_back(Game<WordGame>().favouriteThingAsset()->Name);
        co_await Seconds(0.2);
        Game<WordGame>().SetupNextFavourite();
    }
};
static const Registered<QuickTurn> registered;

TEST(WordGameTemplate, LeadsThroughAllWordsToTheFeastWithASingleStateOfItsOwn) {
    Hub::HubApp app;
    QuickTurn::words.clear();
    app.Put("scenes", "quick", R"({ "template": "games/word_game", "children": {
        "Game": { "Games.WordGame": { "m_defaultActivityConfig": "activities/magic_cat" }, "children": {
            "StateLaunch": { "Games.SpokenState": { "next": "StateIntro" } },
            "StateIntro": { "Games.QuickTurn": {} } } } } })");
    app.Open("quick");
    app.RunUntil([&] { return app["Well Done/Holder"].IsActive(); });
    // Three different words and three turns together mean that none came twice.
    EXPECT_EQ(std::set(QuickTurn::words.begin(), QuickTurn::words.end()).size(), 3u);
    EXPECT_EQ(QuickTurn::words.size(), 3u);
}

}  // namespace Games
