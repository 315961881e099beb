#pragma once
#include <string>

namespace Engine {

// What a program of the graphics processor can do beside plain triangles.
enum Feature : unsigned {
    ReadsPictures = 1,
    ReadsLetters = 2,
    ReadsOutlines = 4,
    ReadsMasks = 8,
    MakesMasks = 16,
    AllFeatures = 31,
};

// The programs that draw everything, made when they are first needed.
class Programs {
public:
    // Uses the one with these features. `viewProjection`: 16 numbers.
    static void Use(unsigned features, int textures, const float* viewProjection);
    static void Forget();

    // One of somebody's own, from the texts of its shaders. Throws std::runtime_error when they are refused.
    static unsigned Link(const std::string& corners, const std::string& pixels);
};

}  // namespace Engine
