#pragma once
#include "engine/math/vec.h"

namespace Engine {

// Quick fingers tap on while something opens or closes below them. What they hit by then was meant for what had been
// there, so it clicks nothing. Scenes and popups see to that; whatever else opens or closes says so itself.
class HastyTaps {
public:
    static void Outdate();
    static void OutdateRepeated();       // when only a part changes: who taps beside it means what is there
    static bool IsOutdated(Vec2 press);  // asked once for each, as it begins
};

}  // namespace Engine
