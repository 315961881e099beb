/*
 * Blocks touches by switching on the image of its own object, which is also the only record of the
 * state; it starts unblocked, and without an image it never blocks.
 */
#include "advent/presentation/touch/tap_blocker.h"

#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventTapBlocker> registered;

void AdventTapBlocker::OnCreated() {
    _image = Get<Engine::Image>();
    SetBlocking(false);
}

void AdventTapBlocker::SetBlocking(bool isBlocking) {
    if (_image) _image->SetEnabled(isBlocking);
}

bool AdventTapBlocker::IsBlocking() const { return _image && _image->IsEnabled(); }

}  // namespace TC::World::Game::AdventCalendar
