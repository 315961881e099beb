#pragma once
#include "engine/scene/template.h"
#include "games/painting/menus/painting_menu_draggable_button.h"
#include "games/painting/menus/painting_sub_menu.h"

namespace Painting {

// A panel whose buttons are pulled onto the picture.
class PaintingSubMenuItems : public PaintingSubMenu {
public:
    void Describe(Engine::Fields& field) override;

protected:
    template <class Button>
    Button* Create() {
        return Engine::SceneObject::Create(*m_buttonPrefab, m_contentContainer.Get()).template Get<Button>();
    }
    PaintingMenuDraggableButton::Way Way();

    Engine::Ref<PaintingActivity> m_paintingActivity;
    Engine::Ref<Engine::SceneObject> m_draggingZone;
    Engine::Ref<Engine::Rect> m_draggingDropZone;
    Engine::Ref<Engine::Template> m_buttonPrefab;
};

// The letter characters that the child has met.
class PaintingSubMenuDuruzivovaz final : public PaintingSubMenuItems {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override { CreateDuruzivovaz(); }
    void CreateDuruzivovaz();
    void CreateLetterling(const std::string& letter);

private:
    Engine::Ref<Engine::SceneObject> _nobody;  // shown while the child has met none
};

// The stickers that the child has won, and some for everybody.
class PaintingSubMenuStickers final : public PaintingSubMenuItems {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { ClearChildren(); }
    void OnFirstFrame() override;

    void ClearChildren();
    void CreateStickers();
    void CreateDefaultStickers();
    void CreateSticker(const std::string& reference);
    void CreateSticker(Engine::Picture& sprite);

private:
    std::vector<Engine::Ref<Engine::Picture>> m_defaultStickers;
};

}  // namespace Painting
