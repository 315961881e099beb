#pragma once
#include <string>
#include <vector>

#include "games/stacking/stacking_activity.h"
#include "hub/characters/character_2d.h"
#include "hub/characters/word_magic_character_distribution.h"

namespace Stacking {

// One letter of the game's own row.
class StackingCharacter final : public Engine::Component {
public:
    void Init(Letter::Keys key, bool usesMagicE, bool isVowel, CharacterGameAsset& asset);

    void Show(float delay);
    void Hide();
    void PlayWordMagic() { character().PlayWordMagic(); }
    void ReturnToIdle() { character().PlayIdle(); }
    void PlaySound(float delay);  // its mouth moves with the sound of the letter
    void Highlight() { character().Speak(false); }
    void ForceHide();

    bool isMagicE() const;
    Duruzivovaz::Character::Character2D& character();

private:
    void Sound();

    std::string m_id;  // of its letter key
    bool m_usesMagicE = false, m_isVowel = false;
    Engine::Ref<CharacterGameAsset> m_characterAsset;
    Engine::Ref<Duruzivovaz::Character::Character2D> m_character;
    bool m_isShowing = false;
    Engine::Vec3 m_defaultScale;  // zero until it has been hidden
};

// A row of letters that belongs to this game alone, for scenes that want one beside the shared row of the word games.
class StackingCharacterController final : public Engine::Component {
public:
    void SetupCharacters(const std::vector<std::string>& letters);
    void RemoveCharacters();

    void Show();
    void Hide();
    void PlayWordMagic();
    void PlayIdle();
    void PlayMagicHighlight();
    float PlayLetters();  // gives the seconds that they need

    void Describe(Engine::Fields& field) override { FIELDS(field, m_stackingActivity); }
    void OnCreated() override;

private:
    void CreateCharacter(int place, int magicE);
    Engine::Task<> Distribute();

    Engine::Ref<StackingActivity> m_stackingActivity;
    std::vector<Engine::Ref<StackingCharacter>> m_characters;
    std::vector<std::string> m_characterLetters;
    Engine::Ref<Duruzivovaz::WordMagicCharacterDistribution> m_characterDistribution;
};

}  // namespace Stacking
