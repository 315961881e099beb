#pragma once
#include <vector>

#include "engine/scene/component.h"

namespace Engine {

// A smooth curve through points, in its object's own space.
class Path : public Component {
public:
    void Describe(Fields& field) override { FIELDS(field, points); }

    float Length() const;
    Vec2 At(float distance) const;  // from its start along the curve; stops at its ends

    std::vector<Vec2> points;

private:
    struct Step {
        Vec2 at;
        float distance;
    };
    const std::vector<Step>& Steps() const;  // close enough to each other to go straight between them

    mutable std::vector<Step> _steps;
    mutable std::vector<Vec2> _measured;  // the points that the steps were made for
};

}  // namespace Engine
