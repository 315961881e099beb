#pragma once
#include "engine/scene/component.h"

namespace Engine {
class Image;
}

namespace TC::World::Game::AdventCalendar {

// On an image over the whole screen that nobody sees: while it blocks, no touch reaches the scene.
class AdventTapBlocker : public Engine::Component {
public:
    void SetBlocking(bool isBlocking);
    bool IsBlocking() const;

    void OnCreated() override;
    void OnPointerDown(Engine::PointerEvent&) override {}  // the press ends here

private:
    Engine::Ref<Engine::Image> _image;
};

}  // namespace TC::World::Game::AdventCalendar
