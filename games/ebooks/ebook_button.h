#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace EBooks {

// A button of a book. It grows in when it may be used and shrinks away when not; the most important one pulses after a
// while.
class EBookButton : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

    void Show(bool force);
    void Hide(bool force);
    void SetState(bool show, bool force) { show ? Show(force) : Hide(force); }
    void ToggleShow() { SetState(!m_isShowing, false); }
    void Disable();  // stays hidden until it is enabled and shown again
    void Enable() { m_disabled = false; }

    Engine::Event<> OnClickEvent;

private:
    void EnableCTA();
    Engine::Tween ScaleTo(float scale, float seconds);

    bool m_primaryButton = false;
    bool m_hideOnAwake = false;
    bool m_oneClick = false;
    float m_ctaDelay = 5;
    float m_revealDelay = 0;
    Engine::AssetReference m_sfxReference;
    Engine::AssetReference m_voReference;
    bool m_isShowing = true;
    bool m_active = true;
    bool m_disabled = false;
};

// Switches the voices of the characters on and off, and shows which it is.
class EBookNarrationButton final : public EBookButton {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override { SetIconState(); }
    void OnPointerClick(Engine::PointerEvent& event) override;

    void SetIconState();

private:
    Engine::Ref<Engine::SceneObject> m_iconOn, m_iconOff;
};

}  // namespace EBooks
