#pragma once
#include "games/common/scroll_view_button.h"

namespace Painting {

// An arrow in a panel that has more to offer than it can show.
class PaintingScrollViewButton final : public Games::ScrollViewButton {};

}  // namespace Painting
