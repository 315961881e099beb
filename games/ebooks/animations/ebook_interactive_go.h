#pragma once
#include "engine/data/loading.h"
#include "engine/figure/animator.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace EBooks {

// The thing on a page that answers a tap. It shows what it can do every now and then, until the child has found out.
// What it does is the state "touched" of the animators on it and below it; without any it swells for a moment.
class EBookInteractiveGO : public Engine::Component {
public:
    static constexpr float MIN_CTA_DELAY = 6, MAX_CTA_DELAY = 10;  // seconds

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnPointerDown(Engine::PointerEvent&) override {}  // it is for this one, not for what it sits on
    void OnPointerClick(Engine::PointerEvent& event) override;

    void Play();

private:
    void Invite();

    Engine::AssetReference m_sfxReference;
    float m_scale = 1.05f;
    bool m_ctaEabled = true;
    std::vector<Engine::Ref<Engine::Animator>> m_animations;
    Engine::Tween _swelling;
};

}  // namespace EBooks
