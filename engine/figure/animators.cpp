/*
 * Keeps the list of animated parts and runs their Animate in the order they joined. Leaving only
 * blanks an entry, so the list may change while Update walks it.
 */
#include "engine/figure/animators.h"

#include <algorithm>
#include <vector>

#include "engine/base/at_start.h"
#include "engine/base/log.h"

namespace Engine {
namespace {

std::vector<Animated*> all;  // null in place of one that has left
const AtStart reset([] { all.clear(); });

}  // namespace

void Animated::Join() { all.push_back(this); }
void Animated::Leave() { std::replace(all.begin(), all.end(), this, static_cast<Animated*>(nullptr)); }

void Animators::Update() {
    std::erase(all, nullptr);
    // An index survives the list growing, and the fixed count leaves newcomers for the next
    // update.
    for (std::size_t i = 0, count = all.size(); i < count; ++i) {
        if (all[i]) Guarded("An animation", nullptr, [animated = all[i]] { animated->Animate(); });
    }
}

}  // namespace Engine
