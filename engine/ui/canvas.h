#pragma once
#include <string>
#include <vector>

#include "engine/draw/grouping.h"
#include "engine/ui/rect.h"

namespace Engine {

class Camera;

// The root of a piece of UI. It always fills the view of its camera, and what lies on it has places in the world among
// the sprites. A length of 1 is a pixel of its reference screen; on other screens it grows or shrinks as a whole, so
// that at least the reference area is visible.
//
// An overlay canvas is drawn after all cameras, above everything else. Another one is drawn among the sprites of its
// camera, as one thing with a layer and an order. A canvas on another canvas has its own order there, and no more.
class Canvas : public Grouping {
public:
    static constexpr int Order = Rect::Order - 1;

    void Describe(Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void Apply(Surroundings& below) const override;
    void ApplyDisabled(Surroundings& below) const override { below.isShown = false; }

    float ScaleFactor() const;  // screen pixels for a length of 1
    Camera* GetCamera() const;

    static const std::vector<Canvas*>& All();  // the enabled ones
    void Follow();                             // fills the present view of its camera

    Vec2 reference{1920, 1080};
    Ref<Camera> camera;  // null: the main one, of its own scene if that has any
    bool isOverlay = true;
    std::string layer;
    int order = 0;
    bool takesTouches = true;  // switched apart from drawing

private:
    const Canvas* Outer() const;  // the canvas that this one lies on
    Vec2 ScreenSize() const;
};

// Fades and blocks everything below it. The three are separate: what isn't interactable but takes touches swallows
// them; what doesn't take touches lets them through to what lies behind.
class CanvasGroup : public Grouping {
public:
    void Describe(Fields& field) override;
    void Apply(Surroundings& below) const override;
    std::optional<bool> AllowsTouches() const override;

    float alpha = 1;
    bool isInteractable = true;
    bool takesTouches = true;
    bool ignoresParents = false;
};

}  // namespace Engine
