/*
 * Ties a sticker to a letter character: Init sets its picture and reads from the player's data
 * whether it is won and new, and a tap reports the character, sounds, and marks a new sticker as
 * viewed.
 */
#include "games/stickerbook/stickerbook_letterling_button.h"

#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"

namespace Stickerbook {

using namespace Engine;
using Player::PlayerManager;

static const Registered<StickerbookLetterlingButton> registered;

void StickerbookLetterlingButton::Describe(Fields& field) {
    StickerbookButton::Describe(field);
    FIELDS(field, _paper);
}

void StickerbookLetterlingButton::Init(CharacterGameAsset& character, const AssetReference& clickSfx,
                                       const AssetReference& newSfx) {
    m_characterGameAsset = &character;
    Object().Rename("StickerButton - " + character.Name);
    Prepare(character.Portrait(), clickSfx, newSfx);
    // A single letter is narrow: it may be larger than its place.
    if (character.Character2D && character.Name.size() == 1) {
        m_outlineImage->Get<Rect>()->SetMargin({-25, -25, -25, -25});
    }
    CheckUnlocked();
}

void StickerbookLetterlingButton::CheckUnlocked() {
    auto player = PlayerManager::Instance();
    const auto* letter = player ? player->GetLetterData(m_characterGameAsset->Name) : nullptr;
    // Without a player, or without data for this letter, the sticker is grey and has no star.
    SetState(letter && letter->IsUnlocked(), letter && letter->IsUnlocked() && letter->IsNewInStickerBook());
}

void StickerbookLetterlingButton::OnPointerClick(PointerEvent&) {
    if (!m_isEnabled) return;
    EventClick.Raise(*m_characterGameAsset);
    Tidewell::Audio::AudioManager::Sound(m_clickSfxAssetReference);
    if (!m_isNew) return;
    // Neither the player nor the letter's data is tested here: m_isNew is true when CheckUnlocked
    // has found both. Save comes last, so that it includes the mark.
    auto player = PlayerManager::Instance();
    player->GetLetterData(m_characterGameAsset->Name)->HasViewedInStickerBook();
    player->Save();
}

}  // namespace Stickerbook
