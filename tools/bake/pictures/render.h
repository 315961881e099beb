#pragma once
#include <string>

#include "tools/bake/pictures/image.h"

namespace Bake {

struct Drawing;

// The pixels of an SVG text, as large as asked. Mistakes are the drawing's.
Image Render(const Drawing& drawing, const std::string& svg, int width, int height);

}  // namespace Bake
