#include "engine/data/loading.h"
#include "engine/draw/picture.h"
#include "engine/draw/pixels.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

namespace Painting {

class PaintedLetter : public testing::Test {
protected:
    Pixels Load(const std::string& name) {
        const std::string key = "Assets/_App/Games/PaintingActivity/Textures/Duruzivovaz/painting_letterling_" + name;
        const LoadHandle load = Engine::Load<Picture>(nullptr, AssetReference(key));
        app.RunUntil([&] { return load.IsDone(); });
        return Pixels::Of(*load.Get<Picture>());
    }

    Hub::HubApp app;
};

// How much of what can be coloured in lies between two lines that are nearer to each other than `width`.
float NarrowPart(const Pixels& lines, const Pixels& shape, int width) {
    const auto isPaper = [&](int x, int y) { return shape.At(x, y)[3] > 128 && lines.At(x, y)[3] < 128; };
    const auto reach = [&](int x, int y, int stepX, int stepY) {
        int length = 0;
        while (length < width && isPaper(x + stepX, y + stepY)) ++length, x += stepX, y += stepY;
        return length;
    };
    int all = 0, narrow = 0;
    for (int y = width; y < lines.height - width; y += 4) {
        for (int x = width; x < lines.width - width; x += 4) {
            if (!isPaper(x, y)) continue;
            ++all;
            narrow += std::min(reach(x, y, -1, 0) + reach(x, y, 1, 0), reach(x, y, 0, -1) + reach(x, y, 0, 1)) < width;
        }
    }
    return float(narrow) / float(all);
}

// Everybody whom a child can win. Eyes, mouths and corners are always narrow.
TEST_F(PaintedLetter, HasRoomForASmallFinger) {
    constexpr float MediumSize = 0.6f, PixelsInAMillimetre = 8.7f;  // on a tablet of 10 inches
    const int width = int(4 * PixelsInAMillimetre / MediumSize);
    for (const std::string& key : Content::KeysIn("data")) {
        if (!key.starts_with("characters/")) continue;
        const std::string letter = key.substr(key.find('/') + 1);
        EXPECT_LT(NarrowPart(Load(letter + "_outline"), Load(letter + "_mask"), width), 0.45f) << letter;
    }
}

}  // namespace Painting
