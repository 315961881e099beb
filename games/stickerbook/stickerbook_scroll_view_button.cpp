/*
 * Registers the album's arrow, which adds nothing to its base class.
 */
#include "games/stickerbook/stickerbook_scroll_view_button.h"

static const Engine::Registered<Stickerbook::StickerbookScrollViewButton> registered;
