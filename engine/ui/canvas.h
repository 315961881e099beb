#pragma once
#include <string>

#include "engine/scene/component.h"

namespace Engine {

class Camera;

// The root of a piece of UI. It always fills the view of its camera, and what lies on it has places in the world among
// the sprites. A length of 1 is a pixel of its reference screen; on other screens it grows or shrinks as a whole, so
// that at least the reference area is visible.
//
// An overlay canvas is drawn after all cameras, above everything else. Another one is drawn among the sprites of its
// camera, as one thing with a layer and an order.
class Canvas : public Component {
public:
    static constexpr Hook Role = Hook::Groups | Hook::Lays;

    void Describe(Fields& field) override;

    float ScaleFactor() const;  // screen pixels for a length of 1
    Camera* GetCamera() const;

    Vec2 reference{1920, 1080};
    Ref<Camera> camera;  // null: the main one
    bool isOverlay = true;
    std::string layer;
    int order = 0;
    bool takesTouches = true;  // switched apart from drawing
};

// Fades and blocks everything below it. The three are separate: what isn't interactable but takes touches swallows
// them; what doesn't take touches lets them through to what lies behind.
class CanvasGroup : public Component {
public:
    static constexpr Hook Role = Hook::Groups;

    void Describe(Fields& field) override;

    float alpha = 1;
    bool isInteractable = true;
    bool takesTouches = true;
    bool ignoresParents = false;
};

}  // namespace Engine
