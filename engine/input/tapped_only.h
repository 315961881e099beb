#pragma once
#include "engine/scene/component.h"

namespace Engine {

// For buttons, or all those below it, from which a finger that slides away takes its tap back: where it steers or draws
// beside them, and where grown-ups decide.
class TappedOnly : public Component {};

}  // namespace Engine
