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
    void StopGlow();

    void UE_Press();
    static bool Accepts(bool isHudShown, bool isShown, AdventPressCooldown cooldown, float now, float cooldownSeconds);
    Engine::Event<> Pressed;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { _restScale = Object().LocalScale(); }
    void OnDisabled() override { StopGlow(); }

private:
    Engine::Ref<AdventUIButton> _button;
    Engine::Ref<AdventHud> _hud;
    float _cooldownSeconds = 0.5f;
    float _glowScale = 1.2f, _glowSeconds = 0.25f;  // how large it gets, and in how much time
    int _glowCount = 3;

    AdventPressCooldown _cooldown = AdventPressCooldown::Ready;
    Engine::Tween _glowTween;
    Engine::Vec3 _restScale = Engine::Vec3::One;
    bool _isShown = false;
};

}  // namespace TC::World::Game::AdventCalendar
