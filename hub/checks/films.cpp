/*
 * Hands url to the player, and switches autoPlay off only after PlayVideo has been called.
 */
#include "hub/checks/films.h"

namespace Hub {

using namespace Engine;

static const Registered<VimeoTest, TestVideo> registered;

void VimeoTest::Describe(Fields& field) { FIELDS(field, vimeoPlayer, url); }

void VimeoTest::Play() {
    vimeoPlayer->PlayVideo(url);
    vimeoPlayer->autoPlay = false;
}

}  // namespace Hub
