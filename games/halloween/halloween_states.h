#pragma once
#include <vector>

#include "engine/draw/sprite.h"
#include "games/common/game_state.h"
#include "games/ebooks/letterling_word_magic.h"

// The game for Halloween is a state machine whose states follow one another: what is said at first, the hunt, the word
// that the found letters make, and the reward.
namespace HalloweenLW {

class HalloweenIntro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::AssetReference _intro, _music;
};

// The letters line up before the darkened night, sound out one after the other, and are the word.
class HalloweenSpellglow final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    void ShowLetters() const;
    void OnWordMagicComplete();

    Engine::Ref<EBooks::LetterlingWordMagic> _wordMagic;
    Engine::Ref<Engine::SceneObject> _wordMagicDisplay, _cameraTransform;
    Engine::Ref<Engine::SceneObject> _uiPanel;  // of the hunt
    std::vector<Engine::Ref<Engine::SceneObject>> _blocks;
    float _delay = 1, _hideBlockDelay = 0;
    Engine::Ref<Engine::Sprite> _modal;
    float _targetAlpha = 0.6f;
    Engine::Ref<Engine::SceneObject> _letterlingP;  // leaves, as it is in the word
};

// What happens here is up to the HalloweenWeb on its object.
class HalloweenReward final : public Engine::Component {};

}  // namespace HalloweenLW
