#pragma once
#include "engine/data/loading.h"
#include "engine/draw/sprite.h"

namespace Tracing {

// A target on the way of the finger: shown when its turn comes near, pulsing while it is next, popped when it is
// passed.
class TraceDot : public Engine::Component {
public:
    enum class eState { None, Active, Revealed, Hidden, Completed };

    void SetTraceDot(Engine::Vec3 position, bool isStartPoint);  // unseen as yet
    void OnReveal();
    void OnActivate();
    void OnHide();
    void OnComplete();

    eState State() const { return state; }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { Object().SetLocalScale(0); }

private:
    static constexpr float TRACE_DOT_STANDARD_SCALAR = 0.375f, TRACE_DOT_START_POINT_SCALAR = 0.375f;
    static constexpr float TRACE_DOT_INDICATOR_SCALAR_INCREASE = 0.1f;
    static constexpr float TRACE_DOT_COMPLETED_SCALAR_UPPER = 0.6f, TRACE_DOT_COMPLETED_SCALAR_LOWER = 0;

    void Become(eState next, Engine::Color color, float scale, float nearer);

    Engine::Ref<Engine::Picture> dotSprite;
    Engine::Color dotColorInactive, dotColorActive, dotColorComplete;
    Engine::Ref<Engine::Sprite> spriteRenderer;
    Engine::AssetReference completeSFX;
    float initialScale = 0;
    Engine::Vec3 initialPos;
    eState state = eState::None;
};

}  // namespace Tracing
