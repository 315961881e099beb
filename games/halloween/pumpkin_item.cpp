/*
 * Runs one showing of a pumpkin: Show picks a picture, lets it grow and books Hide, and a tap
 * takes over from there. An untouched or wrongly tapped one ends in Hidden, one tapped on its
 * letter in Found. _isActive decides whether a tap counts, and the tweens on _holder call the next
 * step when they are over.
 */
#include "games/halloween/pumpkin_item.h"

#include <optional>

#include "core/audio/audio_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"
#include "engine/math/random.h"
#include "engine/tween/tween.h"

namespace HalloweenLW {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<PumpkinItem> registered;

// Its place in the word that is hunted for; none, with a line in the log, for a letter that isn't in it.
static std::optional<std::size_t> PlaceInWord(const std::string& letter) {
    constexpr std::string_view _pumpkin = "pumpkin";
    // The first match counts, so "p" gives 0 and not 3, while "k" gives 4. The place is used
    // unchecked as an index into _letters and _letterVOs.
    const std::size_t place = _pumpkin.find(letter);
    if (place != _pumpkin.npos) return place;
    Log::Info("[PumpkinItem] Count not find letter. Letter={0}", letter);
    return {};
}

void PumpkinItem::Describe(Fields& field) {
    FIELDS(field, _chanceCorrectLetter, _display, _holder, _letters, _lettersIncorrect, _letterVOs, _particleSystem,
           _showSFX, _tapSFX, _tapIncorrectSFX);
}

void PumpkinItem::OnCreated() { _startingScale = _holder->LocalScale(); }

// Peeping out

void PumpkinItem::Show(const std::string& letter, float seconds) {
    _isActive = true;
    _letter = letter;
    _display->SetActive(true);
    AudioManager::Sound(_showSFX);
    // An empty letter must not pass as correct: PlaceInWord would find it at 0 and show the first
    // picture.
    _isCorrect = !letter.empty() && Random::Shared().Value() <= _chanceCorrectLetter;
    if (_isCorrect) ShowMatchingItem(letter);
    else ShowIncorrectItem();

    Tween::StopAll(_holder.Get());
    _holder->SetLocalScale(0);
    Tween::Scale(_holder.Get(), _startingScale, 0.5f).Delay(0.1f).Ease(Ease::OutBack);
    // Growing takes 0.1 + 0.5 seconds, so with seconds = 2 it stands at full size from 0.6 until
    // Hide starts at 2.5.
    CallLater(seconds + 0.5f, &PumpkinItem::Hide);
}

void PumpkinItem::ShowMatchingItem(const std::string& letter) const {
    if (const auto place = PlaceInWord(letter)) ShowAlone(_letters[*place].Get());
    else ShowIncorrectItem();
}

void PumpkinItem::ShowIncorrectItem() const {
    ShowAlone(_lettersIncorrect.empty() ? nullptr : ListExtensions::RandomItem(_lettersIncorrect).Get());
}

void PumpkinItem::ShowAlone(const SceneObject* picture) const {
    for (const Pictures* pictures : {&_letters, &_lettersIncorrect}) {
        for (const auto& other : *pictures) other->SetActive(other.Get() == picture);
    }
}

void PumpkinItem::PlayLetterVO() const {
    const auto place = PlaceInWord(_letter);
    if (place) AudioManager::Say(_letterVOs[*place]);
}

// Going down. A tap that comes in time still counts, and then nothing of this happens.

void PumpkinItem::Hide() { Tween::Scale(_holder.Get(), 0, 0.2f).Ease(Ease::InQuad).Then(this, &PumpkinItem::Hidden); }

void PumpkinItem::Hidden() {
    _isActive = false;
    Reset();
    Event_Hidden.Raise(*this, _letter);
}

// Tapped

void PumpkinItem::OnPointerClick(PointerEvent&) {
    if (!std::exchange(_isActive, false)) return;
    // Hide may still be booked, or its shrinking may be under way. Both have to end here, or
    // Hidden would raise a second event.
    CancelCalls(&PumpkinItem::Hide);
    Tween::StopAll(_holder.Get());
    if (_isCorrect) {
        PlayLetterVO();
        AudioManager::Sound(_tapSFX);
        if (_particleSystem) _particleSystem->Play();
        Vanish(1.2f, 0.4f, &PumpkinItem::Found);
    } else {
        AudioManager::Sound(_tapIncorrectSFX);
        Vanish(0, 0.2f, &PumpkinItem::WrongTapOver);
    }
}

void PumpkinItem::Vanish(float scale, float seconds, void (PumpkinItem::*then)()) {
    Tween::Scale(_holder.Get(), {scale, scale, 1}, seconds).Ease(Ease::OutQuad);
    Tween::AlphaOfAll(_holder.Get(), 0, seconds).Ease(Ease::OutQuad).Then(this, then);
}

void PumpkinItem::Reappear() const {
    for (Drawable* part : _holder->GetAllInChildren<Drawable>(true)) part->color.a = 1;
}

void PumpkinItem::WrongTapOver() {
    // Vanish has already brought the scale to 0, so the full opacity isn't seen. Hide then ends
    // the showing through Hidden.
    Reappear();
    Hide();
}

void PumpkinItem::Found() {
    Reappear();
    if (_particleSystem) _particleSystem->Stop();
    Reset();
    // Raised last, so that a listener may call Show at once without Reset switching the pumpkin
    // off again.
    Event_Selected.Raise(*this, _letter);
}

}  // namespace HalloweenLW
