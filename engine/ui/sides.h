#pragma once

namespace Engine {

class Fields;

// Lengths at the four sides of a rectangle. In texts one number for all, [left, bottom, right, top], or by name.
struct Sides {
    float left = 0, bottom = 0, right = 0, top = 0;

    void Describe(Fields& field);
    bool operator==(const Sides&) const = default;
};

}  // namespace Engine
