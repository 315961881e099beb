/*
 * Runs the holiday menu as a chain of states. After the button has slid in, the closed state waits
 * for a press; opening fades in the background and then grows the panel; the open state starts
 * games and films; closing takes panel and background away and returns to closed. States change
 * through the StateMachine above them, and those that move something set its final values when
 * they are disabled, so a state that is cut short leaves the menu as if it had finished.
 */
#include "games/halloween/menu/holiday_menu.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/input/hasty_taps.h"
#include "engine/sound/sound_mixer.h"
#include "hub/device.h"
#include "hub/hub_globals.h"

namespace TC::World::Halloween {

using namespace Engine;
namespace HubGlobals = Hub::HubGlobals;
using Tidewell::Audio::AudioManager;

static const Registered<HolidayMenuLogic, HolidayMenuInitialise, HolidayMenuClosed, HolidayMenuHandleOpen,
                        HolidayMenuOpened, HolidayMenuHandleClose>
    registered;

void HolidayMenuLogic::Describe(Fields& field) { FIELDS(field, _stateMachine, _initialiseState); }

void HolidayMenuLogic::OnFirstFrame() { _stateMachine->ChangeState(_initialiseState.Get()); }

void HolidayMenuState::Enter(const Ref<SceneObject>& state) const {
    // The machine is looked up among the parents, so each state has to sit below it in the scene.
    Object().GetInParents<StateMachine>()->ChangeState(state.Get());
}

void HolidayMenuMotion::Describe(Fields& field) {
    FIELDS(field, _menuRoot, _menuPanel, _menuBackground, _scaleDuration, _opacityDuration);
}

void HolidayMenuMotion::Show(bool isThere, float scale, float opacity) const {
    // Running tweens are stopped first, or they would overwrite the values set here and could
    // still call what follows them.
    _scaleTween.Stop();
    _opacityTween.Stop();
    _menuRoot->SetActive(isThere);
    _menuPanel->SetLocalScale(scale);
    _menuBackground->color.a = opacity;
}

// The button comes

void HolidayMenuInitialise::Describe(Fields& field) {
    HolidayMenuMotion::Describe(field);
    FIELDS(field, _nextState, _buttonRoot, _button, _buttonTargetPos, _buttonShowDelay);
}

void HolidayMenuInitialise::OnEnabled() {
    Show(false, 0, 0);
    _buttonRoot->SetActive(true);
    _tween = Tween::Anchored(_button.Get(), _buttonTargetPos, 0.4f)
                 .Delay(_buttonShowDelay)
                 .Ease(Ease::OutBack)
                 .Then(this, &HolidayMenuInitialise::GoOn);
}

void HolidayMenuInitialise::OnDisabled() {
    _tween.Stop();
    // If the state is left before the button has arrived, it jumps to its place; after a full run
    // this changes nothing.
    _button->SetAnchored(_buttonTargetPos);
}

// Closed and opening

void HolidayMenuClosed::Describe(Fields& field) {
    FIELDS(field, _handleOpenState);
    field.Method("UE_OnHolidayButtonPressed", this, &HolidayMenuClosed::UE_OnHolidayButtonPressed);
}

void HolidayMenuClosed::UE_OnHolidayButtonPressed() {
    // The button can be pressed in other states too. Only while this one is enabled does a press
    // open the menu, so a second tap during the opening has no effect.
    if (IsEnabled()) Enter(_handleOpenState);
}

void HolidayMenuHandleOpen::Describe(Fields& field) {
    HolidayMenuMotion::Describe(field);
    FIELDS(field, _openedState, _scrollRect, _targetOpacity);
}

void HolidayMenuHandleOpen::OnEnabled() {
    HastyTaps::Outdate();
    if (_scrollRect) _scrollRect->SetEnabled(false);
    _menuRoot->SetActive(true);
    // The open state isn't entered yet, but its buttons have to be set up before the panel grows
    // into view.
    _openedState->PreloadContent();
    // The panel begins only when the background is done, so opening takes _opacityDuration plus
    // _scaleDuration.
    _opacityTween = Tween::Alpha(_menuBackground.Get(), _targetOpacity, _opacityDuration)
                        .Ease(Ease::OutSine)
                        .Then(this, &HolidayMenuHandleOpen::ShowPanel);
}

void HolidayMenuHandleOpen::ShowPanel() {
    _scaleTween =
        Tween::Scale(_menuPanel.Get(), 1, _scaleDuration).Ease(Ease::OutBack).Then(this, &HolidayMenuHandleOpen::GoOn);
}

void HolidayMenuHandleOpen::OnDisabled() { Show(true, 1, _targetOpacity); }

// Open

void HolidayMenuOpened::Describe(Fields& field) {
    FIELDS(field, _settings, _handleCloseState, _videoPlayer, _menuButtons, _scrollRect);
    field.Method("UE_OnCloseButtonPressed", this, &HolidayMenuOpened::UE_OnCloseButtonPressed);
}

void HolidayMenuOpened::OnFirstFrame() {
    // Done here and not in OnEnabled, which runs at each opening and would add the same handler
    // again.
    for (const auto& button : _menuButtons) button->PressedEvent.Add(this, &HolidayMenuOpened::OnMenuButtonPressed);
}

void HolidayMenuOpened::OnEnabled() {
    PreloadContent();
    if (_scrollRect) _scrollRect->SetEnabled(_settings.scrollable);
}

// When the season ends during a film, nobody is there to hear of its end.
void HolidayMenuOpened::OnDisabled() {
    if (_scrollRect) _scrollRect->SetEnabled(false);
    // _film holds its connection only while a film is on, so closing the menu otherwise leaves the
    // sound settings alone.
    if (_film) OnVideoExit();
}

void HolidayMenuOpened::PreloadContent() {
    for (const auto& button : _menuButtons) button->Setup();
    ResetScroll();
    if (_scrollRect) _scrollRect->content->SetAnchored({});
}

void HolidayMenuOpened::ResetScroll() {
    if (_scrollRect) _scrollRect->SetVerticalPosition(1);
}

void HolidayMenuOpened::UE_OnCloseButtonPressed() {
    if (IsEnabled()) Enter(_handleCloseState);
}

void HolidayMenuOpened::OnMenuButtonPressed(HolidayMenuButton& button) {
    using enum HolidayMenuButton::ContentType;
    switch (button.contentType()) {
        case Game: return LaunchGame(button.gameSceneAssetReference());
        case Video: return PlayVideo(HubGlobals::IsLocalUK() ? button.videoIDUK() : button.videoID());
        case Empty: return;
    }
}

void HolidayMenuOpened::LaunchGame(const AssetReference& scene) {
    // The current menu is changed only if the scene change was accepted; otherwise the child stays
    // here and nothing is altered.
    if (scene.IsValid() && LoadingScreen::ChangeTo(scene.Key())) {
        HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Special);
    }
}

// The app is silent during the film, and whatever was switched off before, everything can be heard after it.
void HolidayMenuOpened::PlayVideo(const std::string& video) {
    // Without a film there would be no exit event to bring the sound back, so this has to come
    // before the sound is switched off.
    if (video.empty()) return;
    if (auto audio = AudioManager::Instance()) audio->SwitchAll(false);
    // Connected before the film opens, so its exit is heard, and only once, even if another film
    // is asked for before the first has ended.
    if (!_film) _film.To(_videoPlayer->Event_VideoExit, this, &HolidayMenuOpened::OnVideoExit);
    _videoPlayer->OpenVideo(video);
}

void HolidayMenuOpened::OnVideoExit() {
    // Ending the connection first marks the film as over, so a later OnDisabled doesn't run this a
    // second time.
    _film.End();
    if (auto audio = AudioManager::Instance()) audio->SwitchAll(true);
    SoundMixer::SetVolume(1);  // the parents may have muted everything
}

// Closing

void HolidayMenuHandleClose::Describe(Fields& field) {
    HolidayMenuMotion::Describe(field);
    FIELDS(field, _closedState, _openedState);
}

void HolidayMenuHandleClose::OnEnabled() {
    HastyTaps::Outdate();
    _openedState->ResetScroll();
    // Unlike at the opening, both tweens run at the same time, and each reports its end to the
    // same method.
    _scaleTween = Tween::Scale(_menuPanel.Get(), 0, _scaleDuration)
                      .Ease(Ease::InBack)
                      .Then(this, &HolidayMenuHandleClose::GoOnWhenBothAreOver);
    _opacityTween = Tween::Alpha(_menuBackground.Get(), 0, _opacityDuration)
                        .Ease(Ease::OutSine)
                        .Then(this, &HolidayMenuHandleClose::GoOnWhenBothAreOver);
}

void HolidayMenuHandleClose::GoOnWhenBothAreOver() {
    // Whichever ends last leads on. With 0.3 seconds for the scale and 0.5 for the opacity, the
    // call at 0.3 finds the opacity still running and does nothing; the one at 0.5 enters the
    // closed state. This needs a tween to count as no longer alive when its Then is called.
    if (!_scaleTween.IsAlive() && !_opacityTween.IsAlive()) Enter(_closedState);
}

// Also when the closing is cut short, the menu ends up switched off, with its panel at scale 0 and
// its background clear, which is where the next opening starts.
void HolidayMenuHandleClose::OnDisabled() { Show(false, 0, 0); }

}  // namespace TC::World::Halloween
