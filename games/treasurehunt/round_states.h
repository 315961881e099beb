#pragma once
#include <vector>

#include "engine/ui/image.h"
#include "games/common/game_state.h"
#include "games/treasurehunt/treasure_hunt_manager.h"

namespace TreasureHunt {

// Whether a child could take a thing for one of the character's: what it may call it begins with the same letter or,
// with letters that speak together, has them in it.
bool CouldBelongTo(const CharacterGameAsset& character, const FavouriteThingAsset& thing);

// Loads the character of the round and some others, and hides what belongs to them.
class TreasureHuntSetup final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    void CharacterLoaded(CharacterGameAsset* character, Engine::LoadHandle load);
    void DistractorsLoaded(const std::vector<CharacterGameAsset*>& characters, Engine::LoadHandle load);
    void AskForCharacters();
    Items InstantiateItems();
    Items InstantiateDistractors();
    ITreasureItem* CreateItem(int place) const;  // null when there is no such place
    void ShowThingOf(CharacterGameAsset& distractor, ITreasureItem& item, int depth) const;

    TreasureItemType _treasureItemType = TreasureItemType::FaveItem;
    int _itemCountCharacter = 3, _itemCountDistractors = 3;
    std::vector<Engine::Ref<TreasurePosition>> _positions;
    Engine::Ref<CharacterGameAsset> _characterAsset;
    std::vector<Engine::Ref<CharacterGameAsset>> _distractorCharacterAssets;
    bool _awaitsDistractors = false;
};

// Praise and a star, then the beach is covered until the next search.
class TreasureHuntOutro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnDisabled() override { _star->Object().SetActive(false); }

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<Engine::Image> _star, _fade;
    float _scale = 1, _duration = 0.5f, _showDuration = 1.5f, _fadeDuration = 0.5f;
    Engine::AssetReference _sfxCorrect, _voWellDone;
    float _sfxDelay = 0, _voDelay = 0;
    bool _isLastState = false;  // of the round
};

// A feast for scenes that say themselves what follows it.
class TreasureHuntCompleted final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    void StickerFound(const std::vector<FavouriteThingAssetReference>& stickers) {
        _reward->Show(std::make_shared<std::vector<FavouriteThingAssetReference>>(stickers));
    }
    void StickerNotFound() { _reward->Show(); }
    void Replay() { _eventReplay.Raise(); }
    void Continue() { _eventContinue.Raise(); }

    Engine::Ref<Tc::RainbowWellDone> _reward;
    Engine::Event<> _eventReplay, _eventContinue;
};

// Something is told before the search goes on. The scene says when that is over.
class TreasureHuntIntro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnVoNarrationComplete() { GoOn(); }

protected:
    Engine::Task<> Play() override { co_return; }
};

}  // namespace TreasureHunt

// A line is told before the search goes on.
class TreasureHuntGameIntro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::AssetReference _vo;
    float _voDelay = 0;
};
