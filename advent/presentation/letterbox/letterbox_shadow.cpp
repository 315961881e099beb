#include "advent/presentation/letterbox/letterbox_shadow.h"

#include <cmath>

#include "advent/presentation/letterbox/letterbox_fit.h"
#include "engine/draw/painted.h"

namespace TC::World::Game::AdventCalendar::AdventLetterboxShadowArt {

using namespace Engine;

// White; `alphaAt` tells how opaque a pixel is from where its middle lies, both from 0 to 1.
static Pixels Paint(float (*alphaAt)(float u, float v)) {
    Pixels pixels(SIZE, SIZE);
    for (int y = 0; y < SIZE; ++y) {
        for (int x = 0; x < SIZE; ++x) {
            const float alpha = Clamp01(alphaAt((float(x) + 0.5f) / SIZE, (float(y) + 0.5f) / SIZE));
            std::uint8_t* pixel = pixels.At(x, y);
            pixel[0] = pixel[1] = pixel[2] = 255;
            pixel[3] = std::uint8_t(std::lrint(alpha * 255));
        }
    }
    return pixels;
}

// They outlive windows, and are shown anew in each.
static Picture& Shown(Painted& art) {
    if (!art.GetPicture().texture->Exists()) art.Show();
    return art.GetPicture();
}

Picture& Edge() {
    static Painted edge(Paint([](float u, float) { return AdventLetterboxFit::ShadowFalloff(u); }));
    return Shown(edge);
}

Picture& Corner() {
    static Painted corner(Paint(AdventLetterboxFit::CornerAlpha));
    return Shown(corner);
}

}  // namespace TC::World::Game::AdventCalendar::AdventLetterboxShadowArt
