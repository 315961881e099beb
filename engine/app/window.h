#pragma once
#include <memory>
#include <vector>

#include "engine/base/app_settings.h"
#include "engine/input/system_event.h"
#include "engine/math/vec.h"

namespace Engine {

// How a window begins: as large as wanted, or else it fills the screen, where the system makes room for its frame.
struct WindowStart {
    WindowStart(Vec2 wanted, Vec2 room);
    Vec2 size;
    bool fillsScreen;
};

// The window with its OpenGL ES context; without a display, or for tests, a surface that nobody sees.
class Window {
public:
    explicit Window(const AppSettings& settings);  // throws std::runtime_error when there is no way to draw
    ~Window();

    std::vector<SystemEvent> TakeEvents();
    void AwaitEvents();  // for a moment at most: another start of the app may call too
    void Present();      // shows what was drawn
    void ComeForward();

private:
    struct Impl;
    std::unique_ptr<Impl> _impl;
};

}  // namespace Engine
