/*
 * Plays the celebration that ends a game and waits for the child's answer. Each Show fills
 * _favThings and goes on to DoShow, which resets the panel, fills the sticker slots and starts two
 * routines side by side: Celebrate for the pictures, Narrate for the voice. With nothing or one
 * sticker to win, the pictures run straight on to AskWhatNext; with more, they wait for a tap to
 * reach HandleStickerSelected. Replay and continue go through Leave to Hide, and Hidden raises
 * Event_Complete once the panel has shrunk away.
 */
#include "hub/reward/rainbow_well_done.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/draw/camera.h"
#include "engine/figure/animator.h"
#include "engine/input/hasty_taps.h"
#include "engine/time/wait.h"
#include "hub/launch/game_root.h"
#include "hub/launch/load_game_manager.h"

namespace Tc {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<RainbowWellDone> registered;

// Grows to full size with a little overshoot. It counts on ResetDefaults having set the scale to 0
// before.
static Tween Grow(const Component& thing, float seconds, float delay = 0) {
    return Tween::Scale(&thing.Object(), 1, seconds).Ease(Ease::OutBack).Delay(delay);
}

void RainbowWellDone::Describe(Fields& field) {
    FIELDS(field, _targetCamera, canvasGroup, holder, _presentImage, starParticles, rainbowMask, minMaskFillValue,
           maxMaskFillValue, rainboxMaskRevealDuration, cloudLeft, cloudRight, particlesLeft, particlesRight, showDelay,
           hideDuration, _showPresentDuration, audioNarratorWellDone, audioNarratorWhichSticker, audioNarratorNextTime,
           audioNarratorCollectAll, audioNarratorPlayAgain, audioSFXShow, audioVOFeedback, _btnReplay, _btnContinue,
           _btnStickerbook, _stickerButtons, _owner);
    field.Method("UE_ClickReplay", this, &RainbowWellDone::UE_ClickReplay);
    field.Method("UE_ClickContinue", this, &RainbowWellDone::UE_ClickContinue);
    field.Method("UE_Stickerbook", this, &RainbowWellDone::UE_Stickerbook);
}

void RainbowWellDone::OnCreated() {
    // Kept because Hide shrinks the holder to 0; ResetDefaults needs this value to bring it back.
    startingScale = holder->LocalScale();
    if (auto canvas = Get<Canvas>()) canvas->camera = _targetCamera;
    for (const Ref<RewardSticker>& slot : _stickerButtons) {
        slot->EventClick.Add(this, &RainbowWellDone::HandleStickerSelected);
    }
}

// Coming

void RainbowWellDone::Show(OfferedStickers favouriteThings, float delay) {
    // The pointer is taken over, not the stickers: the caller's list is the one that gets shuffled
    // and cleared here.
    _favThings = std::move(favouriteThings);
    DoShow(delay);
}
void RainbowWellDone::Show(const FavouriteThingAssetReference& favouriteThing, float delay) {
    *_favThings = {favouriteThing};
    DoShow(delay);
}
void RainbowWellDone::Show(float delay) {
    _favThings->clear();
    DoShow(delay);
}

void RainbowWellDone::DoShow(float delay) {
    Object().SetActive(true);
    // Tweens of an earlier show must end before the reset, or they would go on changing the scales
    // and the alpha that it sets.
    Stop();
    ResetDefaults();
    // ResetDefaults has just switched the holder off, so this has to follow it.
    holder->SetActive(true);
    SetupStickers();
    // True for none or one, as there is nothing to choose. It must be set before Narrate starts,
    // which reads it to decide whether to ask, and OnQuit relies on it too.
    m_stickerSelected = _favThings->size() < 2;
    m_buttonPressed = false;
    // From here on the next place and a single sticker are the child's, whatever happens to the show.
    if (auto games = Hub::LoadGameManager::Instance()) games->HasBeenWon();
    if (_favThings->size() == 1) Unlock(_favThings->front());
    Start(Celebrate(delay));
    _narration = Start(Narrate());
}

// Brings back the look before a show: on enabling, before each show and after hiding. It also
// makes the buttons answer again after Leave has locked them.
void RainbowWellDone::ResetDefaults() {
    rainbowMask->fill = minMaskFillValue;
    for (const Ref<Image>& thing : {_presentImage, cloudLeft, cloudRight}) thing->Object().SetLocalScale(0);
    _presentImage->Object().SetActive(false);
    starParticles->SetActive(false);
    if (_owner) _owner->Object().SetActive(false);
    for (Button* button : Buttons()) {
        button->Object().SetLocalScale(0);
        button->isInteractable = true;
    }
    canvasGroup->alpha = 1;
    holder->SetLocalScale(startingScale);
    holder->SetActive(false);
}

// The shuffle comes before the slots are filled, so chance decides which sticker lies where. With
// two stickers and three slots, the third slot is switched off.
void RainbowWellDone::SetupStickers() {
    ListExtensions::Shuffle(*_favThings);
    for (std::size_t i = 0; i < _stickerButtons.size(); ++i) {
        if (i < _favThings->size()) _stickerButtons[i]->Setup((*_favThings)[i]);
        else _stickerButtons[i]->ForceHide();
    }
}

Task<> RainbowWellDone::Celebrate(float delay) {
    co_await Seconds(showDelay + delay);
    Grow(*cloudLeft, 0.4f);
    Grow(*cloudRight, 0.4f, 0.1f);
    Tween::Fill(rainbowMask.Get(), maxMaskFillValue, rainboxMaskRevealDuration).Ease(Ease::InOutSine).Delay(0.04f);
    AudioManager::Sound(audioSFXShow, 0.04f);

    // With the default reveal of 1.2 seconds this waits 0.04 + 0.84 = 0.88, so the particles burst
    // while the rainbow still has 0.36 seconds to grow.
    co_await Seconds(0.04f + rainboxMaskRevealDuration * 0.7f);
    for (const Ref<Particles>& burst : {particlesLeft, particlesRight}) burst->Play();
    if (_favThings->empty()) {
        Start(AskWhatNext(nullptr));
        co_return;
    }
    _presentImage->Object().SetActive(true);
    Grow(*_presentImage, 0.4f, 0.2f);
    // Counted from the start of the present's growth, so its 0.2 seconds of delay and 0.4 of
    // growing are part of this time.
    co_await Seconds(_showPresentDuration);
    if (auto present = _presentImage->Get<Animator>()) present->Play("open");
    starParticles->SetActive(true);
    OfferStickers();
}

void RainbowWellDone::OfferStickers() {
    HastyTaps::Outdate();
    if (_favThings->size() == 1) {
        // SetupStickers has put the single sticker into the first slot. Select instead of Show
        // marks it as won, so it takes no tap.
        _stickerButtons.front()->Select(0);
        Start(AskWhatNext(_stickerButtons.front()));
        return;
    }
    float delay = 0;
    for (const Ref<RewardSticker>& slot : _stickerButtons) {
        // Only slots in use take a turn: they start after 0, 0.1 and 0.2 seconds.
        if (slot->Object().IsActive()) slot->Show(std::exchange(delay, delay + 0.1f), 1);
    }
}

Task<> RainbowWellDone::Narrate() {
    std::vector<AssetReference> lines{audioNarratorWellDone, audioNarratorCollectAll};
    if (_favThings->empty()) lines = {audioVOFeedback};
    // The question goes between the two lines already there: well done, which sticker, next time,
    // collect all. The flag is false only with two or more stickers, so the list hasn't been cut
    // down to the feedback line.
    if (!m_stickerSelected) lines.insert(lines.begin() + 1, {audioNarratorWhichSticker, audioNarratorNextTime});
    co_await Seconds(1);
    for (const AssetReference& line : lines) co_await AudioManager::Speak(line);
    // Asks again 4 seconds after the last line has ended, until HandleStickerSelected ends this
    // routine.
    while (!m_stickerSelected) {
        co_await Seconds(4);
        co_await AudioManager::Speak(audioNarratorWhichSticker);
    }
}

// The choice

void RainbowWellDone::HandleStickerSelected(RewardSticker& chosen) {
    m_stickerSelected = true;
    Unlock({chosen.letter(), chosen.favouriteThing()});
    // The chosen one stays, as it marked itself selected before it raised the event; only the
    // others shrink.
    for (const Ref<RewardSticker>& slot : _stickerButtons) slot->Hide();
    chosen.Focus();
    // The question has to stop first, or Praise would speak at the same time.
    _narration.End();
    _narration = Start(Praise(chosen.favouriteThing()->Sound));
    Start(AskWhatNext(&chosen));
}

// Who has to go before it has chosen gets one all the same.
void RainbowWellDone::OnQuit() {
    // The list is shuffled by now, so the front one is a chance pick. With one sticker the flag is
    // true, and DoShow has unlocked it already.
    if (!m_stickerSelected) Unlock(_favThings->front());
}

void RainbowWellDone::Unlock(const FavouriteThingAssetReference& sticker) const {
    if (auto player = Player::PlayerManager::Instance()) {
        player->UnlockSticker(sticker.letter, sticker.favouriteThing->Name);
    }
}

// Takes the word by value, as the routine lives on after its caller has returned. After the praise
// it invites the child to play again, with pauses of 4 seconds, until Leave sets m_buttonPressed.
Task<> RainbowWellDone::Praise(AssetReference word) {
    co_await AudioManager::Speak(word);
    co_await AudioManager::Speak(audioVOFeedback);
    while (!m_buttonPressed) {
        co_await AudioManager::Speak(audioNarratorPlayAgain);
        co_await Seconds(4);
    }
}

// The buttons arrive; what has been won flies into the sticker book.
Task<> RainbowWellDone::AskWhatNext(Ref<RewardSticker> won) {
    if (won) co_await Seconds(1);  // the present goes first: they stand in its place
    HastyTaps::Outdate();
    float turn = 0;
    for (Button* button : Buttons()) Grow(*button, 0.3f, std::exchange(turn, turn + 0.1f));
    if (won && _btnStickerbook) {
        // The last of three buttons starts after 0.2 seconds and grows for 0.3, so the book stands
        // at full size well before the sticker sets off.
        co_await Seconds(1.5);
        won->FlyTo(_btnStickerbook->Object());
        // Waits out the flight, so that the book bounces just as the sticker lands.
        co_await Seconds(RewardSticker::FlightSeconds);
        Tween::PunchScale(&_btnStickerbook->Object(), {0.3f, 0.3f}, 0.6f, 5);
    }
    if (!_owner) co_return;
    // The letter is set before the object is switched on, since the guest comes as soon as that
    // happens. Without a sticker it is empty, and a featured letter comes.
    _owner->letter = won ? won->letter() : "";
    _owner->Object().SetActive(true);
    for (Guest* guest : holder->GetAllInChildren<Guest>()) {
        // Letter() is compared rather than the field, which may be empty for a featured letter. So
        // the same character isn't seen twice.
        if (guest != _owner.Get() && guest->Letter() == _owner->Letter()) guest->StepAside();
    }
}

// Leaves out buttons that the scene doesn't have, so the loops need no null checks. The order is
// also the one in which they arrive.
std::vector<Button*> RainbowWellDone::Buttons() const {
    std::vector<Button*> buttons;
    for (const Ref<Button>& button : {_btnReplay, _btnContinue, _btnStickerbook}) {
        if (button) buttons.push_back(button.Get());
    }
    return buttons;
}

// Going

void RainbowWellDone::Leave(const Event<>& answer) {
    m_buttonPressed = true;
    // Locked before the event is raised, so that a second tap can't answer again while the panel
    // shrinks.
    for (Button* button : Buttons()) button->isInteractable = false;
    answer.Raise();
    Hide();
}

void RainbowWellDone::LeadOnFrom(Hub::GameRoot& game) {
    Event_Replay.Add(&game, &Hub::GameRoot::Replay);
    Event_Continue.Add(&game, &Hub::GameRoot::Continue);
}

void RainbowWellDone::UE_Stickerbook() { LoadingScreen::ChangeTo("StickerbookActivity"); }

float RainbowWellDone::Hide() {
    Stop();
    // Forced, as the chosen sticker would otherwise stay.
    for (const Ref<RewardSticker>& slot : _stickerButtons) slot->Hide(true);
    Tween::Alpha(canvasGroup.Get(), 0, 0.25f).Ease(Ease::InOutSine).Delay(0.1f);
    // Done after 0.1 + 0.25 = 0.35 seconds, just within the default hideDuration of 0.4. Hidden
    // follows the end of this tween, not the time that is returned.
    Tween::Scale(holder.Get(), 0, 0.25f).Ease(Ease::InBack).Delay(0.1f).Then(this, &RainbowWellDone::Hidden);
    return hideDuration;
}

void RainbowWellDone::Stop() {
    StopRoutines();
    for (const Ref<Particles>& burst : {particlesLeft, particlesRight}) burst->Stop();
    for (const Ref<Image>& thing : {rainbowMask, cloudLeft, cloudRight, _presentImage})
        Tween::StopAllOn(thing->Object());
    for (Button* button : Buttons()) Tween::StopAllOn(button->Object());
    Tween::StopAllOn(*holder);
    Tween::StopAll(canvasGroup.Get());
}

void RainbowWellDone::Hidden() {
    // The reset comes before the event: after it, it would switch off a panel that a listener had
    // just shown again.
    ResetDefaults();
    Event_Complete.Raise();
}

}  // namespace Tc
