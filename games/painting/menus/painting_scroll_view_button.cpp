/*
 * Makes the panel's scroll arrow known to the engine as a component.
 */
#include "games/painting/menus/painting_scroll_view_button.h"

static const Engine::Registered<Painting::PaintingScrollViewButton> registered;
