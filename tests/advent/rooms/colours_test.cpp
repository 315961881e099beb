#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/math/vec.h"
#include "engine/text/parse.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Names = std::set<std::string>;

// How bright and how yellow a colour is to eyes that see red and green as one light, of which `red` is the part of red.
// The units are those of CIELAB: a step of 2 can just be seen side by side.
Vec2 Seen(Color color, float red) {
    const auto light = [](float value) { return std::pow(value, 2.2f); };
    const float both = red * light(color.r) + (1 - red) * light(color.g), blue = light(color.b);
    const float brightness = std::cbrt(0.93f * both + 0.07f * blue);
    return {116 * brightness, 200 * (brightness - std::cbrt(0.13f * both + 0.87f * blue))};
}

Names ColoursIn(const Json& room) {
    const std::string character = "advent/colour/";
    Names colours;
    for (const Json& element : room["children"]["Elements"]["children"].items) {
        const std::string& who = element["template"].text;
        if (who.starts_with(character)) colours.insert(who.substr(character.size()));
    }
    return colours;
}

Names AnswersOf(const Json& room) {
    Names answers;
    for (const Json& slot : room["children"]["Slots"]["children"].items) {
        for (const Json& answer : slot["AdventDropSlot"]["_accept"]["values"].items) answers.insert(answer.text);
    }
    return answers;
}

// One boy in twelve doesn't see red and green apart. He, too, can find the colour that a room asks for.
TEST(ColourRooms, AreClearToEveryEye) {
    const TestApp app("{}", "content");
    const Json looks = Json::Read("content/lists/tintkin.json");
    const auto seen = [&](const std::string& colour, float red) {
        return Seen(ParseColor(looks[colour]["look"]["main"].text).value(), red);
    };
    int compared = 0;
    for (const std::string& key : Content::KeysIn("templates")) {
        if (!key.starts_with("Activity-tk-")) continue;
        const Json& room = *Content::Text("templates", key);
        const Names colours = ColoursIn(room), answers = AnswersOf(room);
        for (const std::string& answer : colours) {
            if (!answers.contains(answer)) continue;
            for (const std::string& other : colours) {
                if (other == answer) continue;
                for (const float red : {0.29f, 0.11f}) {  // eyes without the cones for green, and without those for red
                    EXPECT_GT(Distance(seen(answer, red), seen(other, red)), 20)
                        << key << ": " << answer << " and " << other;
                }
                ++compared;
            }
        }
    }
    EXPECT_GT(compared, 0);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
