/*
 * Works out sizes on a canvas: how to scale and shift a picture so that its drawn part fills a
 * slot, and how far a card must grow to be easy to hit.
 */
#include "advent/house/tree/picture_layout.h"

#include "advent/presentation/touch/tap_targets.h"

namespace TC::World::Game::AdventCalendar::AdventPictureLayout {

using namespace Engine;

static bool IsPositive(Vec2 size) { return size.x > 0 && size.y > 0; }

AdventPictureFit Fit(const Box& drawn, const Box& picture, Vec2 slotSize) {
    const Vec2 size = drawn.Size();
    // Also keeps the division below from a size of zero.
    if (!IsPositive(size) || !IsPositive(slotSize)) return {};
    const float scale = std::min(slotSize.x / size.x, slotSize.y / size.y);
    // A drawn part of 2 by 4 in a slot of 100 by 100 gets the scale 25 and a mask of 50 by 100.
    return {size * scale, picture.Size() * scale, (picture.Center() - drawn.Center()) * scale};
}

Vec2 HitSize(Vec2 cardSize, float minimumCentimetres, float dpi, float canvasScale) {
    const float smallest = CentimetresToUnits(minimumCentimetres, dpi, canvasScale);
    return {std::max(cardSize.x, smallest), std::max(cardSize.y, smallest)};
}

float UnitsToCentimetres(float units, float dpi, float canvasScale) {
    return AdventTapTargets::WorldToCentimetres(units, dpi, canvasScale);
}

float CentimetresToUnits(float centimetres, float dpi, float canvasScale) {
    return AdventTapTargets::CentimetresToWorld(centimetres, dpi, canvasScale);
}

}  // namespace TC::World::Game::AdventCalendar::AdventPictureLayout
