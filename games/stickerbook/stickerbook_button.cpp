/*
 * Gives stickers their look and their movement, for derived buttons to build on. A derived button
 * hands its picture and sounds to Prepare and its progress to SetState; Show reads that state to
 * decide whether a star follows, so it must come after them. Show and Hide scale the picture and
 * the star, while touches scale the button's own object.
 */
#include "games/stickerbook/stickerbook_button.h"

#include "core/audio/audio_manager.h"

namespace Stickerbook {

using namespace Engine;

// What is still to be won is no more than a pale print on the page.
static constexpr Color Waiting{0.8f, 0.88f, 1, 0.5f};

void StickerbookButton::Describe(Fields& field) { FIELDS(field, m_outlineImage, m_newStar); }

void StickerbookButton::OnCreated() {
    // Starts at nothing, so that Show has something to grow from.
    m_outlineImage->Object().SetLocalScale(0);
    if (m_newStar) m_newStar->SetActive(false);
}

void StickerbookButton::Prepare(Picture* picture, const AssetReference& clickSfx, const AssetReference& newSfx) {
    m_outlineImage->SetSprite(picture);
    m_outlineImage->EnableMasking();
    m_clickSfxAssetReference = clickSfx;
    m_newSfxAssetReference = newSfx;
}

void StickerbookButton::SetState(bool isUnlocked, bool isNew) {
    m_isUnlocked = isUnlocked;
    m_isNew = isNew;
    m_outlineImage->SetDesaturated(!isUnlocked);
    m_outlineImage->image()->color = isUnlocked ? Color::White : Waiting;
}

void StickerbookButton::Show(float delay) {
    SceneObject& picture = m_outlineImage->Object();
    // A Hide still under way would pull the picture back to 0 against the new tween.
    Tween::StopAll(&picture);
    Tween::Scale(&picture, 1, 0.25f).Ease(Ease::OutBack).Delay(delay);
    if (!m_isNew || !m_newStar) return;
    m_newStar->SetLocalScale(0);
    // The star waits a second longer than its picture: with a delay of 0.2 it starts at 1.2, and
    // its sound with it.
    m_newStar->SetActive(true);
    Tween::StopAll(m_newStar.Get());
    Tween::Scale(m_newStar.Get(), 1, 0.25f)
        .Ease(Ease::OutBack)
        .Delay(delay + 1)
        .OnStart(Callback<>(this, &StickerbookButton::PlayNewSFX));
}

void StickerbookButton::Hide() {
    SceneObject& picture = m_outlineImage->Object();
    Tween::StopAll(&picture);
    Tween::Scale(&picture, 0, 0.25f).Ease(Ease::InBack);
    HideStar();
}

void StickerbookButton::HideStar() {
    if (!m_newStar) return;
    Tween::StopAll(m_newStar.Get());
    Tween::Scale(m_newStar.Get(), 0, 0.25f).Ease(Ease::InBack);
}

// Stars that come together sound as one, so that the welcome is understood.
void StickerbookButton::PlayNewSFX() {
    const auto audio = Tidewell::Audio::AudioManager::Instance();
    if (audio && !audio->GetChannel(m_newSfxAssetReference)) audio->PlaySFX(m_newSfxAssetReference);
}

void StickerbookButton::OnPointerDown(PointerEvent&) {
    if (AnswersTouch()) ScaleTo(m_selectedScale, 0.15f, Ease::OutQuad);
}

// Also when a touch has made it stop answering: it never stays small.
void StickerbookButton::OnPointerUp(PointerEvent&) {
    // A quick tap can end before the shrinking has changed the scale, so a live tween counts as
    // well. With neither, there is nothing to undo and no bounce.
    if (_press.IsAlive() || Object().LocalScale().x != m_defaultScale) ScaleTo(m_defaultScale, 1, Ease::OutElastic);
}

void StickerbookButton::ScaleTo(float scale, float seconds, Ease ease) {
    _press.Stop();
    _press = Tween::Scale(&Object(), scale, seconds).Ease(ease);
}

}  // namespace Stickerbook
