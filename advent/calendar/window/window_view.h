#pragma once
#include <limits>

#include "advent/calendar/rules/window_enter_plan.h"
#include "advent/calendar/rules/window_look.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text/text.h"
#include "engine/physics/collider.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventHangingItem;
class AdventItem;
class AdventTappable;
class AdventWindowLight;
class AdventWindowResident;
struct AdventExteriorSpot;

// One of the calendar's 24 windows: closed with its number on it, or open with what the child has won there. It shows
// what it is told, says when it is tapped, and plays one animation at a time. Told the same again, nothing on it jumps.
class AdventWindowView : public Engine::Component {
public:
    static constexpr AdventWindowLook ClosedLook{};  // before any state is set

    // Its looks and measures, from the plan of the house front; before it is created.
    void Furnish(const AdventExteriorSpot& spot, int day, float zoomHeightFactor);

    void SetState(AdventWindowState state, bool isToday, AdventItem* reward, Engine::Picture* picture);
    void ShowClosed() { ApplyLook(ClosedLook); }
    void ApplyLook(const AdventWindowLook& look);

    Engine::Event<AdventWindowView&> Tapped;

    Engine::Sequence PlayEnter(const AdventWindowEnterPlan& plan);  // its light stays until the next change
    void EndEnter();
    bool PlayLockedFeedback(float cooldownSeconds);  // false: it was tapped just now
    Engine::Sequence PlayItemReveal(float atSeconds);
    void PlayHintPulse();
    void StopHintPulse();

    int DayNumber() const { return _dayNumber; }
    AdventWindowState State() const { return _state; }
    bool IsToday() const { return _isToday; }
    AdventItem* RewardItem() const { return _reward.Get(); }
    Engine::Picture* Picture() const { return _picture.Get(); }  // shown on a day without a reward
    const AdventHangingItem& Hanger() const { return *_hanger; }

    Engine::Vec2 Position() const { return Engine::Vec2(Object().Position()); }
    float ParentScaleY() const;
    float ZoomHalfHeight() const { return _zoomHalfHeight * ParentScaleY(); }  // of the view that ends the way in

    // Where a finger hits it, in the world
    Engine::Box AuthoredTapRect() const;
    void SetTapSize(Engine::Vec2 size);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

private:
    void HandleClicked() { Tapped.Raise(*this); }
    void ShowSpot();
    void ShowNumber();
    void ShowGlow();
    void StopAnimation();
    Engine::Sequence Begin();
    void AddStars(Engine::Sequence& animation, float at);
    Engine::Tween Punch(float strength, float seconds);

    int _dayNumber = 1;
    float _zoomHalfHeight = 0.9f;  // about 0.6 of its height

    // Its parts; those in the second block may be missing.
    Engine::Ref<Engine::Sprite> _door, _doorOpen;  // what it shows closed and open
    Engine::Ref<AdventHangingItem> _hanger;
    Engine::Ref<AdventWindowLight> _light;
    Engine::Ref<AdventTappable> _tappable;
    Engine::Ref<Engine::BoxCollider> _tapCollider;

    Engine::Ref<Engine::Sprite> _frame, _backing;  // around it and behind it, whatever its state
    Engine::Ref<Engine::Sprite> _shadow;           // who is at home, behind the closed window
    Engine::Ref<AdventWindowResident> _resident;   // and their eyes
    Engine::Ref<Engine::Text> _number;
    Engine::Ref<Engine::Sprite> _glow;
    Engine::Ref<Engine::Particles> _sparkle, _todaySparkle;

    Engine::Color _numberLitColor = Engine::Color::White, _numberMutedColor{0.72f, 0.72f, 0.78f, 0.5f};
    // Of a locked one, and of the room behind it: the house wakes window by window.
    Engine::Color _asleepColor = Engine::Color::White, _nightColor = Engine::Color::White;
    float _softGlowAlpha = 0.5f, _todayGlowAlpha = 1;
    float _todayGlowScale = 1.08f;
    float _todayGlowSeconds = 0.9f;  // from its smallest to its largest
    float _hintPulseScale = 1.15f;
    float _hintPulseSeconds = 0.3f;
    int _hintPulseCount = 3;

    AdventWindowState _state = AdventWindowState::Locked;
    bool _isToday = false;
    Engine::Ref<AdventItem> _reward;
    Engine::Ref<Engine::Picture> _picture;
    AdventWindowLook _look;
    Engine::Tween _animation;
    bool _isHintPulsing = false;
    Engine::Tween _todayGlow;
    float _lastLockedFeedbackTime = -std::numeric_limits<float>::infinity();
    Engine::Vec3 _restLocalPosition, _restLocalScale, _glowRestScale;
    Engine::Vec2 _tapAuthoredSize, _tapWorldScale, _tapWorldCentre;
};

}  // namespace TC::World::Game::AdventCalendar
