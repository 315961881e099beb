#pragma once
#include <string>
#include <vector>

#include "games/stickerbook/stickerbook_letterling_button.h"
#include "games/stickerbook/stickerbook_sticker_button.h"
#include "hub/letter.h"

namespace Stickerbook {

// What the open book shows. Only one page exists at a time.
class StickerbookPage : public Engine::Component {
public:
    virtual void Init(const std::string&) {}  // with the letter that it is about
    virtual void Show() {}
    virtual void Hide() {}

    Engine::Event<> Event_CharactersLoaded;
    Engine::Event<const std::string&, int> EventClick;  // a character, and how many things it loves

protected:
    bool m_hidden = true;
};

// All characters of a group, by their names.
class StickerbookPageDuruzivovaz : public StickerbookPage {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override { m_load.Release(); }
    void Hide() override;

    static std::vector<std::string> LettersOf(Letter::Types type);

private:
    void Fill(Engine::LoadHandle load);
    Engine::Task<> ShowNewest();
    void HandleStickerClick(const CharacterGameAsset& character);

    Letter::Types m_letterType = Letter::Types::Singles;
    Engine::Ref<Engine::SceneObject> m_contentTransform;
    Engine::Ref<Engine::Template> m_stickerPrefab;
    Engine::AssetReference m_sfxClickAssetReference, m_sfxNewAssetReference;
    std::vector<Engine::Color> _papers{Engine::Color::White};  // what the characters lie on, in turn
    std::vector<Engine::Ref<StickerbookLetterlingButton>> m_letterlingButtons;
    Engine::LoadHandle m_load;
};

// What introduces one character instead of the usual sentence.
struct CustomVO {
    void Describe(Engine::Fields& field);

    std::string key;
    Engine::AssetReference assetReference;
};

// One character with its big letter and the things that it loves.
class StickerbookPageStickers : public StickerbookPage {
public:
    void Describe(Engine::Fields& field) override;
    void Init(const std::string& key) override;
    void Show() override;
    void Hide() override;

private:
    void Fill(Engine::LoadHandle load);
    void Introduce();
    void SayLetter();

    Engine::AssetReference m_sfxNewAssetReference, m_sfxClickAssetReference;
    Engine::AssetReference m_voTheseDuruzivovazMakeTheSoundAssetReference, m_voMakesSoundAssetReference;
    std::vector<CustomVO> m_voCustomSoundAssetReference;
    Engine::Ref<StickerbookStickerButton> m_letterlingButton, m_bigLetterButton;
    std::vector<Engine::Ref<StickerbookStickerButton>> m_buttons;
    Engine::LoadHandle m_characterAssetLoadHandle;
    Engine::Ref<CharacterGameAsset> m_characterGameAsset;
};

}  // namespace Stickerbook
