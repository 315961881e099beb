#include <cstdlib>

#include "engine/draw/screen.h"
#include "engine/math/random.h"
#include "hub/boot/boot.h"
#include "hub/launch/load_game_manager.h"
#include "tests/hub/hub_app.h"

namespace Hub {

using namespace Engine;

static std::vector<std::string> AllScenes() {
    const HubApp app;
    return Content::KeysIn("scenes");
}

class RandomTouches : public testing::TestWithParam<std::string> {};

// An impatient child in every scene of the content: it taps and drags anywhere, in whatever opens. An error line fails
// the test. For a longer hunt: TOUCH_SECONDS=600 build/tests/test_touches
TEST_P(RandomTouches, BreakNoScene) {
    const char* wanted = std::getenv("TOUCH_SECONDS");
    const double seconds = wanted ? std::atof(wanted) : 2;
    HubApp app;
    LoadGameManager::Instance()->Character = std::string(1, 'a');  // what the tracing is about
    app.Open(Boot::SceneToOpen(GetParam()));
    Random dice(1);
    const auto anywhere = [&dice] { return Vec2(dice.Value(), dice.Value()) * Screen::Size(); };
    for (const double end = Clock::Unscaled() + seconds; Clock::Unscaled() < end;) {
        app.Press(anywhere());
        if (dice.Range(0, 4) == 0) app.Move(anywhere());
        app.Release();
        app.Frame(dice.Range(0, 10));
    }
}

INSTANTIATE_TEST_SUITE_P(, RandomTouches, testing::ValuesIn(AllScenes()));

}  // namespace Hub
