/*
 * Drops things onto a swaying stack and reacts when they land or are clicked. The controller
 * creates each thing as its own child, fills it, listens for its landing and then lets it drop.
 * The first contact raises the landing event, which lets the onlooker breathe again.
 */
#include "games/stacking/stack.h"

#include "core/audio/audio_manager.h"
#include "engine/figure/animator.h"
#include "engine/physics/collider.h"

namespace Stacking {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<StackingStackObject, StackingStackController> registered;

// A thing

void StackingStackObject::Describe(Fields& field) {
    FIELDS(field, m_hiddenSprite, m_objectSprite, m_outlineSprite, m_sfxHit);
}

void StackingStackObject::Setup(FavouriteThingAsset& favouriteThing) {
    m_favouriteThingAsset = favouriteThing;
    for (const Ref<Sprite>& sprite : {m_hiddenSprite, m_objectSprite, m_outlineSprite}) {
        sprite->picture = favouriteThing.Item;
    }
    // The hidden and outline pictures start out transparent; Highlight fades the outline in and
    // out.
    m_hiddenSprite->color = m_outlineSprite->color = Color::Clear;
    Object().SetLocalScale(0);
    Object().Add<PolygonCollider>();
}

void StackingStackObject::Drop(Vec3 localPosition) {
    Object().SetLocalPosition(localPosition);
    Tween::Scale(&Object(), 1, 0.25f).Ease(Ease::OutBack);
}

void StackingStackObject::OnMeet(Collider&) {
    // Only the first contact counts as the landing. Later bumps make no sound and raise nothing.
    if (std::exchange(m_hasHit, true)) return;
    AudioManager::Sound(m_sfxHit);
    Event_Landed.Raise();
}

void StackingStackObject::OnPointerClick(PointerEvent&) {
    // While a voice is speaking a click is ignored, so names do not talk over each other.
    if (AudioManager::Instance()->IsPlayingVO()) return;
    Highlight();
    AudioManager::Say(vo());
}

// Stops and resets both effects before starting them. Otherwise a second call halfway would begin
// from a half-grown picture and a half-visible outline.
void StackingStackObject::Highlight() {
    Tween::StopAll(&m_objectSprite->Object());
    Tween::StopAll(m_outlineSprite.Get());
    m_objectSprite->Object().SetLocalScale(1);
    m_outlineSprite->color = Color::Clear;
    Tween::Scale(&m_objectSprite->Object(), s_highlightScale, 0.5f).Ease(Ease::InOutSine).ThereAndBack();
    Tween::Color(m_outlineSprite.Get(), Color::White, 0.5f).Ease(Ease::InOutSine).ThereAndBack();
}

// The stack

void StackingStackController::Describe(Fields& field) {
    FIELDS(field, m_prefabStackingObject, m_dropPosition, m_sfxDrop, _onlooker);
}

void StackingStackController::OnEnabled() {
    // The things are children of this object, so they sway along with it.
    _sway = Tween::Angle(&Object(), 1.5f, 2).Ease(Ease::InOutSine).ThereAndBack(Tween::Endless);
}

void StackingStackController::DropItem(FavouriteThingAsset& favouriteThing) {
    // The prefab must carry a StackingStackObject, as the result is used without a check.
    auto& thing = *SceneObject::Create(*m_prefabStackingObject, &Object()).Get<StackingStackObject>();
    thing.Setup(favouriteThing);
    // Added before the drop, so that the landing cannot be missed.
    thing.Event_Landed.Add(this, &StackingStackController::Landed);
    thing.Drop(m_dropPosition->LocalPosition());
    m_stackObjects.emplace_back(thing);
    AudioManager::Sound(m_sfxDrop, 1);
    // The onlooker is optional. It holds its breath from here until Landed.
    if (_onlooker) _onlooker->Play("holds breath");
}

void StackingStackController::Landed() {
    if (_onlooker) _onlooker->Play("phew");
}

}  // namespace Stacking
