#pragma once
#include "engine/draw/drawable.h"
#include "engine/draw/text/text_layout.h"

namespace Engine {

// Letters in the world, around their object's place; in the UI it is a Label. Everything about them can be changed at
// any time.
//
// Code may also bend and colour single letters: what it changes in Letters() stays until the text is laid out anew.
class Text : public Drawable, public TextSettings {
public:
    void Describe(Fields& field) override;
    void Draw(Painter& painter) override;
    Box LocalBounds() const override;

    // In its object's own space.
    std::vector<TextLetter>& Letters();
    Box TextBounds() const;
    // Whether something has changed since its letters were laid out: then Letters() does it anew.
    bool IsChanged() const;

    // What it takes, in pixels, when no line is longer than `width`; 0: when no line is broken.
    Vec2 PreferredSize(float width = 0) const;

    Vec2 area;  // in pixels, around the object's place; zero: as large as the text needs

protected:
    virtual Box Area() const { return Box::Around({}, area); }  // in pixels
    virtual float PixelSize() const;                            // the length of a pixel in its object's space

private:
    void LayOut() const;

    mutable TextLayout _layout;
    mutable TextSettings _shown;
    mutable Box _shownArea;
    mutable int _version = -1;
};

}  // namespace Engine
