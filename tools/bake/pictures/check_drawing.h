#pragma once
#include <string>

namespace Bake {

struct Bakery;

// What the drawing library would pass over in silence: names (id) that the drawing doesn't have, and fonts that the
// content doesn't have.
void CheckDrawing(const std::string& svg, const std::string& file, Bakery& bakery);

}  // namespace Bake
