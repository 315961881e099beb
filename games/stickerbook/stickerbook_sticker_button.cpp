/*
 * Sets up a sticker for a character or for one of its things, and answers a click with a sound and
 * then its word. What is unlocked or new comes from the player's records at Init. The first click
 * on a new sticker takes its star away and saves that it was seen.
 */
#include "games/stickerbook/stickerbook_sticker_button.h"

#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"

namespace Stickerbook {

using namespace Engine;
using Player::PlayerManager;
using Tidewell::Audio::AudioManager;

static const Registered<StickerbookStickerButton> registered;

void StickerbookStickerButton::Init(CharacterGameAsset& character, const AssetReference& clickSfx,
                                    const AssetReference& newSfx) {
    m_characterAsset = &character;
    m_voAssetReference = character.Sound;
    Prepare(character.Portrait(), clickSfx, newSfx);
    // The character itself is always unlocked and never new, so it needs no record.
    SetState(true, false);
}

void StickerbookStickerButton::Init(CharacterGameAsset& character, FavouriteThingAsset& favouriteThing,
                                    const AssetReference& clickSfx, const AssetReference& newSfx) {
    m_characterAsset = &character;
    m_favouriteAsset = &favouriteThing;
    m_voAssetReference = favouriteThing.Sound;
    Prepare(favouriteThing.Item.Get(), clickSfx, newSfx);
    const auto player = PlayerManager::Instance();
    const bool isUnlocked = player && player->IsStickerUnlocked(character.Name, favouriteThing.Name);
    // Record reads both assets, so they have to be set above. A sticker that is still locked never
    // counts as new, whatever its record says.
    const auto* record = Record();
    SetState(isUnlocked, isUnlocked && record && record->IsNewInStickerBook());
}

// Gives null without a player, without data for the letter, or when the sticker stands for the
// character itself.
Player::PlayerStickerData* StickerbookStickerButton::Record() const {
    auto player = PlayerManager::Instance();
    auto* letter = player ? player->GetLetterData(m_characterAsset->Name) : nullptr;
    return letter && m_favouriteAsset ? letter->GetSticker(m_favouriteAsset->Name) : nullptr;
}

void StickerbookStickerButton::OnPointerClick(PointerEvent&) {
    if (!m_isUnlocked) return;
    if (auto audio = AudioManager::Instance()) {
        audio->PlaySFX(m_clickSfxAssetReference, 0, Callback<>(this, &StickerbookStickerButton::PlayVO));
    }
    // Only the first click on a new sticker gets past this line, so later ones don't save again.
    if (!std::exchange(m_isNew, false)) return;
    HideStar();
    if (auto* record = Record()) {
        record->ViewedInStickerBook();
        PlayerManager::Instance()->Save();
    }
}

void StickerbookStickerButton::PlayVO() { AudioManager::Answer(m_voAssetReference); }

}  // namespace Stickerbook
