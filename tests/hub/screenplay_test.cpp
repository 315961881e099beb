/*
 * Checks that a speaker without a mouth swings around the angle its cues gave it and comes back to
 * rest there.
 */
#include <algorithm>

#include "tests/test_app.h"

namespace Hub {
namespace {

using namespace Engine;

TEST(Screenplay, WhoHasNoMouthRocksWhileItSpeaks) {
    TestApp app(R"({
        "Hub.Screenplay": { "beat": 1, "cues": [
            { "at": 0.1, "who": "Hill", "says": "voice/narrator/basket" }, { "at": 0.1, "who": "Hill", "angle": 20, "beats": 0.2 } ] },
        "children": { "Hill": {} } })");
    float least = 20, most = 20;
    // The turn starts at 0.1 and takes 0.2, so by 0.35 only the rocking can move the hill.
    app.Run(0.35f);
    while (!app.Sounds().empty()) {
        app.Frame();
        least = std::min(least, app["Hill"].LocalAngles().z);
        most = std::max(most, app["Hill"].LocalAngles().z);
    }
    EXPECT_LT(least, 18);
    EXPECT_GT(most, 22);
    app.Frame();
    EXPECT_NEAR(app["Hill"].LocalAngles().z, 20, 0.01f) << "where the cues have turned it";
}

}  // namespace
}  // namespace Hub
