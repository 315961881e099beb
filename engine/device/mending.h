#pragma once
#include <optional>
#include <string>

#include "engine/data/json.h"

namespace Engine {

// What is left of a JSON text in which something is damaged. One wrong bit between its names and values costs nothing;
// else it goes without the smallest member or item around that place, and brackets that were lost are closed. Nothing
// when no part of it makes sense.
std::optional<Json> Mended(const std::string& text);

}  // namespace Engine
