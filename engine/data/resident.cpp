/*
 * Counts the users of a Resident by sharpness: the first of one sharpness makes it fetch, the last
 * of all makes it drop.
 */
#include "engine/data/resident.h"

namespace Engine {

Sharpness SharpnessAt(float pixelsOfScreen) {
    if (pixelsOfScreen > 0.5f) return Sharpness::Whole;
    // At 0.3 half the pixels still suffice, as each then takes 0.6.
    if (pixelsOfScreen > 0.25f) return Sharpness::Half;
    return pixelsOfScreen > 0.125f ? Sharpness::Quarter : Sharpness::Eighth;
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
