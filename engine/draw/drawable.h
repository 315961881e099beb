#pragma once
#include <optional>
#include <string>

#include "engine/draw/look.h"
#include "engine/math/box.h"
#include "engine/math/color.h"
#include "engine/scene/component.h"

namespace Engine {

class Painter;

// Whether something is cut by the sprite masks near it: those next to it, or next to one of its parents.
enum class Masking { None, Inside, Outside };

// Something that can be seen: sprites, texts, figures, particles, and the graphics of the UI. What is drawn later lies
// on top: first by sorting layer, then by order, then by place in the hierarchy.
class Drawable : public Component {
public:
    static constexpr Hook Role = Hook::Draws;

    void Describe(Fields& field) override;

    // Draws itself in its object's own space. Only called while it is shown and some camera looks at its layer.
    virtual void Draw(Painter& painter) = 0;
    // What it covers, in its object's own space; drawing outside may be cut off.
    virtual Box LocalBounds() const = 0;
    Box WorldBounds() const;
    virtual bool IsSolid() const { return false; }  // fills its bounds with one colour: nothing is seen behind it

    // Whether a point of its own space lies on what it shows: where a finger touches it.
    virtual bool Covers(Vec2 point) const { return LocalBounds().Contains(point); }

    // For the graphics of the UI: whether they take touches without a collider, and how long they are along x (0) and
    // y (1) when their rectangle has no size of its own.
    virtual bool TakesTouches() const { return false; }
    virtual float ContentLength(int /*axis*/) const { return 0; }

    Color color = Color::White;
    Look look;
    std::string layer;  // one of SortingLayers; empty: the default one
    int order = 0;
    Masking masking = Masking::None;
    bool isHidden = false;  // by force, whatever its component says: for captures
};

// The names of the sorting layers, bottom first. Content: project/sorting_layers.json; "Default" exists always.
class SortingLayers {
public:
    static int IndexOf(const std::string& name);  // an unknown name warns once and counts as the default one
    static const std::vector<std::string>& All();
    static void Set(std::vector<std::string> names);
};

}  // namespace Engine
