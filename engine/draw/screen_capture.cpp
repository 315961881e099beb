#include "engine/draw/screen_capture.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/app/at_start.h"
#include "engine/device/screen.h"
#include "engine/draw/render_texture.h"

namespace Engine {
namespace {

struct Request {
    Box area;
    TaskSource<Pixels> source;
};
std::vector<Request> requests;

const AtStart reset([] { requests.clear(); });

}  // namespace

Task<Pixels> ScreenCapture::Take() { return Take({{0, 0}, Screen::Size()}); }

Task<Pixels> ScreenCapture::Take(Box area) {
    requests.push_back({area, {}});
    return requests.back().source.GetTask();
}

bool ScreenCapture::IsAwaited() { return !requests.empty(); }

void ScreenCapture::Deliver(RenderTexture& surface) {
    if (requests.empty()) return;
    const Vec2 size = surface.Size();
    const auto whole = [](float value, float most) { return std::clamp(std::trunc(value), 0.f, most); };
    // What waits for a picture may at once ask for the next one.
    for (const Request& request : std::exchange(requests, {})) {
        Picture part;
        part.texture = surface.GetPicture().texture;
        const Vec2 from{whole(request.area.min.x, size.x), whole(request.area.min.y, size.y)};
        const Vec2 to{whole(request.area.max.x, size.x), whole(request.area.max.y, size.y)};
        part.size = {std::max(to.x - from.x, 0.f), std::max(to.y - from.y, 0.f)};
        part.drawn = {{0, 0}, part.size};
        part.uv = {{from.x / size.x, from.y / size.y}, {to.x / size.x, to.y / size.y}};
        request.source.Complete(Pixels::Of(part));
    }
}

}  // namespace Engine
