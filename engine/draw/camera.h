#pragma once
#include <vector>

#include "engine/math/box.h"
#include "engine/math/color.h"
#include "engine/math/matrix.h"
#include "engine/scene/component.h"

namespace Engine {

class RenderTexture;

// Looks at the scenes and draws what it sees. An orthographic one shows `size` units above and below its middle; how
// much it shows to the sides follows the screen. Cameras draw in the order of `depth`.
class Camera : public Component {
public:
    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // The one that the app's code means when it speaks of the camera: the first enabled one with the tag "MainCamera",
    // else the first enabled one; null without any.
    static Camera* Main();
    // The same for code that belongs to an object: a camera of its own scene comes first.
    static Camera* MainFor(const SceneObject& object);
    static const std::vector<Camera*>& All();  // the enabled ones of all scenes, in drawing order

    // The part of the world that `camera` shows; for null what a new camera at the origin would show, as overlay
    // canvases are seen without any camera.
    static Box ViewOf(const Camera* camera);
    static Matrix ViewProjectionOf(const Camera* camera);

    bool DrawsOnScreen() const { return !target && !target.IsGone(); }
    bool Shows(const SceneObject& object) const;  // by its layer
    Vec2 PixelSize() const;                       // of the screen or of its target
    float Aspect() const;
    Vec2 ViewSize() const;  // in units, at the depth of 0 for a perspective one
    Box View() const;       // the part of the world that an orthographic one shows; all around it when it is turned

    // Screen points are pixels from the lower left corner; `depth` is the distance from the camera.
    Vec2 ToScreen(Vec3 world) const;
    Vec3 ToWorld(Vec2 screen, float depth = 10) const;
    Vec3 ViewportToWorld(Vec2 part, float depth = 10) const;  // part: 0..1 of the screen
    Matrix ViewProjection() const;

    // Draws at once, whatever moment it is. The texture then shows what the camera sees now.
    void DrawInto(RenderTexture& texture);

    static constexpr float UsualSize = 5.4f;
    float size = UsualSize;
    float narrowest = 0;  // units from left to right that it shows at least: a narrow screen sees more above and below
    bool isPerspective = false;
    float fieldOfView = 60;  // degrees from top to bottom, of a perspective one
    float nearest = 0.1f, farthest = 1000;
    float depth = 0;
    std::vector<int> layers;  // which object layers it sees; empty: all
    Vec3 sortsAlong;  // of things with one order, those that are farther this way lie behind; zero: see Drawable
    bool takesTouches = true;  // for the colliders that it shows; canvases have a switch of their own
    bool clears = true;
    Color background = Color::Black;
    Ref<RenderTexture> target;  // null: the screen; a camera whose target is gone draws nothing

private:
    float HalfHeightAt(float distance) const;
};

}  // namespace Engine
