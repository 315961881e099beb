/*
 * A tap enters the camera room named in _room, or leaves it if the camera is there already; the
 * camera's own state decides, so no flag is kept here.
 */
#include "tests/meadow/closer.h"

#include "engine/camera/camera_rooms.h"

namespace Meadow {

using namespace Engine;

static const Registered<ComesCloser> registered;

void ComesCloser::OnPointerClick(PointerEvent&) {
    auto rooms = Camera::Main()->Get<CameraRooms>();
    const int room = rooms->Find(_room);
    if (rooms->Current() == room) rooms->Leave();
    else rooms->Enter(room);
}

}  // namespace Meadow
