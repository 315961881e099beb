/*
 * Plays the main menu's entrance and its idle motion, with a routine for each component that
 * begins in OnEnabled. MainMenuShow shrinks its buttons to nothing, grows them one after another
 * and then moves the StateMachine above it to the next state. MainMenuActive keeps the play button
 * pulsing, and MainMenuSeasonalBtn slides its own button in after a delay.
 */
#include "hub/menu/main_menu_states.h"

#include "core/audio/audio_manager.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "engine/ui/rect.h"

using namespace Engine;

static const Registered<MainMenuShow, MainMenuActive, MainMenuSeasonalBtn> registered;

void MainMenuShow::Describe(Fields& field) {
    FIELDS(field, _buttons, _btnParents, _initialDelay, _buttonInterval, _sfxButtonShow);
}

void MainMenuShow::OnEnabled() {
    // Done before the routine's first wait, so the buttons aren't seen at full size during the
    // initial delay.
    for (const Ref<Button>& button : _buttons) button->Object().SetLocalScale(0);
    _btnParents->Object().SetLocalScale(0);
    Start(ShowButtons());
}

Task<> MainMenuShow::ShowButtons() {
    co_await Seconds(_initialDelay);
    auto audio = Tidewell::Audio::AudioManager::Instance();
    for (std::size_t i = 0; i < _buttons.size(); ++i) {
        // The loop doesn't wait: the tweens are all set up at once and staggered by their delays.
        // At an interval of 0.2 the third button starts after 0.4 s and its sound after 0.32 s.
        const float delay = float(i) * _buttonInterval;
        Tween::Scale(&_buttons[i]->Object(), 1, 0.5f).Ease(Ease::OutBack).Delay(delay);
        if (audio) audio->PlaySFX(_sfxButtonShow, delay * 0.8f);
    }
    // Five buttons at 0.2 give 1.3 s, which is just when the last one, begun at 0.8 s, ends its
    // 0.5 s tween. With another interval the two no longer meet exactly.
    co_await Seconds(0.3f + _buttonInterval * float(_buttons.size()));
    Tween::Scale(&_btnParents->Object(), 1, 0.5f).Ease(Ease::OutBack);
    // Covers the 0.5 s tween of the parents' button and a second of rest.
    co_await Seconds(1.5);
    Object().GetInParents<StateMachine>()->Next();
}

void MainMenuActive::Describe(Fields& field) { FIELDS(field, _playBtn, _playBtnParticles, _pulseInterval); }

void MainMenuActive::OnEnabled() {
    if (_playBtnParticles) _playBtnParticles->Play();
    Start(Pulse());
}

Task<> MainMenuActive::Pulse() {
    while (true) {
        Tween::Scale(_playBtn.Get(), {1.2f, 1.2f, 1}, 0.3f).ThereAndBack();
        // The wait runs alongside the tween, so the interval counts from the start of one pulse to
        // the start of the next.
        co_await Seconds(_pulseInterval);
    }
}

void MainMenuSeasonalBtn::Describe(Fields& field) { FIELDS(field, m_btnRectTransform, m_showDelay, m_screenPos); }

void MainMenuSeasonalBtn::OnEnabled() { Start(SlideIn()); }

Task<> MainMenuSeasonalBtn::SlideIn() {
    co_await Seconds(m_showDelay);
    m_btnRectTransform->Object().SetActive(true);
    // The slide begins wherever the button was placed; only x and y of the target count.
    Tween::Anchored(m_btnRectTransform.Get(), Vec2(m_screenPos), 0.4f).Ease(Ease::OutBack);
}
