#pragma once
#include "engine/scene/component.h"

namespace EBooks {

// Covers the book and opens it again through a growing round hole. Until it is open no finger reaches the page.
class EBookTransition : public Engine::Component {
public:
    using TransitionCallback = Engine::Callback<>;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { CalculateBounds(); }
    void OnPointerUp(Engine::PointerEvent&) override {}  // listens, so that the overlay's collider keeps all touches

    void ForceShow();
    void Show(TransitionCallback callback);  // covers, then calls
    void Hide(float delay);
    void CalculateBounds();
    bool IsInUse() const { return m_useTransition; }

private:
    void SetShown(bool isShown);
    void Uncovered() { SetShown(false); }

    bool m_useTransition = true;
    float m_animationTime = 0.75f;
    Engine::Ref<Engine::SceneObject> m_mask;     // a hole of radius 2
    Engine::Ref<Engine::SceneObject> m_overlay;  // seen outside the hole
    bool m_showing = false;
    float m_maskScale = 1;  // at which the hole is larger than the screen
};

}  // namespace EBooks
