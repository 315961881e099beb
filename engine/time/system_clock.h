#pragma once
#include <memory>

#include "engine/time/clock.h"

namespace Engine {

// The time and the time zone of the device.
std::shared_ptr<ClockSource> SystemClock();

}  // namespace Engine
