#pragma once
#include "games/common/scroll_view_button.h"

namespace Stickerbook {

// An arrow on a page of the album.
class StickerbookScrollViewButton final : public Games::ScrollViewButton {};

}  // namespace Stickerbook
