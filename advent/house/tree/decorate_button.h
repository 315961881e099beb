#pragma once
#include "advent/activity/model/press_cooldown.h"
#include "advent/presentation/hud/hud.h"
#include "advent/presentation/hud/ui_button.h"

namespace TC::World::Game::AdventCalendar {

// "My tree is finished." It can pulse to draw the eye to itself.
class AdventDecorateButton : public Engine::Component {
public:
    void SetShown(bool isShown);
    bool IsShown() const { return _isShown; }
    void PlayGlow();
    void UE_Press();
    Engine::Event<> Pressed;

    void Describe(Engine::Fields& field) override;
    void OnDisabled() override { _glow.Stop(); }

private:
    Engine::Ref<AdventUIButton> _button;
    Engine::Ref<AdventHud> _hud;
    float _cooldownSeconds = 0.5f;
    float _glowScale = 1.2f, _glowSeconds = 0.25f;
    int _glowCount = 3;
    AdventPressCooldown _cooldown = AdventPressCooldown::Ready;
    Engine::Tween _glow;
    bool _isShown = false;
};

}  // namespace TC::World::Game::AdventCalendar
