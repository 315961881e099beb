#pragma once
#include <vector>

#include "engine/ui/image.h"
#include "games/common/game_state.h"
#include "games/treasurehunt/treasure_hunt_manager.h"
#include "hub/help_controller.h"

namespace TreasureHunt {

// The child taps what lies on the beach. Whatever it taps answers and is gone.
class SearchState : public Games::GameState {
public:
    void OnDisabled() override { _taps.End(); }

protected:
    virtual void OnItemTap(ITreasureItem& item) = 0;
    void ListenToItems();
    TreasureHuntManager& Hunt() const { return Game<TreasureHuntManager>(); }
    Items AllItems() const;

private:
    Engine::Listening _taps;
};

// A search that begins under the cover that the last one has left, and says what to do.
class IntroducedSearch : public SearchState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    void Uncover();
    const Engine::AssetReference& Intro() const;  // for the kind of the character

    Engine::AssetReference _voTitle;
    std::vector<Engine::AssetReference> _voIntro;  // for a single letter, and for letters that speak together
    float _voDelay = 0, _fadeDuration = 0.5f, _outroDelay = 0;
    Engine::Ref<Engine::Image> _fade;
    Engine::AssetReference _sfxIncorrect;
};

// The first meeting with the character of the round: one thing of its own is all that there is to find.
class TreasureHuntIntroLW final : public IntroducedSearch {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;
    void OnItemTap(ITreasureItem& item) override;

private:
    Engine::Task<> Narrate();

    Engine::AssetReference _voPlayAgain;  // instead of the title, from the second round on
    Engine::Ref<HelpController> _helpController;
    Engine::Task<> _narration;
};

// One thing after the other shows itself and says its name, until all that belongs to the character have been found.
class TreasureHuntFind final : public IntroducedSearch {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;
    void OnItemTap(ITreasureItem& item) override;

private:
    void PopIn() const;
    void SetInteractive(bool isInteractive) const;
    ITreasureItem* NextItem();
    void Run(Engine::Task<> routine);
    Engine::Task<> Introduce();
    Engine::Task<> ShowItems(float delay);
    Engine::Task<> TakeIn(float seconds);
    Engine::Task<> TryAgain();
    Engine::Task<> SearchOn(float delay);

    bool isTitle = false;  // the first round begins with the title
    Engine::AssetReference _voTryAgain;
    float _letterShowDuration = 2, _letterCorrectExtraShowDuration = 0, _gameDelay = 0;
    bool _allInteractiveFromStart = false;  // else only what shows itself can be tapped

    Items _allItems;  // that are still there
    std::size_t _itemIndex = 0;
    std::size_t _correctCount = 0;
    bool _isInteractiveEnabled = false;  // something has shown itself
    Engine::Task<> _runGameRoutine;      // what is said and shown now; each tap takes its place
};

// All things can be tapped at once, in any order. The IdleHelp beside it shows one that is still to be found.
class TreasureHuntFindLW final : public SearchState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;
    void OnItemTap(ITreasureItem& item) override;

private:
    std::vector<Engine::Vec3> PlacesToFind() const;

    Engine::AssetReference _sfxIncorrect, _voTryAgain;
};

}  // namespace TreasureHunt
