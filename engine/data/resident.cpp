#include "engine/data/resident.h"

#include <algorithm>
#include <cmath>

namespace Engine {

Sharpness SharpnessAt(float pixelsOfScreen) {
    return Sharpness(std::clamp(-std::log2(pixelsOfScreen), 0.f, float(Sharpness::Eighth)));
}

Use::Use(Resident* resident, Sharpness sharpness) : _resident(resident), _sharpness(sharpness) {
    if (resident && ++resident->_users[std::size_t(sharpness)] == 1) resident->Fetch();
}

Use::~Use() {
    if (!_resident) return;
    --_resident->_users[std::size_t(_sharpness)];
    if (!_resident->IsUsed()) _resident->Drop();
}

}  // namespace Engine
