#pragma once
#include "engine/draw/sprite.h"
#include "engine/tween/tween.h"

// A picture that grows out of nothing and fades away, over and over: a bubble, a ring on the water.
class EBookPopAnimation : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Appear();
    void Vanish();

    Engine::Tween m_sequence;
    float m_targetScale = 1;
    float m_startDelay = 1;
    float m_duration = 1;
    Engine::Ref<Engine::Sprite> m_spriteRenderer;
};
