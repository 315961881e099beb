#include "engine/data/resident.h"

namespace Engine {

Use::Use(Resident* resident) : _resident(resident) {
    if (resident && ++resident->_users == 1) resident->Fetch();
}

Use::~Use() {
    if (_resident && --_resident->_users == 0) _resident->Drop();
}

}  // namespace Engine
