#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "hub/help_controller.h"

namespace Painting {

// A button of the painting menus that stays chosen. It says what it is for; while it is chosen the helping hand shows
// what to do next, the first time soon.
class PaintingMenuButton : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

    void Select();
    void Deselect();
    void StopHelp();
    void Toggle() { m_selected ? Deselect() : Select(); }
    bool IsSelected() const { return m_selected; }
    Engine::Image& icon() const { return *m_icon; }

    Engine::Event<bool, PaintingMenuButton&> EventSelected;  // tapped; whether it is chosen now

private:
    bool IsMenuEmpty() const { return _nobody && _nobody->IsActive(); }
    void PlayClick();
    void PlayVo();
    void PlayHelpVO();
    void PlayHelp();
    void ScaleBackground(float scale, Engine::Ease ease);

    Engine::Ref<Engine::Image> m_icon;
    Engine::Ref<Engine::SceneObject> m_backgroundColor;  // the part that shrinks when it is chosen
    Engine::AssetReference m_sfxClick, m_vo, m_helpVO;
    HelpController::AnimationStates m_helpAnimationState = HelpController::AnimationStates::default_click;
    float m_helpScale = 1;
    Engine::Ref<Engine::SceneObject> m_helpTarget;
    Engine::Ref<HelpController> m_helpController;
    Engine::Listening _help;
    Engine::Ref<Engine::SceneObject> _nobody;  // shown when there is nothing in the menu to choose
    Engine::AssetReference _voNobody;          // said then
    bool m_selected = false;
    bool m_visited = false;  // the hand has been there
};

}  // namespace Painting
