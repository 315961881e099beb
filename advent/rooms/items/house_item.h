#pragma once
#include <optional>

#include "advent/activity/rules/tap_or_drag_rules.h"
#include "engine/math/box.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace Engine {
class BoxCollider;
class Particles;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

class AdventDraggable;
class AdventTappable;

// What a role takes, and on which layer touches look for it.
namespace AdventHouseItemRoles {

inline constexpr std::string_view TAPPABLE_LAYER = "AdventTappable", DRAGGABLE_LAYER = "AdventDraggable";

constexpr bool TakesDrags(AdventHouseItemRole role) { return role == AdventHouseItemRole::Draggable; }
constexpr bool TakesTaps(AdventHouseItemRole role) { return !TakesDrags(role); }
constexpr std::string_view LayerName(AdventHouseItemRole role) {
    return TakesDrags(role) ? DRAGGABLE_LAYER : TAPPABLE_LAYER;
}

}  // namespace AdventHouseItemRoles

// How long the glow behind a thing fades in, stays and fades out, while its sparkle plays for some seconds.
struct AdventHintGlow {
    static constexpr float FADE_IN_SECONDS = 0.25f, FADE_OUT_SECONDS = 0.4f;

    float In = 0, Hold = 0, Out = 0;

    static AdventHintGlow Timing(float sparkleSeconds);
};

// The body of a thing in a room that the child can touch. It knows what the thing's art covers, sizes the area to press
// to that, and gives the thing its small life: a hop now and then, a bounce, a wobble, a sparkle that says "me!".
//
// The art is a sprite or a figure on the child "Visual", with a box collider beside it. Only the Visual hops and
// wobbles, so the thing's own place stays where drags and travels put it. Parts that the text doesn't name are found:
// the tappable and the draggable on the body's own object, the sparkle and the glow below it by these names.
class AdventHouseItem : public Engine::Component {
public:
    void SetupAuthored(AdventHouseItemRole role);
    void SetTapSize(Engine::Vec2 worldSize);

    void SetIdle(bool isOn);
    void PlayBounce();
    void PlayWobble();
    void Settle();  // it has found its place: no touches, no life of its own
    void ShiftVisual(Engine::Vec2 delta);

    // Whoever swings the Visual starts from here: it may be in the middle of another swing.
    Engine::Vec3 RestScale() const;  // turned to the side that it looks to now
    Engine::Vec3 RestAngles() const { return _restAngles; }
    float RestY() const { return _restY; }

    // False when it has no sparkle. With a rectangle the sparkle shows there, and stays while the body travels.
    bool PlayHintSparkle(float seconds);
    bool PlayHintSparkle(float seconds, const Engine::Box& drawnWorldRect);
    void HoldHintSparkle();
    void StopHintSparkle();

    AdventHouseItemRole Role() const { return _role; }
    Engine::Drawable* Renderer() const { return _renderer.Get(); }
    Engine::BoxCollider* Collider() const { return _collider.Get(); }
    AdventTappable* Tappable() const { return _tappable.Get(); }
    AdventDraggable* Draggable() const { return _draggable.Get(); }
    Engine::Particles* HintSparkle() const { return _hintSparkle.Get(); }
    Engine::Drawable* HintGlow() const { return _hintGlow.Get(); }
    Engine::SceneObject* Visual() const;
    float LabelBand() const { return _labelBand; }
    bool KeepsAuthoredCollider() const { return _keepAuthoredCollider; }

    bool IsIdleMoving() const { return _hop.IsAlive(); }
    bool IsInteractive() const;
    Engine::Vec2 VisualRestWorldPosition() const;  // also while it hops
    const Engine::Box& DrawnLocalRect() const { return _drawnLocalRect; }
    Engine::Box DrawnWorldRect() const;
    Engine::Vec2 HintPosition() const { return DrawnWorldRect().Center(); }
    Engine::Vec2 TapWorldSize() const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Part;  // a drawn piece with a collider of its own
    void FindParts();
    void MeasureArt(const std::vector<Part>& parts);
    void PutOnLayer(const std::vector<Part>& parts);
    void ScheduleHop();
    void StopHop();
    void StopBounce();
    void StopWobble();
    bool ShowSparkle(float seconds, const Engine::Box& rect);
    void PlayGlow(float seconds);
    void FitGlow();
    void StopGlow();

    Engine::Ref<Engine::Drawable> _renderer;
    Engine::Ref<Engine::BoxCollider> _collider;
    Engine::Ref<AdventTappable> _tappable;
    Engine::Ref<AdventDraggable> _draggable;
    float _labelBand = 0.19f;
    bool _keepAuthoredCollider = false;
    float _hopHeight = 0.06f, _hopSeconds = 0.3f;
    float _idleMinSeconds = 6, _idleMaxSeconds = 10;
    Engine::Ref<Engine::Particles> _hintSparkle;
    Engine::Ref<Engine::Drawable> _hintGlow;
    float _bouncePunch = 0.12f, _bounceSeconds = 0.35f;
    float _wobbleDegrees = 12, _wobbleSeconds = 0.45f;

    AdventHouseItemRole _role = AdventHouseItemRole::Tappable;
    Engine::Box _drawnLocalRect{{}, {}};
    float _restY = 0;
    Engine::Vec3 _restScale = Engine::Vec3::One, _restAngles;
    bool _isIdleWanted = false;
    std::optional<Engine::Vec3> _sparklePin;
    Engine::Tween _hop, _glow, _bounce, _wobble;
};

}  // namespace TC::World::Game::AdventCalendar
