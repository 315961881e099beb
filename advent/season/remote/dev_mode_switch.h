#pragma once
#include "engine/draw/drawable.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// The small square that turns developer mode on and off. Only scenes for developers have it.
class AdventDevModeSwitch : public Engine::Component {
public:
    void UE_OnPressed();  // only while the menu around it is closed
    bool MenuClosed() const { return !_menuClosedState || _menuClosedState->IsActive(); }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    void Show(bool on, bool log);

    Engine::Ref<Engine::Drawable> _square;
    Engine::Ref<Engine::SceneObject> _menuClosedState;
};

}  // namespace TC::World::Game::AdventCalendar
