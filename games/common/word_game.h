#pragma once
#include <string_view>
#include <vector>

#include "engine/scene/state_machine.h"
#include "hub/characters/asset_loader.h"

namespace Games {

// The root of a word game: plays up to three words of its activity, one after the other, and gathers the stickers that
// the child may choose from at the end. The states of the game are the children of its object; the state machine beside
// it enters "StateLaunch" first, "StateIntro" again for each further word, and "StateComplete" after the last.
class WordGame : public Duruzivovaz::AssetLoader {
public:
    void Describe(Engine::Fields& field) override;

    bool loadComplete() const { return m_loadComplete; }  // the present word and its letters are there
    const OfferedStickers& rewardFavThings() const { return m_rewardFavThings; }

    void SetupNextFavourite();  // ends the turn: its state is left at once

    void FavouriteThingsLoaded() override;
    void Ready() override;

protected:
    virtual void StartLevel();

    std::string_view firstStateOfTurn = "StateIntro";  // of each word but the first

private:
    void Reward_CheckUnlocked();

    OfferedStickers m_rewardFavThings = std::make_shared<std::vector<FavouriteThingAssetReference>>();
    bool m_loadComplete = false;
};

}  // namespace Games
