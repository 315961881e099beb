/*
 * Finds the outer ends of a figure and the middle of its body from the opaque pixels of a picture,
 * and works out the gaps, places and feet line of a row from plain numbers. HandTips and
 * BodyCentre check IsWhole before they read a pixel. The functions for the row know nothing of
 * pixels, so a caller must bring all lengths into one unit first.
 */
#include "advent/checks/lineup_hands.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "advent/tolerance.h"
#include "engine/text/format.h"

using Engine::Vec2;

namespace TC::World::Game::AdventCalendar {

std::string AdventHandTips::Text() const {
    return Engine::Format("left ({0:0.###}, {1:0.###}), right ({2:0.###}, {3:0.###})", Left.x, Left.y, Right.x,
                          Right.y);
}

namespace AdventLineupHands {
namespace {

// An empty list would divide by zero, so Spacing and Baseline return before they call this.
float Mean(const std::vector<float>& values) {
    return std::accumulate(values.begin(), values.end(), 0.f) / float(values.size());
}

// Marks each pixel that is the middle of a run of `length` opaque ones in its row.
std::vector<bool> MiddlesOfRuns(const Picture& picture, int length) {
    std::vector<bool> middles(picture.Alpha.size());
    for (int y = 0; y < picture.Height; ++y) {
        int run = 0;
        for (int x = 0; x < picture.Width; ++x) {
            run = picture.IsOpaque(x, y) ? run + 1 : 0;
            // The run ends at x, so its middle lies length / 2 back: with a length of 49, columns
            // 0 to 48 mark column 24. A longer run marks one more pixel for each further column.
            // Only an odd length has an exact middle.
            if (run >= length) middles[x - length / 2 + std::size_t(y) * picture.Width] = true;
        }
    }
    return middles;
}

}  // namespace

bool Picture::IsWhole() const {
    // IsOpaque reads Alpha without a bounds check and relies on this. The product is taken in
    // size_t, so that it can't overflow an int.
    return Width > 0 && Height > 0 && Alpha.size() >= std::size_t(Width) * std::size_t(Height);
}

std::optional<AdventHandTips> HandTips(const Picture& picture) {
    if (!picture.IsWhole()) return {};
    // A single opaque pixel already gives at least 0.5, even in row 0, so 0 can only mean an empty
    // column.
    const auto hasFigure = [&](int column) { return BandHeight(picture, column, column) > 0; };
    int first = 0, last = picture.Width - 1;
    while (first <= last && !hasFigure(first)) ++first;
    while (first <= last && !hasFigure(last)) --last;
    // In a fully transparent picture `first` has run past `last`.
    if (first > last) return {};

    // The tips are the outer edges of the pixels: columns 10 to 20 give 10 on the left and 21 on
    // the right. The bands are cut at the figure's ends, for one that is narrower than
    // BAND_PIXELS.
    return AdventHandTips{
        .Left = {float(first), BandHeight(picture, first, std::min(last, first + BAND_PIXELS - 1))},
        .Right = {float(last + 1), BandHeight(picture, std::max(first, last - BAND_PIXELS + 1), last)},
    };
}

float BandHeight(const Picture& picture, int fromColumn, int toColumn) {
    int pixels = 0;
    float rows = 0;
    for (int y = 0; y < picture.Height; ++y) {
        for (int x = fromColumn; x <= toColumn; ++x) {
            if (!picture.IsOpaque(x, y)) continue;
            ++pixels;
            rows += float(y);
        }
    }
    // Half a pixel is added to reach the middle of a row: opaque pixels in rows 4 and 5 give 5.
    return pixels == 0 ? 0 : rows / float(pixels) + 0.5f;
}

// The body is where a square of opaque pixels fits; arms and hands are too thin for it.
std::optional<float> BodyCentre(const Picture& picture, int radius) {
    if (!picture.IsWhole()) return {};
    const int side = 2 * radius + 1;
    const std::vector<bool> middles = MiddlesOfRuns(picture, side);
    std::optional<int> first;
    int last = 0;
    for (int x = 0; x < picture.Width; ++x) {
        int run = 0, longest = 0;
        for (int y = 0; y < picture.Height; ++y) {
            run = middles[x + std::size_t(y) * picture.Width] ? run + 1 : 0;
            longest = std::max(longest, run);
        }
        // Each middle stands for a row of `side` opaque pixels, so `side` middles on top of each
        // other make a full square around this column.
        if (longest < side) continue;
        if (!first) first = x;
        last = x;
    }
    if (!first) return {};
    // Both columns count in full, hence the 1: 30 and 40 give 35.5.
    return float(*first + last + 1) * 0.5f;
}

float Gap(const AdventHandTips& left, const AdventHandTips& right) { return right.Left.x - left.Right.x; }

bool Touches(float gap, float target, float tolerance) { return std::abs(gap - target) <= tolerance + TOLERANCE; }

// Members go from left to right, and Left is negative for a hand that reaches to the left. Places
// 0 and 3 with reaches of -1 and 1 and no gap become 0 and 2 at first; the means are 1.5 and 1, so
// both move by 0.5 to 0.5 and 2.5.
std::vector<float> Spacing(const std::vector<Member>& members, float gap) {
    if (members.empty()) return {};
    std::vector<float> before{members.front().Place}, after{0};
    for (std::size_t i = 1; i < members.size(); ++i) {
        before.push_back(members[i].Place);
        after.push_back(after.back() + members[i - 1].Right + gap - members[i].Left);
    }
    const float shift = Mean(before) - Mean(after);
    for (float& place : after) place += shift;
    return after;
}

std::optional<float> Baseline(const std::vector<float>& fixedFeet) {
    if (fixedFeet.empty()) return {};
    return Mean(fixedFeet);
}

// The move is to be added to the piece's feet: 1 against fixed feet at 0.9 and 0.7 gives -0.2.
// Without fixed feet it is 0, and OnBaseline accepts any finite height.
float BaselineMove(float pieceFeet, const std::vector<float>& fixedFeet) {
    return Baseline(fixedFeet).value_or(pieceFeet) - pieceFeet;
}

bool OnBaseline(float pieceFeet, const std::vector<float>& fixedFeet, float tolerance) {
    return std::abs(BaselineMove(pieceFeet, fixedFeet)) <= tolerance + TOLERANCE;
}

}  // namespace AdventLineupHands
}  // namespace TC::World::Game::AdventCalendar
