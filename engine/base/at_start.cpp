/*
 * Gathers reset functions and runs them in the order they were added.
 */
#include "engine/base/at_start.h"

#include <vector>

namespace Engine {
namespace {

std::vector<std::function<void()>>& Resets() {
    // Made on first use, since other files' statics may register earlier.
    static std::vector<std::function<void()>> resets;
    return resets;
}

}  // namespace

AtStart::AtStart(std::function<void()> reset) { Resets().push_back(std::move(reset)); }

void AtStart::RunAll() {
    for (const auto& reset : Resets()) reset();
}

}  // namespace Engine
