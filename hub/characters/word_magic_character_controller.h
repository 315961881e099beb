#pragma once
#include <string>
#include <vector>

#include "hub/characters/asset_loader.h"
#include "hub/characters/character_2d.h"
#include "hub/characters/word_magic_character_distribution.h"

namespace Duruzivovaz {

// A row of letter characters that spells a word. They appear, sound out one after the other, and close up to be the
// word. A magic e has no turn of its own: it speaks when its vowel's turn comes, under a rainbow. Neither has the u
// after a q: it moves along with the q, which speaks for both.
class WordMagicCharacterController : public Engine::Component {
public:
    using Characters = std::vector<Engine::Ref<Character::Character2D>>;

    void Describe(Engine::Fields& field) override;

    // New characters for the letter keys that the loader has loaded; unseen until Show.
    void Setup(FavouriteThingAsset& favouriteThing, const std::vector<std::string>& letters);
    void Shuffle();
    void Distribute();  // at the end of the frame, with the usual space between them

    float Show();         // gives the seconds until the last one comes
    float PlayLetters();  // gives the seconds that they need
    void PlayWordMagic();
    void PlayMagicHighlight();
    void PlayIdle();
    void Hide();

    const Characters& characters() const { return m_characters; }
    int characterCount() const { return int(m_characters.size()); }
    float distributedWidth() { return Distribution().totalWidth(); }

private:
    WordMagicCharacterDistribution& Distribution();
    void RemoveCharacters();
    Engine::Task<> DistributeCharacters();
    void Fit();
    bool HasTurn(int place) const;
    Engine::Task<> SoundOut(float delay);
    void PlayLetter(int turn);
    Character::Character2D& MagicE() const { return *m_characters.at(std::size_t(m_magicEIndex)); }

    Engine::Ref<AssetLoader> m_characterAssetLoader;
    bool m_forceHideCharacters = true;
    Characters m_characters;
    Engine::Ref<WordMagicCharacterDistribution> m_characterDistribution;
    float m_defaultCharacterSpacing = 0.5f;
    float _share = 0;     // of the screen's width: a longer word is smaller. 0: any word is as large as the row
    float _fullSize = 1;  // of a short word
    bool m_usesMagic = false, m_showingRainbow = false;
    int m_magicEIndex = 0;
    int _silentUIndex = -1;
    Engine::Task<> _soundingOut;
};

}  // namespace Duruzivovaz
