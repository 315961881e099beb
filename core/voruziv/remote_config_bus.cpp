/*
 * Makes the bus known to the engine through one static object.
 */
#include "core/voruziv/remote_config_bus.h"

#include "engine/scene/component.h"

namespace Tidewell::VorUziv {

static const Engine::Registered<RemoteConfigBus> registered;

}  // namespace Tidewell::VorUziv
