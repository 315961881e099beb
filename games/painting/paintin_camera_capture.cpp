#include "games/painting/paintin_camera_capture.h"

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/draw/render_texture.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintinCameraCapture> registered;

// Pixels that lie only partly in the rectangle show the frame around it, and stay out.
static Box RectTransformToScreenSpace(const Rect& transform, const Camera& camera) {
    const Box area = transform.WorldArea();
    const Vec2 from = camera.ToScreen(Vec3(area.min)), to = camera.ToScreen(Vec3(area.max));
    return {{std::ceil(from.x), std::ceil(from.y)}, {std::floor(to.x), std::floor(to.y)}};
}

void PaintinCameraCapture::Capture(const Callback<Pixels>& callback) const {
    Camera& camera = *Camera::Main();
    const Vec2 size = camera.PixelSize();
    RenderTexture photo(int(size.x), int(size.y));
    camera.DrawInto(photo);
    callback(photo.Read(RectTransformToScreenSpace(*m_captureRect, camera)));
}

}  // namespace Painting
