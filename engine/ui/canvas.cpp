/*
 * Fits each outermost canvas to the view of its camera and passes layer, order, camera, touches
 * and alpha down to what lies below. Follow works out the size in reference lengths, then the
 * scale, place and angles that make this size fill the view. A canvas on another one takes camera
 * and scale factor from the outer one, and Follow leaves it alone.
 */
#include "engine/ui/canvas.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/screen.h"
#include "engine/ui/layout.h"

namespace Engine {
namespace {

const Registered<Canvas, CanvasGroup> registered;

std::vector<Canvas*> canvases;

}  // namespace

void Canvas::Describe(Fields& field) {
    FIELDS(field, reference, camera);
    field("overlay", isOverlay);
    FIELDS(field, layer, order, takesTouches);
}

void Canvas::OnCreated() {
    const Rect& rect = Layout::RectOn(Object());
    Follow();
    Layout::LayOut(rect, false, true);  // what is switched off had no size around it until now
}

void Canvas::OnEnabled() { canvases.push_back(this); }
void Canvas::OnFirstFrame() { Follow(); }  // the cameras of a new scene are there only now
void Canvas::OnDisabled() { std::erase(canvases, this); }

const std::vector<Canvas*>& Canvas::All() { return canvases; }

// Begins at the parent, so a canvas is never its own outer one.
const Canvas* Canvas::Outer() const { return Object().Parent() ? Object().Parent()->GetInParents<Canvas>() : nullptr; }

Camera* Canvas::GetCamera() const {
    if (const Canvas* outer = Outer()) return outer->GetCamera();
    return camera ? camera.Get() : Camera::MainFor(Object());
}

Vec2 Canvas::ScreenSize() const {
    const Camera* seenBy = GetCamera();
    return seenBy ? seenBy->PixelSize() : Screen::Size();
}

float Canvas::ScaleFactor() const {
    if (const Canvas* outer = Outer()) return outer->ScaleFactor();
    const Vec2 screen = ScreenSize();
    // The smaller ratio keeps the whole reference visible: 1920 by 1080 on a screen of 2400 by
    // 1080 gives 1.25 and 1, so the factor is 1 and the canvas becomes 2400 wide.
    return std::min(screen.x / reference.x, screen.y / reference.y);
}

void Canvas::Follow() {
    if (Outer()) return;
    const Camera* seenBy = GetCamera();
    const Vec2 view = seenBy ? seenBy->ViewSize() : Camera::ViewOf(nullptr).Size(), size = ScreenSize() / ScaleFactor();
    Get<Rect>()->SetSize(size);

    const SceneObject* parent = Object().Parent();
    const Vec3 around = parent ? parent->Scale() : Vec3::One;
    const float scale = view.y / size.y;
    // Divided by the parent's scale, which would otherwise count as well. A view 10 high and a
    // canvas 1080 high need about 0.0093 in the world, so half of that below a parent of scale 2.
    Object().SetLocalScale({scale / around.x, scale / around.y, scale / around.z});
    // Before a tilted camera it is tilted as well, as far away as the plane of 0 lies from an upright one.
    Object().SetPosition(seenBy ? seenBy->ViewportToWorld({0.5f, 0.5f}, -seenBy->Object().Position().z) : Vec3::Zero);
    Object().SetLocalAngles(seenBy ? seenBy->Object().World().Angles() : Vec3::Zero);
}

void Canvas::Apply(Surroundings& below) const {
    below.asOne = {SortingLayers::IndexOf(layer), order};
    below.takesTouches = below.takesTouches && takesTouches;
    // An inner canvas stops here and leaves overlay and camera as the outer one set them.
    if (Outer()) return;
    below.isOverlay = isOverlay;
    below.camera = GetCamera();
}

void CanvasGroup::Describe(Fields& field) {
    FIELDS(field, alpha);
    field("interactable", isInteractable);
    FIELDS(field, takesTouches, ignoresParents);
}

void CanvasGroup::Apply(Surroundings& below) const {
    // Alphas multiply: 0.5 within 0.5 shows 0.25, or 0.5 if this group ignores its parents.
    below.alpha = ignoresParents ? alpha : below.alpha * alpha;
    below.takesTouches = takesTouches && (ignoresParents || below.takesTouches);
}

std::optional<bool> CanvasGroup::AllowsTouches() const {
    if (!isInteractable) return false;
    // Without an answer, this group neither forbids touches nor overrules the groups around it.
    return ignoresParents ? std::optional(true) : std::nullopt;
}

}  // namespace Engine
