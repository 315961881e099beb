#include "core/audio/audio_manager.h"
#include "engine/scene/state_machine.h"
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
            "Title": { "active": false, "Games.SpokenState": { "delay": 1, "lines": [)" +
                    lines + R"(], "next": "Play" } },
            "Play": { "active": false } } } } })");
        app.Open("speech");
        const double start = Clock::Now();
        app.RunUntil([&] {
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
    EXPECT_GT(Open(R"("audio/vo/theatre_how")", 1.5), whole + 0.5) << "one tap has removed the instruction";
}

TEST_F(SpokenStateTest, WithoutLinesLetsTheGameBeginAtOnce) { EXPECT_LT(Open(""), 0.2); }

}  // namespace Games
