#pragma once
#include <vector>

#include "engine/draw/grouping.h"

namespace Engine {

class Drawable;

// Something on the screen, as one camera sees it.
struct Sight {
    SceneObject* object;
    Drawable* drawable;  // null: an area that can be pressed and shows nothing itself
    Camera* camera;      // null when there is none: then it is seen as by a new camera at the origin
    const Surroundings* around;
};

// Draws all scenes: each camera what it sees, then the overlay canvases.
class Renderer {
public:
    static void Draw();

    // What can be seen now, in the order of drawing: the last one lies on top. An area that shows nothing itself lies
    // just above the pictures below its object, and without any beneath everything. The list is made anew by each call
    // and holds until the next one.
    static const std::vector<Sight>& Seen();
};

}  // namespace Engine
