/*
 * Finds the parts of a touchable thing, measures what its art covers, fits the collider to that
 * and runs its small motions. OnCreated records the height, scale and angles of the Visual at
 * rest; a hop or a wobble that is cut off goes back to them. SetupAuthored measures before the
 * rest, since the tap size, hop height and sparkle area come from _drawnLocalRect. Disabling stops
 * the motions but keeps _isIdleWanted, so enabling starts the hops again.
 */
#include "advent/rooms/items/house_item.h"

#include <algorithm>

#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/rooms/items/house_item_shape.h"
#include "advent/rooms/items/sparkle.h"
#include "engine/base/log.h"
#include "engine/draw/sprite.h"
#include "engine/math/random.h"
#include "engine/physics/collider.h"
#include "engine/scene/layers.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventHouseItem> registered;

Vec2 SizeFactor(const SceneObject& object) { return AdventWorldScale::SizeFactor(object.Scale()); }

}  // namespace

struct AdventHouseItem::Part {
    Drawable* drawable;
    Engine::Collider* collider;
};

AdventHintGlow AdventHintGlow::Timing(float sparkleSeconds) {
    // For 2 seconds of sparkle this gives 0.25 in, 1.75 hold and 0.4 out, so the fade out begins
    // when the 2 seconds are over. Below 0.25 seconds the hold is 0 and the fade in keeps its
    // length.
    return {FADE_IN_SECONDS, std::max(0.f, sparkleSeconds - FADE_IN_SECONDS), FADE_OUT_SECONDS};
}

void AdventHouseItem::Describe(Fields& field) {
    FIELDS(field, _renderer, _collider, _tappable, _draggable, _labelBand, _keepAuthoredCollider, _hopHeight,
           _hopSeconds, _idleMinSeconds, _idleMaxSeconds, _hintSparkle, _hintGlow, _bouncePunch, _bounceSeconds,
           _wobbleDegrees, _wobbleSeconds);
}

void AdventHouseItem::OnCreated() {
    // Visual() goes through _renderer, so the parts must be found before the pose at rest can be
    // read.
    FindParts();
    if (const SceneObject* visual = Visual()) {
        _restY = visual->LocalPosition().y;
        _restScale = visual->LocalScale();
        _restAngles = visual->LocalAngles();
    }
    if (_hintGlow) _hintGlow->color.a = 0;
}

// Fills only references that are still empty, so a second run from SetupAuthored replaces nothing.
// The renderer comes before the collider, which is looked for on the renderer's object.
void AdventHouseItem::FindParts() {
    const SceneObject* visual = Object().Child("Visual");
    if (!_renderer && visual) _renderer = visual->Get<Drawable>();
    if (!_collider && _renderer) _collider = _renderer->Object().Get<BoxCollider>();
    if (!_tappable) _tappable = Get<AdventTappable>();
    if (!_draggable) _draggable = Get<AdventDraggable>();
    if (!_hintSparkle) {
        if (const SceneObject* sparkle = Object().Child("Sparkle")) _hintSparkle = sparkle->Get<Particles>();
    }
    if (!_hintGlow) {
        if (const SceneObject* glow = Object().Child("Glow")) _hintGlow = glow->Get<Drawable>();
    }
}

void AdventHouseItem::OnEnabled() {
    if (_isIdleWanted) ScheduleHop();
}

void AdventHouseItem::OnDisabled() {
    StopHop();
    StopBounce();
    StopWobble();
    StopHintSparkle();
}

SceneObject* AdventHouseItem::Visual() const { return _renderer ? &_renderer->Object() : nullptr; }

// Setting up

void AdventHouseItem::SetupAuthored(AdventHouseItemRole role) {
    FindParts();
    _role = role;
    std::vector<Part> parts;
    for (Drawable* drawable : Object().GetAllInChildren<Drawable>(true)) {
        Engine::Collider* collider = drawable->Object().Get<Engine::Collider>();
        // A piece counts only if the body found above it is this one; pieces of another body
        // nested below stay out.
        if (collider && drawable->Object().GetInParents<AdventHouseItem>() == this)
            parts.push_back({drawable, collider});
    }
    MeasureArt(parts);
    if (!_keepAuthoredCollider && _collider) {
        _collider->isTrigger = true;
        _collider->SetEnabled(true);
        // Needs MeasureArt to have run: both the size passed here and the offset set inside come
        // from _drawnLocalRect.
        SetTapSize(DrawnWorldRect().Size());
    }
    PutOnLayer(parts);
    if (_tappable) _tappable->SetEnabled(AdventHouseItemRoles::TakesTaps(role));
    if (_draggable) {
        _draggable->SetEnabled(AdventHouseItemRoles::TakesDrags(role));
        _draggable->CaptureSortingOrders();  // what is only tapped may travel, too, and come home
        _draggable->SetHome(Object().Position());
        if (AdventHouseItemRoles::TakesDrags(role)) _draggable->CanDrag = true;
    }
    // A body leaves its setup without hops, until SetIdle(true) asks for them.
    SetIdle(false);
}

void AdventHouseItem::MeasureArt(const std::vector<Part>& parts) {
    if (!_renderer) return;
    // A single piece needs no conversion: the rectangle of the renderer is already in the Visual's
    // units.
    if (parts.size() < 2) {
        _drawnLocalRect = AdventHouseItemShape::DrawnRect(*_renderer, _labelBand);
        return;
    }
    const Matrix toVisual = Visual()->World().Inverse();
    // Starts from a default Box, which has no extent yet. A box of zero size at the origin would
    // pull the origin into the result.
    _drawnLocalRect = {};
    for (const Part& part : parts) {
        const Box drawn = AdventHouseItemShape::DrawnRect(*part.drawable, _labelBand);
        // Each piece goes from its own space to the world and from there into the Visual's, so
        // that all rectangles can be joined.
        _drawnLocalRect = _drawnLocalRect.Grown((toVisual * part.drawable->Object().World()).Bounds(drawn));
    }
}

void AdventHouseItem::PutOnLayer(const std::vector<Part>& parts) {
    const std::string_view name = AdventHouseItemRoles::LayerName(_role);
    const int layer = Layers::Find(name);
    if (layer < 0) {
        Log::Error(this, "[Advent] {0}: the project has no layer {1}; the item keeps its own", Name(), name);
        return;
    }
    for (const Part& part : parts) part.collider->Object().layer = layer;
    // The main collider can be one that is not among the parts, so it gets the layer separately.
    if (_collider) _collider->Object().layer = layer;
}

void AdventHouseItem::SetTapSize(Vec2 worldSize) {
    if (!_collider || !_renderer) return;
    _collider->offset = _drawnLocalRect.Center();
    // The collider counts in its object's units, so the world size is divided by the scale: 3
    // units at a size factor of 1.5 give 2. TapWorldSize multiplies it back.
    _collider->size = worldSize / SizeFactor(_renderer->Object());
}

// What it is just now

bool AdventHouseItem::IsInteractive() const {
    return AdventHouseItemRoles::TakesTaps(_role) || (_draggable && _draggable->CanDrag);
}

Vec2 AdventHouseItem::VisualRestWorldPosition() const {
    const SceneObject* visual = Visual();
    if (!visual) return Vec2(Object().Position());
    const Vec3 place = visual->LocalPosition();
    // A hop changes only y, so x and z are read as they are and y is replaced by the height at
    // rest.
    const Vec3 rest(place.x, _restY, place.z);
    return Vec2(visual->Parent() ? visual->Parent()->ToWorld(rest) : rest);
}

Box AdventHouseItem::DrawnWorldRect() const {
    const Vec2 scale = _renderer ? Vec2(_renderer->Object().Scale()) : Vec2::One;
    return AdventHouseItemShape::ToWorld(_drawnLocalRect, VisualRestWorldPosition(), scale);
}

Vec2 AdventHouseItem::TapWorldSize() const {
    return _collider && _renderer ? _collider->size * SizeFactor(_renderer->Object()) : Vec2();
}

// Its small life

void AdventHouseItem::SetIdle(bool isOn) {
    _isIdleWanted = isOn;
    if (!isOn) {
        // While a hop or its pause is running, another call leaves it alone and doesn't restart
        // the wait. A disabled body only remembers the wish, and OnEnabled acts on it.
        StopHop();
    } else if (!_hop.IsAlive() && IsEnabled()) {
        ScheduleHop();
    }
}

// Plays one pause and one hop, then calls itself through Then, so every hop gets a new random
// wait. The chain goes on until StopHop ends the sequence.
void AdventHouseItem::ScheduleHop() {
    StopHop();
    if (!Visual()) return;
    // A maximum below the minimum is raised to it: 6 and 4 give a wait of 6 seconds.
    const float wait = Random::Shared().Range(_idleMinSeconds, std::max(_idleMinSeconds, _idleMaxSeconds));
    // The height is a share of the art's: with 0.06 and art 2 units high, the hop rises 0.12 above
    // _restY.
    const float top = _restY + _hopHeight * _drawnLocalRect.Size().y;
    Sequence hop(this);
    hop.AppendPause(wait);
    hop.Append(Tween::LocalY(Visual(), top, _hopSeconds).From(_restY).Ease(Ease::OutSine).ThereAndBack());
    hop.Then(this, &AdventHouseItem::ScheduleHop);
    _hop = hop;
}

void AdventHouseItem::StopHop() {
    if (!_hop.IsAlive()) return;
    _hop.Stop();
    if (SceneObject* visual = Visual()) {
        const Vec3 place = visual->LocalPosition();
        visual->SetLocalPosition({place.x, _restY, place.z});
    }
}

Vec3 AdventHouseItem::RestScale() const {
    // The product is negative only when the signs differ, that is when the Visual has been
    // mirrored since its rest scale was recorded: 1 at rest and -1 now give -1.
    const bool isTurned = Visual() && Visual()->LocalScale().x * _restScale.x < 0;
    return isTurned ? _restScale * Vec3(-1, 1, 1) : _restScale;
}

void AdventHouseItem::PlayBounce() {
    StopBounce();
    if (Visual()) _bounce = Tween::PunchScale(Visual(), _restScale * _bouncePunch, _bounceSeconds).From(RestScale());
}

void AdventHouseItem::StopBounce() {
    if (!_bounce.IsAlive()) return;
    _bounce.Stop();
    if (Visual()) Visual()->SetLocalScale(_restScale);
}

void AdventHouseItem::PlayWobble() {
    StopWobble();
    if (Visual()) _wobble = Tween::ShakeAngles(Visual(), {0, 0, _wobbleDegrees}, _wobbleSeconds).From(_restAngles);
}

void AdventHouseItem::StopWobble() {
    if (!_wobble.IsAlive()) return;
    _wobble.Stop();
    if (Visual()) Visual()->SetLocalAngles(_restAngles);
}

void AdventHouseItem::Settle() {
    // This also clears the wish for hops, so enabling the body again later doesn't start them.
    SetIdle(false);
    StopWobble();
    StopHintSparkle();
    if (_collider) _collider->SetEnabled(false);
}

void AdventHouseItem::ShiftVisual(Vec2 delta) {
    if (!Visual()) return;
    Visual()->SetLocalPosition(Visual()->LocalPosition() + Vec3(delta));
    // The height at rest moves too, or the next hop would start from the old one. No x is kept at
    // rest, so x needs nothing more.
    _restY += delta.y;
}

// Hints

bool AdventHouseItem::PlayHintSparkle(float seconds) {
    // Forgets the place of an earlier sparkle, so HoldHintSparkle doesn't pull this one back
    // there.
    _sparklePin.reset();
    if (!ShowSparkle(seconds, DrawnWorldRect())) return false;
    PlayGlow(seconds);
    return true;
}

bool AdventHouseItem::PlayHintSparkle(float seconds, const Box& drawnWorldRect) {
    if (!ShowSparkle(seconds, drawnWorldRect)) return false;
    // Taken after the sparkle has been moved to the rectangle. HoldHintSparkle puts it back here
    // when the body has carried it along.
    _sparklePin = _hintSparkle->Object().Position();
    return true;
}

bool AdventHouseItem::ShowSparkle(float seconds, const Box& rect) {
    return AdventSparkle::Play(_hintSparkle.Get(), rect, seconds);
}

void AdventHouseItem::HoldHintSparkle() {
    if (_hintSparkle && _sparklePin) _hintSparkle->Object().SetPosition(*_sparklePin);
}

void AdventHouseItem::StopHintSparkle() {
    AdventSparkle::Stop(_hintSparkle.Get());
    StopGlow();
}

// It grows from where it is, and fades when it is cut off: else it would flash when a child taps quickly.
void AdventHouseItem::PlayGlow(float seconds) {
    if (!_hintGlow) return;
    _glow.Stop();
    FitGlow();
    const AdventHintGlow timing = AdventHintGlow::Timing(seconds);
    Sequence glow(_hintGlow.Get());
    glow.Append(Tween::Alpha(_hintGlow.Get(), 1, timing.In));
    glow.AppendPause(timing.Hold);
    glow.Append(Tween::Alpha(_hintGlow.Get(), 0, timing.Out));
    _glow = glow;
}

// A glow that can be stretched stands behind all of the art.
void AdventHouseItem::FitGlow() {
    constexpr float share = 1.8f;
    Sprite* glow = dynamic_cast<Sprite*>(_hintGlow.Get());
    // Only a sliced sprite directly below the body is fitted; any other glow keeps its own size
    // and place.
    if (!glow || glow->mode != SpriteMode::Sliced || glow->Object().Parent() != &Object() || !Visual()) return;
    const Box art =
        AdventHouseItemShape::ToWorld(_drawnLocalRect, Vec2(Visual()->LocalPosition()), Vec2(Visual()->LocalScale()));
    // Larger than the art, so that it shows around the edges: art of 1 by 2 gets a glow of 1.8 by
    // 3.6.
    glow->size = art.Size() * share;
    glow->Object().SetLocalPosition(art.Center());
}

void AdventHouseItem::StopGlow() {
    _glow.Stop();
    // Fades from the alpha it has now, and is kept in _glow so that PlayGlow can stop it. A glow
    // that is already dark gets no tween.
    if (_hintGlow && _hintGlow->color.a > 0) _glow = Tween::Alpha(_hintGlow.Get(), 0, 0.6f);
}

}  // namespace TC::World::Game::AdventCalendar
