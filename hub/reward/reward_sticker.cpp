/*
 * Takes a sticker from its arrival through its waiting to the tap and the flight. Setup has to
 * come first; then Show or Select goes through Begin, which has Arrive called after the delay, and
 * Arrive passes into Pulse. m_active decides whether a tap counts, m_selected whether Hide leaves
 * the sticker alone. The object's own scale changes through ScaleTo, while Focus and FlyTo move
 * the picture inside it.
 */
#include "hub/reward/reward_sticker.h"

#include "core/audio/audio_manager.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<RewardSticker> registered;

void RewardSticker::Describe(Fields& field) {
    FIELDS(field, m_image, m_inner, _present, m_sfxClick, m_sfxReveal, m_sfxTwinkle);
}

void RewardSticker::OnCreated() {
    // Focus and FlyTo move the picture away from here; Begin puts it back for the next show.
    m_innerPosition = m_inner->LocalPosition();
    Object().SetLocalScale(0);
}

void RewardSticker::Setup(const FavouriteThingAssetReference& reference) {
    m_favouriteThingReference = reference;
    m_image->SetSprite(favouriteThing()->Item.Get());
    m_image->SetOutline(true);
    Object().SetActive(true);
}

// Arriving and waiting

void RewardSticker::Show(float delay, float scale) {
    m_selected = false;
    m_active = true;
    Begin(delay, scale);
}

void RewardSticker::Select(float delay) {
    m_selected = true;
    m_active = false;
    Begin(delay, 1.5f);
}

void RewardSticker::Begin(float delay, float scale) {
    m_inner->SetLocalPosition(m_innerPosition);
    m_inner->SetLocalScale(1);
    Object().SetLocalScale(0);
    _scale = scale;
    AudioManager::Sound(m_sfxReveal, delay);
    CallLater(delay, &RewardSticker::Arrive);
}

void RewardSticker::Arrive() {
    ScaleTo(_scale, Ease::OutBack);
    _scaling.Then(this, &RewardSticker::Pulse);
    if (_present) {
        Tween::Position(&Object(), Object().Position(), 0.4f).From(_present->Position()).Ease(Ease::OutBack);
    }
}

// Swells from 1 to 1.1, or from 1.5 to 1.6 for a sticker won without a tap, and goes on until the
// next ScaleTo.
void RewardSticker::Pulse() {
    ScaleTo(_scale + 0.1f, Ease::InOutBack);
    _scaling.Legs(Tween::Endless);
}

void RewardSticker::ScaleTo(float scale, Ease ease) {
    // The endless pulse must stop first, or two tweens would pull at the same scale.
    _scaling.Stop();
    _scaling = Tween::Scale(&Object(), scale, 0.2f).Ease(ease);
}

// Being chosen

void RewardSticker::OnPointerClick(PointerEvent&) {
    // Reads and clears the flag in one step, so a second tap does nothing.
    if (!std::exchange(m_active, false)) return;
    // Set before the event, because the listener hides all slots and then calls Focus, and both
    // look at this flag.
    m_selected = true;
    AudioManager::Sound(m_sfxClick);
    EventClick.Raise(*this);
}

void RewardSticker::Focus() {
    if (!m_selected) return;
    ScaleTo(1.5f, Ease::OutBack);
    Tween::LocalPosition(m_inner.Get(), Vec3::Zero, 0.25f).Ease(Ease::InOutQuad);
    AudioManager::Sound(m_sfxTwinkle);
}

void RewardSticker::FlyTo(SceneObject& end) {
    Tween::Position(m_inner.Get(), end.Position(), FlightSeconds).Ease(Ease::InBack);
    Tween::Scale(m_inner.Get(), 0.2f, FlightSeconds).Ease(Ease::InQuad).Then(this, &RewardSticker::ForceHide);
}

void RewardSticker::Hide(bool force) {
    if (m_selected && !force) return;
    m_active = false;
    // Without this, a sticker hidden during its delay would still arrive afterwards.
    CancelCalls(&RewardSticker::Arrive);
    ScaleTo(0, Ease::InQuad);
}

void RewardSticker::ForceHide() { Object().SetActive(false); }
