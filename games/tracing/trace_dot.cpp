/*
 * Gives a target dot its look in each state. Every change goes through Become, which stops the
 * running tweens and sets colour, place and size at once, before new tweens start from there.
 * SetTraceDot has to come first, as the others build on the place and scale it stores.
 */
#include "games/tracing/trace_dot.h"

#include "core/audio/audio_manager.h"
#include "engine/tween/tween.h"

namespace Tracing {

using namespace Engine;

static const Registered<TraceDot> registered;

void TraceDot::Describe(Fields& field) {
    FIELDS(field, dotSprite, dotColorInactive, dotColorActive, dotColorComplete, spriteRenderer, completeSFX);
}

void TraceDot::SetTraceDot(Vec3 position, bool isStartPoint) {
    initialPos = position - Vec3(0, 0, 0.1f);
    initialScale = isStartPoint ? TRACE_DOT_START_POINT_SCALAR : TRACE_DOT_STANDARD_SCALAR;
    spriteRenderer->picture = dotSprite;
    Become(eState::None, dotColorInactive, 0, 0);
}

// Ends whatever the dot was doing, so that no old fade makes a new look invisible.
void TraceDot::Become(eState next, Color color, float scale, float nearer) {
    Tween::StopAllOn(Object());
    // The fade of OnComplete runs on the sprite, not on the object, so it needs a stop of its own.
    Tween::StopAll(spriteRenderer.Get());
    state = next;
    spriteRenderer->color = color;
    // Reckoned from initialPos, so that repeated changes don't add up.
    Object().SetLocalPosition(initialPos - Vec3(0, 0, nearer));
    Object().SetLocalScale(scale);
}

void TraceDot::OnReveal() {
    Become(eState::Revealed, dotColorInactive, 0, 0);
    Tween::Scale(&Object(), initialScale, 0.5f).Ease(Ease::OutBack);
}

void TraceDot::OnActivate() {
    // Keeps the present scale: a dot that is still growing swells on from there without a jump.
    Become(eState::Active, dotColorActive, Object().LocalScale().x, 0.25f);
    Sequence(&Object())
        .Append(Tween::Scale(&Object(), initialScale + TRACE_DOT_INDICATOR_SCALAR_INCREASE, 0.5f))
        .Append(Tween::Scale(&Object(), initialScale, 0.5f));
}

void TraceDot::OnHide() {
    // Become sets the full size first, so a dot already hidden would show up again and shrink once
    // more.
    if (state == eState::Hidden) return;
    Become(eState::Hidden, dotColorInactive, initialScale, 0);
    Tween::Scale(&Object(), 0, 0.5f);
}

void TraceDot::OnComplete() {
    Become(eState::Completed, dotColorComplete, Object().LocalScale().x, 0.25f);
    Sequence(&Object())
        .Append(Tween::Scale(&Object(), TRACE_DOT_COMPLETED_SCALAR_UPPER, 0.12f))
        .Append(Tween::Scale(&Object(), TRACE_DOT_COMPLETED_SCALAR_LOWER, 0.08f));
    Tween::Alpha(spriteRenderer.Get(), 0, 0.2f);
    Tidewell::Audio::AudioManager::Sound(completeSFX);
}

}  // namespace Tracing
