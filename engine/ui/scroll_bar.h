#pragma once
#include "engine/scene/component.h"
#include "engine/ui/rect.h"

namespace Engine {

class ScrollView;

// Shows how far a view is scrolled, and scrolls it. The handle lies on the bar's own rectangle.
class ScrollBar : public Component {
public:
    static constexpr int Order = 1;  // after the view has moved

    void Describe(Fields& field) override;
    void OnPointerDown(PointerEvent& event) override { ScrollTo(event); }
    void OnDrag(PointerEvent& event) override { ScrollTo(event); }
    void OnLateUpdate() override;

    Ref<ScrollView> view;
    Ref<Rect> handle;
    bool isVertical = true;
    float handleSize = -1;  // its part of the bar; below 0: the part of the content that can be seen

private:
    void ScrollTo(const PointerEvent& event);
    float HandlePart() const;
};

}  // namespace Engine
