#pragma once
#include "engine/math/box.h"

namespace TC::World::Game::AdventCalendar {

// How a picture lies in a slot that shows only the part with something drawn on it. Lengths are those of the canvas.
struct AdventPictureFit {
    Engine::Vec2 MaskSize, PictureSize, PictureOffset;

    bool IsEmpty() const { return MaskSize.x <= 0 || MaskSize.y <= 0; }
    bool operator==(const AdventPictureFit&) const = default;
};

// Sizes on a canvas for small hands. `canvasScale` is how many pixels a length of 1 takes.
namespace AdventPictureLayout {

// The drawn part of a picture, as large as the slot allows.
AdventPictureFit Fit(const Engine::Box& drawn, const Engine::Box& picture, Engine::Vec2 slotSize);

// A card, grown to so many centimetres on each side.
Engine::Vec2 HitSize(Engine::Vec2 cardSize, float minimumCentimetres, float dpi, float canvasScale);

float UnitsToCentimetres(float units, float dpi, float canvasScale);
float CentimetresToUnits(float centimetres, float dpi, float canvasScale);

}  // namespace AdventPictureLayout
}  // namespace TC::World::Game::AdventCalendar
