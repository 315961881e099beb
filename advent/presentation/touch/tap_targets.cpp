/*
 * Works out how large tap areas may become around their fixed middles. For each area, `free`
 * starts out infinite and is narrowed by one neighbour after another; Grow then raises each side
 * towards the minimum as far as `free` lets it. Neighbours that grow too get a share of the gap,
 * while walls leave all of it to the area. Everything is reckoned from the authored boxes, so the
 * order of the areas doesn't change the result. The conversions between centimetres and world
 * units supply the minimum side and measure what came of it.
 */
#include "advent/presentation/touch/tap_targets.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace TC::World::Game::AdventCalendar::AdventTapTargets {

using namespace Engine;

namespace {

constexpr float infinity = std::numeric_limits<float>::infinity();
constexpr float touchTolerance = 0.001f;
constexpr float centimetresPerInch = 2.54f;

// Two areas that overlap by a hair only touch.
float Gap(float distance, float side, float otherSide) {
    // Middles 3 apart with sides of 2 leave a gap of 1. At 1.9995 apart the gap is -0.0005, within
    // the tolerance, and counts as 0; otherwise rounding would make areas that lie edge to edge
    // overlap.
    const float gap = distance - (side + otherSide) / 2;
    return gap > -touchTolerance && gap <= 0 ? 0 : gap;
}

// How far from its middle an area may reach towards a neighbour: to the line between them, or to the neighbour's edge.
float HalfToMidline(float distance, float ownHalf, float neighbourHalf) {
    // With middles 4 apart and a neighbour's half of 1 it may reach 2, the midline. A neighbour's
    // half of 3 leaves it 1. Its own half is the least it gets, so nothing shrinks.
    return std::max(ownHalf, std::min(distance / 2, distance - neighbourHalf));
}

// How two areas lie to each other, by axis. Both gaps below zero: they overlap.
struct Neighbours {
    Vec2 size, otherSize, distance, gap;

    Neighbours(const Box& area, const Box& other)
        : size(area.Size()),
          otherSize(other.Size()),
          distance(std::abs(area.Center().x - other.Center().x), std::abs(area.Center().y - other.Center().y)),
          gap(Gap(distance.x, size.x, otherSize.x), Gap(distance.y, size.y, otherSize.y)) {}

    bool Overlap() const { return gap.x < 0 && gap.y < 0; }

    // Only the axis on which they are further apart sets a limit.
    void Limit(Vec2& free, Vec2 limit) const {
        // Staying apart on one axis is enough to keep two areas from overlapping, so the other is
        // left free. On a tie x is limited.
        if (gap.x >= gap.y) {
            free.x = std::min(free.x, limit.x);
        } else {
            free.y = std::min(free.y, limit.y);
        }
    }
};

Vec2 Smaller(Vec2 a, Vec2 b) { return {std::min(a.x, b.x), std::min(a.y, b.y)}; }

void LimitAtDoor(Vec2& free, const Box& door, const Box& neighbour) {
    const Neighbours between(door, neighbour);
    if (between.Overlap()) {
        // Doors that overlap already may not grow on either axis, as that would only deepen the
        // overlap.
        free = Smaller(free, between.size);
    } else {
        // Each side of the door takes half of the gap, and the neighbour does the same. A door of
        // 2 with a gap of 1 may become 3, which moves its edge by 0.5.
        between.Limit(free, between.gap + between.size);
    }
}

void LimitAtMidline(Vec2& free, const Box& area, const Box& neighbour, bool overlapStops, float minSide) {
    const Neighbours between(area, neighbour);
    const auto [size, otherSize, distance, gap] = between;
    if (between.Overlap()) {
        if (overlapStops) {
            free = Smaller(free, size);
        } else {
            // A full side as long as the distance between the middles ends halfway to the
            // neighbour. An area that is larger already keeps its size.
            between.Limit(free, {std::max(distance.x, size.x), std::max(distance.y, size.y)});
        }
        return;
    }
    const auto reach = [distance = distance](Vec2 own, Vec2 other) {
        return Vec2{HalfToMidline(distance.x, own.x / 2, other.x / 2),
                    HalfToMidline(distance.y, own.y / 2, other.y / 2)} *
               2;
    };
    // Reaches are doubled into full sides, as they are compared with `minSide`. The neighbour's is
    // worked out too, since it counts on its own share.
    const Vec2 own = reach(size, otherSize), theirs = reach(otherSize, size);
    // Grow goes no further than `minSide` or the authored size, so two areas that both find this
    // room on one axis can't meet there. The other axis then needs no limit either.
    if (gap.x >= 0 && std::min(own.x, theirs.x) >= minSide) return;  // there is room enough for both
    if (gap.y >= 0 && std::min(own.y, theirs.y) >= minSide) return;
    between.Limit(free, own);
}

void LimitAtWall(Vec2& free, const Box& area, const Box& wall, float minSide) {
    const Neighbours between(area, wall);
    if (between.Overlap()) return;  // it was made to stand in front of it
    // The wall stays where it is, so the area may use the whole gap: a side of 1 with a gap of 0.5
    // may become 2, where a growing neighbour would leave it 1.5.
    const Vec2 room = between.gap * 2 + between.size;
    if (between.gap.x >= 0 && room.x >= minSide) return;
    if (between.gap.y >= 0 && room.y >= minSide) return;
    between.Limit(free, room);
}

}  // namespace

float PixelsPerUnit(float pixelHeight, float halfHeight) {
    // A view without height gives 0, which CentimetresToWorld in turn answers with 0 instead of
    // dividing by it.
    return halfHeight <= 0 ? 0 : pixelHeight / (2 * halfHeight);
}

float CentimetresToWorld(float centimetres, float dpi, float pixelsPerUnit) {
    // At 160 dots per inch and 100 pixels per unit, 2.54 centimetres are 160 pixels or 1.6 units.
    return pixelsPerUnit <= 0 ? 0 : centimetres / centimetresPerInch * dpi / pixelsPerUnit;
}

float WorldToCentimetres(float world, float dpi, float pixelsPerUnit) {
    return dpi <= 0 ? 0 : world * pixelsPerUnit / dpi * centimetresPerInch;
}

std::vector<Vec2> FreeSizes(const std::vector<Box>& doors) {
    std::vector<Vec2> sizes;
    for (const Box& door : doors) {
        Vec2& free = sizes.emplace_back(infinity, infinity);
        for (const Box& other : doors) {
            // Addresses are compared, not values: two equal boxes at the same place are still two
            // doors and must limit each other.
            if (&other != &door) LimitAtDoor(free, door, other);
        }
    }
    return sizes;
}

std::vector<Vec2> Sizes(const std::vector<Box>& doors, float minSide) {
    std::vector<Vec2> sizes = FreeSizes(doors);
    for (std::size_t i = 0; i < doors.size(); ++i) sizes[i] = Grow(doors[i].Size(), minSide, sizes[i]);
    return sizes;
}

std::vector<Vec2> SizesAround(const std::vector<Box>& growing, const std::vector<Box>& sharing,
                              const std::vector<Box>& walls, float minSide) {
    std::vector<Vec2> sizes;
    for (const Box& area : growing) {
        Vec2 free{infinity, infinity};
        for (const Box& other : growing) {
            if (&other != &area) LimitAtMidline(free, area, other, true, minSide);
        }
        for (const Box& other : sharing) LimitAtMidline(free, area, other, false, minSide);
        for (const Box& wall : walls) LimitAtWall(free, area, wall, minSide);
        sizes.push_back(Grow(area.Size(), minSide, free));
    }
    return sizes;
}

Vec2 Grow(Vec2 authored, float minSide, Vec2 free) {
    // With a minimum of 1.5 and 1.2 free, a side of 1 becomes 1.2, while one of 2 stays 2.
    // Infinite room gives just the minimum.
    return {std::max(authored.x, std::min(minSide, free.x)), std::max(authored.y, std::min(minSide, free.y))};
}

float SmallestSide(const std::vector<Vec2>& sizes) {
    // No sizes give 0 rather than infinity, so an empty list can't pass for one with large areas.
    float smallest = sizes.empty() ? 0 : infinity;
    for (const Vec2 size : sizes) smallest = std::min({smallest, size.x, size.y});
    return smallest;
}

}  // namespace TC::World::Game::AdventCalendar::AdventTapTargets
