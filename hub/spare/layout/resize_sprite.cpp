/*
 * Fits a picture once, as its object starts, and does not follow later changes of the view. Both
 * camera fits take their factors from FitToView on the first frame and write them to the local
 * scale, keeping z. The parent fit works at creation instead: it sets the size of the picture and
 * leaves the scale alone.
 */
#include "hub/spare/layout/resize_sprite.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/mask.h"

using namespace Engine;

static const Registered<ResizeSpriteToCamera, ResizeSpriteWidthToCamera, ResizeSpriteToParentSprite> registered;

// How many times the picture of an object, or of its mask, goes into the main camera's view.
static Vec2 FitToView(const Component& component) {
    const auto sprite = component.Get<Sprite>();
    const auto mask = component.Get<SpriteMask>();
    const Picture* picture = sprite ? sprite->picture.Get() : mask ? mask->picture.Get() : nullptr;
    if (!picture) {
        Log::Warning(&component, "There is no picture to fit to the camera: it stays as it is");
        return Vec2(component.Object().LocalScale());
    }
    // Both sizes are in units here. If PixelsPerUnit is 100, a picture 400 pixels wide is 4 units,
    // and a view of 16 units gives a factor of 4.
    return Camera::ViewOf(Camera::Main()).Size() / (picture->size / PixelsPerUnit);
}

static float ScreenWidth() { return Camera::Main() ? Camera::Main()->PixelSize().x : 0; }

void ResizeSpriteToCamera::Describe(Fields& field) { FIELDS(field, m_xScale, m_yScale, m_keepAspect); }

void ResizeSpriteToCamera::OnFirstFrame() {
    m_lastWidth = ScreenWidth();
    const Vec2 fit = FitToView(*this);
    Vec2 scale{m_xScale * fit.x, m_yScale * fit.y};
    // The larger factor goes to both axes, so no edge of the view stays bare: 2 and 3 become 3 and
    // 3, and the picture hangs over at the sides.
    if (m_keepAspect) scale.x = scale.y = std::max(scale.x, scale.y);
    Object().SetLocalScale({scale.x, scale.y, Object().LocalScale().z});
}

void ResizeSpriteWidthToCamera::OnFirstFrame() {
    m_lastWidth = ScreenWidth();
    const Vec3 scale = Object().LocalScale();
    Object().SetLocalScale({FitToView(*this).x, scale.y, scale.z});
}

void ResizeSpriteToParentSprite::OnCreated() {
    spriteRenderer = Get<Sprite>();
    if (Object().Parent()) parentRenderer = Object().Parent()->Get<Sprite>();
    if (!spriteRenderer || !parentRenderer) return;
    size = parentRenderer->mode == SpriteMode::Simple ? parentRenderer->LocalBounds().Size() : parentRenderer->size;
    spriteRenderer->size = size;
}
