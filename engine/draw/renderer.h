#pragma once
#include <string>
#include <vector>

#include "engine/draw/grouping.h"

namespace Engine {

class Drawable;
class RenderTexture;

// Something on the screen, as one camera sees it.
struct Sight {
    SceneObject* object;
    Drawable* drawable;  // null: an area that can be pressed and shows nothing itself
    Camera* camera;      // null when there is none: see Camera::ViewOf
    const Surroundings* around;
    Box bounds;     // of the drawable, in the world
    int mask = -1;  // the renderer's
};

// Draws all scenes: each camera what it sees, then the overlay canvases. Window, tests and captures share the one
// picture that it makes.
class Renderer {
public:
    static void Draw(bool isSeen = true);  // if not, pictures only go on arriving, unless somebody captures the screen

    // What can be seen now, in the order of drawing: the last one lies on top. An area that shows nothing itself lies
    // just above the pictures below its object, and without any beneath everything. The list is made anew by each call
    // and holds until the next one.
    static const std::vector<Sight>& Seen();

    static void DrawCamera(Camera& camera, RenderTexture& target);

    static RenderTexture& Surface();                  // the picture of the last frame
    static void SaveScreen(const std::string& file);  // as PNG
    static void ShowOnWindow(const Box& part);        // the rest of the window is black

    // Of the last frame, for measurements: calls that draw, and the seconds that OpenGL took for them.
    static int DrawCalls();
    static double GlSeconds();

    static void Close();  // when the window is about to go
};

}  // namespace Engine
