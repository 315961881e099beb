#include "engine/ui/label.h"

#include "engine/ui/axis.h"
#include "engine/ui/layout.h"

namespace Engine {
namespace {

const Registered<Label> registered;

}  // namespace

void Label::Describe(Fields& field) {
    Text::Describe(field);
    FIELDS(field, takesTouches);
}

void Label::OnCreated() { Layout::RectOn(Object()); }

Box Label::Area() const {
    const Rect* rect = Layout::On(Object()).rect;
    return rect ? rect->Area() : Box::Around({}, {});
}

// A width is that of the longest line; the height follows from the width that there is then.
float Label::ContentLength(int axis) const {
    const float width = axis == 1 && wraps ? Area().Size().x : 0;
    Measured& measured = _measured[axis];
    if (measured.width != width || measured.of != static_cast<const TextSettings&>(*this)) {
        measured = {*this, width, PreferredSize(width)};
    }
    return Along(measured.size, axis);
}

}  // namespace Engine
