/*
 * Measures and places the children of a rectangle in a line or a grid. Both start from Members,
 * which collects the children that take part with the length each asks for along one axis.
 * ContentLength adds these up for a rectangle that fits its content, while Arrange shares out the
 * room that the rectangle has and hands each child its start and length through Put. Widths must
 * be arranged before heights are asked for.
 */
#include "engine/ui/layout_group.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/anchor.h"
#include "engine/ui/axis.h"
#include "engine/ui/layout.h"
#include "engine/ui/rect.h"

namespace Engine {
namespace {

const Registered<Row, Column, Grid> registered;

}  // namespace

void LayoutGroup::Describe(Fields& field) {
    FIELDS(field, spacing, padding);
    std::string place;
    field("align", place);
    if (place.empty()) return;
    // Only the lower corner of the named place counts, so a stretched one aligns to its start.
    if (const auto anchor = Anchor::Named(place)) align = anchor->min;
    else field.Mistake("there is no place \"" + place + "\"");
}

void LayoutGroup::OnCreated() { Layout::RectOn(Object()); }

// Refills one shared list, so the result holds only until the next call on the same group.
const std::vector<LayoutGroup::Member>& LayoutGroup::Members(int axis) const {
    _members.clear();
    for (const SceneObject* child : Object().Children()) {
        if (!child->IsActive()) continue;
        const Layout::Parts parts = Layout::On(*child);
        if (!parts.rect || parts.rect->ignoresLayout) continue;
        const Rect& rect = *parts.rect;
        float length = 0;
        if (rect.FitsContent(axis)) length = parts.ContentLength(axis);
        else if (Along(rect.grows, axis) == 0) length = Along(rect.CurrentSize(), axis);
        _members.push_back({parts.rect, std::max(length, Along(rect.minimum, axis))});
    }
    return _members;
}

float LayoutGroup::Padding(int axis) const {
    return axis == 0 ? padding.left + padding.right : padding.bottom + padding.top;
}

Box LayoutGroup::Inside(const Rect& rect) const {
    const Box area = rect.CurrentArea();
    return {area.min + Vec2(padding.left, padding.bottom), area.max - Vec2(padding.right, padding.top)};
}

void LayoutGroup::Put(const Member& member, int axis, float start, float length, bool isExact) {
    member.rect->Arrange(axis, start, length, isExact);
}

float Line::ContentLength(int axis) const {
    float sum = 0, longest = 0;
    const auto& members = Members(axis);
    for (const Member& member : members) {
        sum += member.length;
        longest = std::max(longest, member.length);
    }
    // Without the check, an empty list would wrap `size() - 1` around to a huge number.
    if (!members.empty()) sum += Along(spacing, axis) * float(members.size() - 1);
    return (axis == _direction ? sum : longest) + Padding(axis);
}

void Line::Arrange(const Rect& rect, int axis, bool isExact) {
    const auto& members = Members(axis);
    if (members.empty()) return;
    const Box inside = Inside(rect);
    const float from = Along(inside.min, axis), to = Along(inside.max, axis), toAlign = Along(align, axis);

    if (axis != _direction) {
        for (const Member& member : members) {
            // Across the line there is nothing to share, so any growth fills the whole room.
            const float length = Along(member.rect->grows, axis) > 0 ? std::max(to - from, 0.f) : member.length;
            Put(member, axis, from + (to - from - length) * toAlign, length, isExact);
        }
        return;
    }

    const float gap = Along(spacing, axis);
    float free = to - from - gap * float(members.size() - 1), shares = 0;
    for (const Member& member : members) {
        free -= member.length;
        shares += Along(member.rect->grows, axis);
    }
    // With room for 500, gaps of 10 and three children of 100 that grow by 0, 1 and 3, 180 is free
    // and a share is 45: they get 100, 145 and 235. Missing room shrinks nobody.
    const float share = shares > 0 ? std::max(free, 0.f) / shares : 0;
    if (shares > 0) free = 0;

    // Rows run from the left, columns from the top.
    float place = axis == 0 ? from + free * toAlign : to - free * (1 - toAlign);
    for (const Member& member : members) {
        const float length = member.length + share * Along(member.rect->grows, axis);
        // In a column `place` is an upper edge, but Put wants the lower one: from 400, a child of
        // 100 starts at 300, and with a gap of 10 the next one hangs from 290.
        if (axis == 1) place -= length;
        Put(member, axis, place, length, isExact);
        place += axis == 0 ? length + gap : -gap;
    }
}

void Grid::Describe(Fields& field) {
    FIELDS(field, cell, columns);
    LayoutGroup::Describe(field);
}

float Grid::ContentLength(int axis) const {
    const int count = int(Members(axis).size());
    if (count == 0) return Padding(axis);
    int cells = columns > 0 ? std::min(columns, count) : count;
    if (axis == 1) {
        const Layout::Parts parts = Layout::On(Object());
        // Rounds up: 10 children in 4 columns need (10 + 3) / 4 = 3 rows. Without fixed columns
        // this depends on the width that is already laid out.
        cells = (count + Columns(*parts.rect) - 1) / Columns(*parts.rect);
    }
    return float(cells) * (Along(cell, axis) + Along(spacing, axis)) - Along(spacing, axis) + Padding(axis);
}

int Grid::Columns(const Rect& rect) const {
    if (columns > 0) return columns;
    const Vec2 room = Inside(rect).Size(), step = cell + spacing;
    // The last cell needs no spacing after it, so one is added to the room: 430 with cells of 100
    // and spacing of 10 gives 440 / 110 = 4. The small addition absorbs rounding just below a
    // whole number, and at least 1 keeps callers from dividing by zero.
    return step.x > 0 ? std::max(1, int(std::floor((room.x + spacing.x) / step.x + 0.001f))) : 1;
}

void Grid::Arrange(const Rect& rect, int axis, bool isExact) {
    const auto& members = Members(axis);
    if (members.empty()) return;
    const Box inside = Inside(rect);
    const int count = int(members.size()), perRow = Columns(rect);
    // Counts only columns in use, so a single short row is aligned as it is seen.
    const int cells = axis == 0 ? std::min(perRow, count) : (count + perRow - 1) / perRow;
    const float length = Along(cell, axis), step = length + Along(spacing, axis);
    const float free = Along(inside.Size(), axis) - (step * float(cells) - Along(spacing, axis));
    for (int i = 0; i < count; ++i) {
        const float start = axis == 0 ? inside.min.x + free * align.x + step * float(i % perRow)
                                      : inside.max.y - free * (1 - align.y) - step * float(i / perRow) - length;
        Put(members[std::size_t(i)], axis, start, length, isExact);
    }
}

}  // namespace Engine
