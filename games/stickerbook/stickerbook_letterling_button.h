#pragma once
#include "games/stickerbook/stickerbook_button.h"
#include "hub/characters/character_game_asset.h"

namespace Stickerbook {

// A letter character among the others of its group. A tap leads to its own page, also while it is grey.
class StickerbookLetterlingButton : public StickerbookButton {
public:
    void Describe(Engine::Fields& field) override;
    void Init(CharacterGameAsset& character, const Engine::AssetReference& clickSfx,
              const Engine::AssetReference& newSfx);
    void OnPointerClick(Engine::PointerEvent& event) override;

    void LieOn(Engine::Color paper) { _paper->color = paper; }
    void Enable() { m_isEnabled = true; }
    void Disable() { m_isEnabled = false; }
    Engine::Event<const CharacterGameAsset&> EventClick;

private:
    bool AnswersTouch() const override { return m_isEnabled; }
    void CheckUnlocked();

    Engine::Ref<Engine::Image> _paper;
    Engine::Ref<CharacterGameAsset> m_characterGameAsset;
    bool m_isEnabled = true;
};

}  // namespace Stickerbook
