#pragma once
#include "engine/draw/pixels.h"
#include "engine/math/box.h"
#include "engine/time/task.h"

namespace Engine {

class RenderTexture;

// Takes a picture of the screen when the last camera and canvas of this frame have drawn:
//     const Pixels picture = co_await ScreenCapture::Take();
class ScreenCapture {
public:
    static Task<Pixels> Take();
    static Task<Pixels> Take(Box area);  // pixels of the screen

    static bool IsAwaited();  // whether anybody waits for the picture of this frame

private:
    friend class Renderer;
    static void Deliver(RenderTexture& surface);
};

}  // namespace Engine
