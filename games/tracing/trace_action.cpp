/*
 * Works out the targets of a stroke and reads strokes from a drawn path. UpdateValues fills length
 * and subsectionPositions in one of three ways and takes the bounds from those targets, so they
 * come last. StrokesOf carries the pen from command to command and hands each stroke to Space,
 * which fits the number of subsections to the length.
 */
#include "games/tracing/trace_action.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

#include "engine/math/box.h"
#include "engine/scene/fields.h"
#include "games/tracing/utils/algebra.h"

namespace Tracing {

using namespace Engine;
using Games::Utils::Algebra;

void TraceAction::Describe(Fields& field) {
    FIELDS(field, hasStartPoint, displayDots, isSinglePoint, startPosition, endPosition, isCurve, apexPositionA,
           apexPositionB, subsections);
}

void TraceAction::UpdateValues() {
    if (isSinglePoint) UpdateSinglePointPosition();
    else if (isCurve) UpdateBezierPositionsAndLength();
    else UpdateLinearPositionsAndLength();
    UpdateBounds();
}

void TraceAction::UpdateSinglePointPosition() {
    length = 0;
    endPosition = startPosition;
    // The point stands twice, as start and as end, like the outer targets of the other strokes.
    subsectionPositions = {startPosition, startPosition};
}

void TraceAction::UpdateLinearPositionsAndLength() {
    length = Distance(startPosition, endPosition);
    subsectionPositions = {startPosition};
    // With 5 subsections the step is 1/6: five targets between the ends, seven in all.
    const float step = 1 / float(subsections + 1);
    for (int i = 1; i <= subsections; ++i) {
        subsectionPositions.push_back(Algebra::GetLinearPosition(float(i) * step, startPosition, endPosition));
    }
    subsectionPositions.push_back(endPosition);
}

// Targets lie on the first of many samples beyond an equal part of the way. The way from the last sample to the end
// doesn't count.
void TraceAction::UpdateBezierPositionsAndLength() {
    const int count = subsections * BEZIER_APPROXIMATION_QUALITY;
    std::vector<Vec2> samples{startPosition};
    length = 0;
    for (int i = 1; i <= count; ++i) {
        samples.push_back(Algebra::GetCubicBezierPosition(float(i) / float(count + 1), startPosition, endPosition,
                                                          apexPositionA, apexPositionB));
        length += Distance(samples[std::size_t(i) - 1], samples.back());
    }
    subsectionPositions = {startPosition};
    float way = 0;
    std::size_t at = 0;
    for (int i = 1; i <= subsections; ++i) {
        const float goal = float(i) / float(subsections + 1) * length;
        // Neither way nor at starts over, as no goal is smaller than the last. When the loop
        // stops, at has moved on already, so the target is the sample after the one where way
        // reached the goal.
        for (; way < goal; ++at) way += Distance(samples[at], samples[at + 1]);
        subsectionPositions.push_back(samples[at + 1]);
    }
    subsectionPositions.push_back(endPosition);
}

void TraceAction::UpdateBounds() {
    Box around;
    for (const Vec2 target : subsectionPositions) around = around.Grown(target);
    bounds = {around.min, around.max};
}

// Drawn strokes

static void Space(TraceAction& stroke, float spacing) {
    // The first update measures, the second places the targets anew. A length of 3.5 at a spacing
    // of 0.7 has 5 gaps, so 4 subsections; a very short stroke still gets 1.
    stroke.UpdateValues();
    stroke.subsections = std::max(int(std::lround(stroke.length / spacing)) - 1, 1);
    stroke.UpdateValues();
}

std::vector<TraceAction> StrokesOf(std::string_view path, float spacing, const std::function<Vec2(Vec2)>& place) {
    std::istringstream text{std::string(path)};
    const auto point = [&] {
        Vec2 read;
        if (!(text >> read.x >> read.y)) throw std::runtime_error("There is a point missing in " + std::string(path));
        return place(read);
    };
    std::vector<TraceAction> strokes;
    Vec2 pen;
    bool isFresh = true;
    // Reading a char skips spaces, so "M262" gives M and leaves 262 to point(). A number without a
    // command of its own is taken for a command here and refused.
    for (char command = 0; text >> command;) {
        if (command == 'M') {
            pen = point();
            isFresh = true;
            continue;
        }
        if (command != 'L' && command != 'C') throw std::runtime_error("Not a stroke: " + std::string(path));
        TraceAction stroke;
        stroke.hasStartPoint = std::exchange(isFresh, false);
        stroke.startPosition = pen;
        stroke.isCurve = command == 'C';
        if (stroke.isCurve) {
            stroke.apexPositionA = point();
            stroke.apexPositionB = point();
        }
        pen = stroke.endPosition = point();
        stroke.isSinglePoint = stroke.startPosition == pen;
        Space(stroke, spacing);
        strokes.push_back(std::move(stroke));
    }
    return strokes;
}

}  // namespace Tracing
