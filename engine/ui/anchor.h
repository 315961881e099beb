#pragma once
#include <optional>
#include <string_view>

#include "engine/math/vec.h"

namespace Engine {

// A place within a rectangle, as texts name it: "center", "left", "top-right", "wide-bottom", "stretch".
struct Anchor {
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};  // from the lower left corner to 1; they differ where it stretches

    static std::optional<Anchor> Named(std::string_view name);
};

}  // namespace Engine
