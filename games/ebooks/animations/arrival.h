#pragma once
#include "engine/data/loading.h"
#include "engine/draw/sprite.h"
#include "engine/tween/tween.h"
#include "games/ebooks/animations/ebook_interactive_go.h"
#include "games/ebooks/time_code_trigger.h"

namespace EBooks {

// Something that comes onto its page, once in each visit: after a while, or when its word is read. It can be touched
// when it has arrived, not before. Where the text has put it is where it ends.
class Arrival : public TimeCodeTrigger {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void Select(bool playVO) override;
    void Deselect() override {}

protected:
    virtual void Hide() = 0;
    virtual void Arrive() = 0;
    void Grow(Engine::Ease ease);
    void HasArrived();

    Engine::Ref<Engine::SceneObject> m_target;  // its own object, unless the text names another one
    Engine::Vec3 m_defaultScale, m_defaultPosition;
    float m_targetMoveTime = 0.4f;

private:
    void Reset();
    void Animate();
    void SetTouchable(bool isTouchable);
    void EnableColliders() { SetTouchable(true); }

    float m_delay = 1.25f;
    bool m_triggered = false;  // waits for its word
    float m_targetScaleTime = 0.4f;
    Engine::AssetReference m_sfxReference;
    Engine::Ref<EBookInteractiveGO> m_interactiveGO;
    bool m_played = false;
};

// Falls from above.
class EBookFallInAnimation final : public Arrival {
private:
    void Hide() override {}
    void Arrive() override;
};

// Pops up with a small hop, and its shadow with it.
class EBookPopInAnimation final : public Arrival {
public:
    EBookPopInAnimation() { m_targetMoveTime = 0.15f; }
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override;

private:
    void Hide() override;
    void Arrive() override;

    Engine::Ref<Engine::Sprite> m_shadow;
    float m_defaultShadowAlpha = 0.25f;
    Engine::Vec3 m_defaultShadowScale;
};

}  // namespace EBooks
