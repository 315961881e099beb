#pragma once
#include "engine/draw/sprite.h"

// Pictures that fit themselves to something when they are created.

// To the view of the main camera: it covers all of it and keeps its shape, or is stretched to it.
class ResizeSpriteToCamera : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;  // a camera that comes with it is known by then

private:
    float m_xScale = 1, m_yScale = 1;  // parts of the view
    bool m_keepAspect = true;
    float m_lastWidth = 0;  // of the screen, in pixels, when it was fitted
};

// To the width of that view; its height stays.
class ResizeSpriteWidthToCamera : public Engine::Component {
public:
    void OnFirstFrame() override;

private:
    float m_lastWidth = 0;
};

// A sliced or tiled picture, to the size of the one on the parent.
class ResizeSpriteToParentSprite : public Engine::Component {
public:
    void OnCreated() override;

private:
    Engine::Ref<Engine::Sprite> parentRenderer, spriteRenderer;
    Engine::Vec2 size{1, 1};
};
