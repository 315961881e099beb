#pragma once
#include "engine/draw/pixels.h"
#include "engine/scene/component.h"
#include "engine/ui/rect.h"

namespace Painting {

// Takes a photo of a part of the screen as the main camera sees it: what lies over the scene, as menus do, isn't on it.
class PaintinCameraCapture : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_captureRect); }
    void Capture(const Engine::Callback<Engine::Pixels>& callback) const;

private:
    Engine::Ref<Engine::Rect> m_captureRect;
};

}  // namespace Painting
