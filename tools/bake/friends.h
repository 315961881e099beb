#pragma once
#include <string>

#include "engine/data/json.h"

namespace Bake {

// Rows whose friends know where they stand. A part of a row may name others, "friends": ["a", "i"], or "ai" where each
// name is a letter: they stand arm in arm, each as wide as its row says. The text for that part then finds in `friends`
// the `friend`, its `number` from 1 and where it is `at`; who is `first`; and the `width` of them all.
Engine::Json WithFriendsPlaced(Engine::Json rows, const std::string& file);

}  // namespace Bake
