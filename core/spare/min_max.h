/*
 * Holds two bounds as floats and gives them as whole numbers or text; nothing checks that Min is
 * below Max.
 */
#pragma once
#include <string>

#include "engine/math/round.h"
#include "engine/scene/fields.h"
#include "engine/text/format.h"

namespace Tidewell {

// The bounds of something.
struct MinMax {
    float Min = 0, Max = 0;

    MinMax() = default;
    MinMax(int min, int max) : Min(float(min)), Max(float(max)) {}

    // A half goes to the even neighbour: 2.5 gives 2, and 3.5 gives 4.
    int MinInt() const { return int(Engine::RoundHalfEven(Min)); }
    int MaxInt() const { return int(Engine::RoundHalfEven(Max)); }
    std::string ToString() const { return Engine::Format("(min={0}, max={1})", Min, Max); }
    void Describe(Engine::Fields& field) { FIELDS(field, Min, Max); }
};

}  // namespace Tidewell
