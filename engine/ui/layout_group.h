#pragma once
#include <vector>

#include "engine/ui/rect.h"

namespace Engine {

// Places the children of its rectangle. A child has the length that its own rectangle asks for; where it `grows` it
// gets a share of the room that is left. One that ignores the layout, or is switched off, takes no room.
// A child is moved when its place in the layout changes; in between it may be tweened.
class LayoutGroup : public Component {
public:
    static constexpr Hook Role = Hook::Lays;
    static constexpr int Order = Rect::Order - 2;

    void Describe(Fields& field) override;
    void OnCreated() override;  // gives its object a rectangle if it has none

    virtual float ContentLength(int axis) const = 0;  // that it needs for all children
    virtual void Arrange(const Rect& rect, int axis, bool isExact) = 0;

    Sides padding;
    Vec2 spacing;
    Vec2 align{0, 1};  // where the children are while there is room left: (0, 1) is "top-left"

protected:
    struct Member {
        Rect* rect;
        float length;  // that it asks for
    };
    // The children that take part, in their order.
    const std::vector<Member>& Members(int axis) const;
    Box Inside(const Rect& rect) const;  // the room that the padding leaves
    float Padding(int axis) const;
    static void Put(const Member& member, int axis, float start, float length, bool isExact);

private:
    mutable std::vector<Member> _members;
};

// Children side by side, from left to right or from top to bottom.
class Line : public LayoutGroup {
public:
    float ContentLength(int axis) const override;
    void Arrange(const Rect& rect, int axis, bool isExact) override;

protected:
    explicit Line(int direction) : _direction(direction) {}

private:
    int _direction;
};

class Row final : public Line {
public:
    Row() : Line(0) {}
};

class Column final : public Line {
public:
    Column() : Line(1) {}
};

// Children in cells of one size, row after row from the top left.
class Grid final : public LayoutGroup {
public:
    void Describe(Fields& field) override;
    float ContentLength(int axis) const override;
    void Arrange(const Rect& rect, int axis, bool isExact) override;

    Vec2 cell{100, 100};
    int columns = 0;  // 0: as many as there is room for

private:
    int Columns(const Rect& rect) const;
};

}  // namespace Engine
