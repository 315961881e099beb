#pragma once
#include "engine/draw/sprite.h"
#include "engine/ui/image.h"

// Shows a picture in colour or grey, with or without a line around it: found or not yet, chosen or not. Each picture
// has its own look, whatever others of the same kind show.

class OutlineImage : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { UpdateProperties(); }

    void SetDesaturated(bool isDesaturated);
    void SetOutline(bool hasOutline);
    void SetSprite(Engine::Picture* picture) { image()->picture = picture; }
    void EnableMasking() { m_maskingEnabled = true; }  // masks of our engine need no other look
    Engine::Image* image();

private:
    void UpdateProperties();

    bool m_desaturated = false;
    bool m_outline = false;
    float m_outlineThinkness = 6;  // pixels
    bool m_maskingEnabled = false;
    Engine::Ref<Engine::Image> m_image;
};

class OutlineSprite : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { UpdateProperties(); }

    void SetDesaturated(bool isDesaturated);
    void SetOutline(bool hasOutline);
    void SetSprite(Engine::Picture* picture) { spriteRenderer()->picture = picture; }
    Engine::Sprite* spriteRenderer();

private:
    void UpdateProperties();

    bool m_desaturated = false;
    bool m_outline = false;
    Engine::Ref<Engine::Sprite> m_spriteRenderer;
};
