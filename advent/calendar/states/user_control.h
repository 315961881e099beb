/*
 * Declares the calendar state in which the child has control, with the scene references and tuning
 * that Describe exposes and the private state that cooldowns and hints need between taps.
 */
#pragma once
#include "advent/calendar/calendar.h"
#include "advent/calendar/window_hints.h"
#include "advent/season/speech.h"
#include "engine/camera/view_rules.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

class AdventTappable;

// The child's turn: open windows lead in, closed ones rattle, and everything else sparkles.
class AdventCalendar_UserControl : public AdventCalendar_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;
    void OnFocus(bool hasFocus) override;

private:
    void HandleWindowTapped(AdventWindowView& window);
    void AnswerLocked(AdventWindowView& window);
    void HandleEmptyTapped(AdventTappable&, Engine::Vec2 point);
    // A null window stands for the front door: the transition then selects day 0 and free roaming.
    void HandleVisitHousePressed() { _logic->GoToWindowTransitionOut(nullptr); }
    void HandleScreenSizeChanged();
    void HandleUnlockChanged();
    void OfferHelp() const;
    bool IsSpeaking() const;

    Engine::Ref<AdventTappable> _emptyTappable;
    Engine::Ref<AdventVisitHouseButton> _visitHouseButton;
    Engine::CameraShake _lockedShake;
    AdventAudioReference _sfxLockedWobble;
    Engine::Ref<Engine::Template> _touchSparklePrefab;
    Engine::Ref<Engine::SceneObject> _touchSparkleParent;
    // Relative to the world scale; OnEnabled converts it before it goes to the hints.
    float _helpHandScale = 0.6f;

    AdventWindowHints _hints;
    // Kept apart from the prompt player, so IsSpeaking has to ask both.
    AdventSpeech _lockedLine;
    // Minus infinity makes the time since the last shake infinite, so no cooldown can hold back
    // the first one.
    float _lastShakeTime = -std::numeric_limits<float>::infinity();
    bool _calendarOpenedLogged = false;
};

}  // namespace TC::World::Game::AdventCalendar
