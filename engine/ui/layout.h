#pragma once
#include "engine/math/box.h"

namespace Engine {

class Drawable;
class LayoutGroup;
class Rect;
class SceneObject;

// Brings the whole UI into its place. First all widths, then all heights, as a text's height follows from its width.
class Layout {
public:
    static void FollowCameras();
    static void Update();

    // Everything on a rectangle and below it. With `isExact` layouts also take back children that were moved away; what
    // is switched off only moves with `withInactive`.
    static void LayOut(const Rect& top, bool isExact, bool withInactive = false);

    // What takes part in the layout on one object.
    struct Parts {
        Rect* rect = nullptr;
        LayoutGroup* group = nullptr;
        const Drawable* graphic = nullptr;  // an Image or a Label

        float ContentLength(int axis) const;
    };
    static Parts On(const SceneObject& object);
    static Rect& RectOn(SceneObject& object);  // adds it if there is none

private:
    friend class Rect;

    static void Add(const Rect& rect);
    static void Remove(const Rect& rect);

    struct Pass {
        int axis;
        bool isExact;
        bool withInactive;
    };
    static void Walk(const SceneObject& object, const Parts& parts, const Box& room, const Pass& pass);
};

}  // namespace Engine
