#pragma once
#include <string>

namespace Engine {

struct Fill;

// The programs that draw everything, made when they are first needed. Each does only what it is used for: a weak
// graphics chip pays for every step in every pixel.
class Programs {
public:
    // Uses the one for such triangles. `viewProjection`: 16 numbers.
    static void Use(const Fill& fill, const float* viewProjection);
    static void Forget();

    // One of somebody's own, from the texts of its shaders. Throws std::runtime_error when they are refused.
    static unsigned Link(const std::string& corners, const std::string& pixels);
};

}  // namespace Engine
