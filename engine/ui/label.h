#pragma once
#include "engine/draw/text/text.h"
#include "engine/ui/rect.h"

namespace Engine {

// A text of the UI, in its rectangle. It is touched where its letters are.
class Label final : public Text {
public:
    static constexpr Hook Role = Hook::Draws | Hook::Lays;
    static constexpr int Order = Rect::Order - 2;

    void Describe(Fields& field) override;
    void OnCreated() override;  // gives its object a rectangle if it has none
    bool TakesTouches() const override { return takesTouches; }
    float ContentLength(int axis) const override;

    bool takesTouches = true;

protected:
    Box Area() const override;
    float PixelSize() const override { return 1; }

private:
    // What was measured last: layouts ask in every frame.
    struct Measured {
        TextSettings of;
        float width = -1;
        Vec2 size;
    };
    mutable Measured _measured[2];  // without and with a given width
};

}  // namespace Engine
