/*
 * Plays the reward after the hunt. OnEnabled brings everything to its hidden starting state and
 * marks the player's progress, then Show goes through sticker, web, spiders and buttons in order,
 * with the voice running beside them. A step waits for its own delay but not for the last tweens
 * it starts, so the delay of the next one counts from the start of those tweens.
 */
#include "games/halloween/halloween_web.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "engine/draw/drawable.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "hub/hub_globals.h"

using namespace Engine;
namespace HubGlobals = Hub::HubGlobals;
using Tidewell::Audio::AudioManager;

static const Registered<HalloweenWeb> registered;

static void SetAlpha(const SceneObject& object, float alpha) {
    for (Drawable* part : object.GetAllInChildren<Drawable>(true)) part->color.a = alpha;
}

void HalloweenWeb::Describe(Fields& field) {
    FIELDS(field, _pumpkinDelay, _webDelay, _spiderDelay, _btnDelay, _pumpkinHolder, _web, _pumpkinSticker,
           _cameraTransform, _puff, _puffTargetScale, _sfxReveal, _spiders, _btnReplay, _btnHome, _btnStickerbook,
           _voWelldone, _voReveal, _voDelay);
    field.Method("UE_OnHome", this, &HalloweenWeb::UE_OnHome);
    field.Method("UE_OnReplay", this, &HalloweenWeb::UE_OnReplay);
}

void HalloweenWeb::OnEnabled() {
    // The holder moves sideways to where the camera ended up after the hunt, and keeps its height.
    Vec3 place = _pumpkinHolder->Position();
    place.x = _cameraTransform->Position().x;
    _pumpkinHolder->SetPosition(place);

    SetAlpha(*_pumpkinSticker, 0);
    SetAlpha(*_web, 0);
    // The puff isn't quite clear at first: its scale of 0 hides it, and it fades from 0.6 to 1 as
    // it grows.
    SetAlpha(*_puff, 0.6f);
    for (const Object& hidden : {_pumpkinSticker, _puff, _btnReplay, _btnHome, _btnStickerbook}) {
        hidden->SetLocalScale(0);
    }
    for (const Object& spider : _spiders) spider->SetLocalScale(0);
    // The holder is switched on only now that its parts are clear or shrunk, or they would be seen
    // at full size for a moment.
    _pumpkinHolder->SetActive(true);

    if (auto player = Player::PlayerManager::Instance()) player->SetHalloween21();
    Start(Show());
}

Task<> HalloweenWeb::Show() {
    // Started without waiting, so that the pictures don't depend on the length of the spoken
    // lines.
    Start(PlayVOWelldone());
    co_await ShowThePumpkinSticker();
    co_await ShowWeb();
    co_await ShowSpiders();
    co_await ShowBtns();
}

// A line that waits inside the audio manager would silence the present one at once: that is the word itself.
Task<> HalloweenWeb::PlayVOWelldone() {
    co_await Seconds(_voDelay);
    co_await AudioManager::Speak(_voWelldone);
    co_await AudioManager::Speak(_voReveal);
}

Task<> HalloweenWeb::ShowThePumpkinSticker() {
    co_await Seconds(_pumpkinDelay);
    _puff->SetActive(true);
    Tween::AlphaOfAll(_puff.Get(), 1, 0.24f).Ease(Ease::OutQuad);
    Tween::Scale(_puff.Get(), _puffTargetScale, 0.3f).Ease(Ease::OutQuad);
    AudioManager::Sound(_sfxReveal);
    // The puff needs 0.3 seconds to grow and stands for another 0.1 before it gives way to the
    // sticker.
    co_await Seconds(0.3 + 0.1);
    Tween::AlphaOfAll(_puff.Get(), 0, 0.3f).Ease(Ease::OutQuad);
    // It swells on while it fades: a puff with a target scale of 1 ends at 1.2.
    Tween::Scale(_puff.Get(), 1.2f * _puffTargetScale, 0.3f);
    _pumpkinSticker->SetActive(true);
    Tween::AlphaOfAll(_pumpkinSticker.Get(), 1, 0.21f).Ease(Ease::OutQuad);
    Tween::Scale(_pumpkinSticker.Get(), 1, 0.3f).Ease(Ease::OutBack);
}

Task<> HalloweenWeb::ShowWeb() {
    // The sticker is still growing when this wait begins. With a delay of 0 the web fades in along
    // with it.
    co_await Seconds(_webDelay);
    _web->SetActive(true);
    Tween::AlphaOfAll(_web.Get(), 1, 0.5f).Ease(Ease::InQuad);
}

Task<> HalloweenWeb::ShowSpiders() {
    co_await Seconds(_spiderDelay);
    for (std::size_t i = 0; i < _spiders.size(); ++i) {
        // Each spider starts 0.2 seconds after the one before, the fourth at 0.6, so they overlap
        // in their half second of growing.
        Tween::Scale(_spiders[i].Get(), 1, 0.5f).Delay(float(i) * 0.2f).Ease(Ease::OutElastic);
    }
}

Task<> HalloweenWeb::ShowBtns() {
    co_await Seconds(_btnDelay);
    // The buttons still have a scale of 0 here, so switching them on shows nothing until their
    // tweens begin.
    for (const Object& button : {_btnReplay, _btnHome, _btnStickerbook}) button->SetActive(true);
    float delay = 0;
    for (const Object& button : {_btnHome, _btnStickerbook, _btnReplay}) {
        // exchange hands over the old delay and stores the next: home starts at 0, the sticker
        // book at 0.3 and replay at 0.6.
        Tween::Scale(button.Get(), 1, 0.3f).Delay(std::exchange(delay, delay + 0.3f)).Ease(Ease::OutBack);
    }
}

void HalloweenWeb::UE_OnHome() { LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::hub_main_menu)); }
// Loads the running scene anew by its name and doesn't go through the loading screen.
void HalloweenWeb::UE_OnReplay() { Scenes::Load(Scenes::Active()->Name()); }
