#include "hub/checks/films.h"

namespace Hub {

using namespace Engine;

static const Registered<VimeoTest, TestVideo> registered;

void VimeoTest::Describe(Fields& field) {
    field("vimeoPlayer", vimeoPlayer);
    field("url", url);
}

void VimeoTest::Play() {
    vimeoPlayer->PlayVideo(url);
    vimeoPlayer->autoPlay = false;
}

}  // namespace Hub
