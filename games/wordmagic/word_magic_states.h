#pragma once
#include <string>
#include <vector>

#include "games/common/game_state.h"
#include "games/common/word_magic_sequence.h"
#include "games/wordmagic/favourite_thing_icon.h"
#include "games/wordmagic/letterling_draggable.h"
#include "games/wordmagic/letterling_target.h"

namespace WordMagic {

// Shows and says what is to be spelled, then sets up its letters, mixed, and a stand for each.
class WordMagicStateIntro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    void SetupDraggables(FavouriteThingAsset& thing, const std::vector<std::string>& letters);
    void SetupTargets(FavouriteThingAsset& thing, const std::vector<std::string>& letters);
    Engine::Template& PlatformsFor(const Duruzivovaz::Character::Character2D& character) const;
    Engine::Task<> ShowThing(Engine::AssetReference word);
    Engine::Task<> ShowLetters();

    Engine::Ref<Duruzivovaz::WordMagicCharacterController> m_characterControllerTargets,
        m_characterControllerDraggables;
    Engine::Ref<WordMagicFavouriteThingIcon> m_favouriteThingIcon;
    Engine::Ref<Engine::Template> m_singleTargetPrefab, m_blendTargetPrefab, m_teams2XTargetPrefab,
        m_teams3XTargetPrefab;
    std::vector<Engine::Ref<WordMagicLetterlingTarget>> m_targets;
};

// The child brings the letters to their stands, from left to right. When it hesitates, it is reminded of the word.
class WordMagicStateInteraction final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnDisabled() override;
    void RecallWord();  // shows and says what is to be spelled

protected:
    Engine::Task<> Play() override;

private:
    void HandleLWDragged(WordMagicLetterlingDraggable* letter, Engine::Vec2 screen);
    Engine::Task<> Advise(Engine::AssetReference line);
    void Found();
    void ShowWhatComesNext() const;

    Engine::Ref<Duruzivovaz::WordMagicCharacterController> m_characterControllerTarget, m_characterControllerDraggables;
    Engine::Ref<WordMagicFavouriteThingIcon> _icon;
    Engine::AssetReference m_voStartBeggining, m_voOppsNextLetter, _voWrongLetter;
    Engine::AssetReference m_sfxCorrect, m_sfxIncorrect;
    std::vector<Engine::Ref<WordMagicLetterlingTarget>> m_targetCharacters;
    std::vector<Engine::Ref<WordMagicLetterlingDraggable>> m_draggableCharacters;
    int _failures = 0;  // since the last letter that was found
    std::size_t m_found = 0;
    Engine::Task<> _advice;
};

// The letters join, sound out and become the thing.
class WordMagicStateWordMagic final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    void MoveLetters(float height, Engine::Ease ease) const;  // in the world

    Engine::Ref<Games::WordMagicSequence> _magic;
    Engine::Ref<WordMagicFavouriteThingIcon> m_favouriteThingIcon;
    float m_wordMagicPosition = -2.8f;
};

}  // namespace WordMagic
