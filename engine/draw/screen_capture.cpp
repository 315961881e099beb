/*
 * Collects requests for pictures and answers them all from the finished frame. Each task waits for
 * its source until Deliver completes it.
 */
#include "engine/draw/screen_capture.h"

#include <utility>

#include "engine/base/at_start.h"
#include "engine/draw/render_texture.h"
#include "engine/draw/screen.h"

namespace Engine {
namespace {

struct Request {
    Box area;
    TaskSource<Pixels> source;
};
std::vector<Request> requests;

const AtStart reset([] { requests.clear(); });

}  // namespace

// The size is that of this moment. If the screen shrinks before the frame is drawn, Read cuts the
// area down.
Task<Pixels> ScreenCapture::Take() { return Take({{0, 0}, Screen::Size()}); }

Task<Pixels> ScreenCapture::Take(Box area) {
    requests.push_back({area, {}});
    return requests.back().source.GetTask();
}

bool ScreenCapture::IsAwaited() { return !requests.empty(); }

void ScreenCapture::Deliver(RenderTexture& surface) {
    if (requests.empty()) return;
    // What waits for a picture may at once ask for the next one.
    for (const Request& request : std::exchange(requests, {})) request.source.Complete(surface.Read(request.area));
}

}  // namespace Engine
