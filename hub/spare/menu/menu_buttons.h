#pragma once
#include "engine/scene/component.h"

namespace Hub {

// Opens the sticker book from wherever it stands.
class StickerBookBtn : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override {
        field.Method("UE_OpenStickerBook", this, &StickerBookBtn::UE_OpenStickerBook);
    }
    void UE_OpenStickerBook();
};

// Leads back to the menu that the child came from; the pathway goes on.
class BackToMenuBtn : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override {
        field.Method("UE_BackToMenu", this, &BackToMenuBtn::UE_BackToMenu);
    }
    void UE_BackToMenu();
};

}  // namespace Hub
