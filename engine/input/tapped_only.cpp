/*
 * Registers TappedOnly as a component through a static object.
 */
#include "engine/input/tapped_only.h"

namespace Engine {

static const Registered<TappedOnly> registered;

}  // namespace Engine
