#pragma once
#include <optional>
#include <string>

#include "engine/data/json.h"

namespace Engine {

// What is left of a JSON text when a part of it is damaged or lost: everything but the members or items that reach into
// that part. Brackets that went with it are closed. Nothing when no beginning makes sense.
std::optional<Json> Mended(const std::string& text);

}  // namespace Engine
