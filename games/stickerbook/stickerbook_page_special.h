#pragma once
#include "games/stickerbook/stickerbook_page.h"

// The page for Halloween: a child who has found all letters in the night of the pumpkins has its sticker there.
class StickerbookPageSpecial final : public Stickerbook::StickerbookPage {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void Init(const std::string& key) override;

private:
    Engine::Ref<Engine::SceneObject> _halloween21, _halloween21Unlocked;
};
