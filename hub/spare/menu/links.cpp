/*
 * Registers the components for links and scroll bars, whose code is inline.
 */
#include "hub/spare/menu/links.h"

static const Engine::Registered<OpenURLInNativeBrowser, ParentsOpenURL, SetScrollBarSize> registered;
