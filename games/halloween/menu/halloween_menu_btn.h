#pragma once
#include "engine/ui/image.h"

// A button for Halloween in the main menu: slides in after a while, and whatever it leads to comes back to that menu.
class HalloweenMenuBtn : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void UE_OnHalloweenClick();

private:
    Engine::Task<> SlideIn();

    Engine::Ref<Engine::SceneObject> _btn;
    float _showDelay = 0;
    Engine::Vec3 _onScreenPos;
    bool _enabled = false;  // else it stays where it is
};

namespace TC::World::Halloween {

// What a panel of the menu shows, by what it leads to.
class HalloweenMenuPanel : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, _thumbnail); }
    Engine::Image* thumbnail() const { return _thumbnail.Get(); }

private:
    Engine::Ref<Engine::Image> _thumbnail;
};
class HalloweenMenuEmptyPanel final : public HalloweenMenuPanel {};
class HalloweenMenuGamePanel final : public HalloweenMenuPanel {};
class HalloweenMenuVideoPanel final : public HalloweenMenuPanel {};

}  // namespace TC::World::Halloween
