#pragma once
#include <string_view>

#include "advent/activity/model/press_cooldown.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventHud;
class AdventPromptPlayer;
class AdventUIButton;

// Once in its life the help button draws the eye to itself: after a prompt was heard for the first time, as soon as the
// button can be seen.
class AdventHelpPulse {
public:
    static const AdventHelpPulse NotYet;

    constexpr bool Pending() const { return _pending; }
    constexpr bool Played() const { return _played; }
    constexpr bool ShouldPlay(bool isButtonVisible) const { return _pending && isButtonVisible; }
    constexpr AdventHelpPulse MarkPlayed() const { return _pending ? AdventHelpPulse(false, true) : *this; }
    constexpr AdventHelpPulse PromptFinished() const { return _played ? *this : AdventHelpPulse(true, false); }
    constexpr bool operator==(const AdventHelpPulse&) const = default;

private:
    constexpr AdventHelpPulse(bool pending, bool played) : _pending(pending), _played(played) {}

    bool _pending, _played;
};
inline constexpr AdventHelpPulse AdventHelpPulse::NotYet{false, false};

// Says again what to do. It is there whenever there is something to say.
class AdventHelpButton : public Engine::Component {
public:
    void UE_PlayPrompt();
    bool TryPlayPrompt(std::string_view source);  // false: a press was answered just now

    bool IsVisible() const;
    void SetShown(bool isShown);
    void Refresh();
    void TryPulse();
    void StopPulse();

    Engine::Event<> Pressed;  // and the prompt plays

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

private:
    void HandlePromptFinished();

    Engine::Ref<AdventUIButton> _button;
    Engine::Ref<AdventPromptPlayer> _promptPlayer;
    Engine::Ref<AdventHud> _hud;
    float _cooldownSeconds = 2;
    float _pulseScale = 1.15f;
    float _pulseSeconds = 0.3f;  // from rest to the peak
    int _pulseCount = 3;

    AdventHelpPulse _pulse = AdventHelpPulse::NotYet;
    AdventPressCooldown _cooldown = AdventPressCooldown::Ready;
    Engine::Tween _pulseTween;
    Engine::Vec3 _restScale;
    bool _shown = false;
    bool _started = false;
};

}  // namespace TC::World::Game::AdventCalendar
