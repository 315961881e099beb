/*
 * Sets a steady sideways scroll once, at the first frame; without a sprite nothing happens.
 */
#include "games/ebooks/animations/ebook_cloud_scroller.h"

#include "engine/draw/sprite.h"

namespace EBooks {

static const Engine::Registered<EBookCloudScroller> registered;

void EBookCloudScroller::OnFirstFrame() {
    if (auto clouds = Get<Engine::Sprite>()) clouds->scroll = {m_speed, 0};
}

}  // namespace EBooks
