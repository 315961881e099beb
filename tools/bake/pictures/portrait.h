#pragma once
#include <string>
#include <vector>

namespace Bake {

class Sources;
struct Drawing;

// The text of a drawing with the figures that it shows: where it says <use href="figure:letterling/a"/>, that skin of
// figures/letterling.json stands at rest, with its origin at that of the drawing unless it is transformed; it shows all
// slots, those named in only="body hat", or all but those in without="shadow". <use href="picture:meadow/sun"/> shows
// another drawing, by its pivot.
std::string DrawFigures(const Drawing& drawing, const std::vector<Drawing>& parts, const Sources& sources);

}  // namespace Bake
