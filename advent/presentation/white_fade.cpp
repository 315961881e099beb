/*
 * Fades a canvas group up or down, with one fade at a time: a direct set or a new fade first stops
 * the one before. Touches are blocked as soon as either fade starts.
 */
#include "advent/presentation/white_fade.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventWhiteFade> registered;

void AdventWhiteFade::Set(float alpha) {
    _fade.Stop();
    _canvasGroup->alpha = alpha;
    _canvasGroup->takesTouches = alpha > 0;
    _canvasGroup->isInteractable = false;
}

Sequence AdventWhiteFade::StartFade(Tween step) {
    _fade.Stop();
    BlockInput();
    Sequence fade(this);
    fade.Append(step);
    _fade = fade;
    return fade;
}

Sequence AdventWhiteFade::FadeIn(float duration, float startDelay) {
    // The delay holds back only the alpha; touches are blocked from the call on.
    return StartFade(Tween::Alpha(_canvasGroup.Get(), 1, duration).Ease(Ease::InSine).Delay(startDelay));
}

Sequence AdventWhiteFade::FadeOut(float duration) {
    Sequence fade = StartFade(Tween::Alpha(_canvasGroup.Get(), 0, duration).Ease(Ease::OutSine));
    // Comes after the alpha step, so touches stay blocked until the group is clear.
    fade.AppendCall({this, [this] { _canvasGroup->takesTouches = false; }});
    return fade;
}

}  // namespace TC::World::Game::AdventCalendar
