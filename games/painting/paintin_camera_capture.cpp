#include "games/painting/paintin_camera_capture.h"

#include "engine/draw/camera.h"
#include "engine/draw/render_texture.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintinCameraCapture> registered;

static Box RectTransformToScreenSpace(const Rect& transform, const Camera& camera) {
    const Box area = transform.WorldArea();
    return {camera.ToScreen(Vec3(area.min)), camera.ToScreen(Vec3(area.max))};
}

void PaintinCameraCapture::Capture(const Callback<Pixels>& callback) const {
    Camera& camera = *Camera::Main();
    const Vec2 size = camera.PixelSize();
    RenderTexture photo(int(size.x), int(size.y));
    camera.DrawInto(photo);
    callback(photo.Read(RectTransformToScreenSpace(*m_captureRect, camera)));
}

}  // namespace Painting
