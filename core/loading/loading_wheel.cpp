/*
 * Makes the wheel known to the engine; its code stands in the header.
 */
#include "core/loading/loading_wheel.h"

static const Engine::Registered<LoadingWheelRotate> registered;
