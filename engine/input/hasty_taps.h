#pragma once
#include "engine/math/vec.h"

namespace Engine {

// Quick fingers tap on while something opens or closes below them. What they hit by then was meant for what had been
// there, so it clicks nothing. Scenes and popups see to that; other windows call Outdate() when they open and close.
class HastyTaps {
public:
    static void Outdate();
    static bool IsOutdated(Vec2 press);  // asked once for each, as it begins
};

}  // namespace Engine
