#pragma once
#include <vector>

#include "engine/math/vec.h"
#include "tools/bake/pictures/image.h"

namespace Bake {

// A polygon of at most 24 points around what is opaque, a little generous: it is where a finger hits. Points count from
// the image's lower left corner. Empty when nothing is opaque.
std::vector<Engine::Vec2> FindOutline(const Image& image);

}  // namespace Bake
