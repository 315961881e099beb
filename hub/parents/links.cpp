/*
 * Registers three component types with the engine during static initialisation.
 */
#include "hub/parents/links.h"

static const Engine::Registered<OpenURLInNativeBrowser, ParentsOpenURL, SetScrollBarSize> registered;
