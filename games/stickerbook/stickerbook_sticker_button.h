#pragma once
#include "core/player/player_records.h"
#include "games/stickerbook/stickerbook_button.h"
#include "hub/characters/character_game_asset.h"

namespace Stickerbook {

// A sticker on a character's page: a thing that it loves, its big letter, or the character itself. It says its word
// once it is won; the character always speaks.
class StickerbookStickerButton : public StickerbookButton {
public:
    void Init(CharacterGameAsset& character, const Engine::AssetReference& clickSfx,
              const Engine::AssetReference& newSfx);
    void Init(CharacterGameAsset& character, FavouriteThingAsset& favouriteThing,
              const Engine::AssetReference& clickSfx, const Engine::AssetReference& newSfx);
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    bool AnswersTouch() const override { return m_isUnlocked; }
    Player::PlayerStickerData* Record() const;  // null while the child has never won it
    void PlayVO();

    Engine::Ref<CharacterGameAsset> m_characterAsset;
    Engine::Ref<FavouriteThingAsset> m_favouriteAsset;  // none for the character itself
    Engine::AssetReference m_voAssetReference;
};

}  // namespace Stickerbook
