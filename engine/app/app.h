#pragma once
#include <memory>

#include "engine/base/app_settings.h"

namespace Engine {

class Window;

// The running app: one window, one main thread, one frame after the other. There is one at a time.
class App {
public:
    explicit App(AppSettings settings);  // throws std::runtime_error when there is no way to draw, or no content
    ~App();
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    int Run();                       // frame after frame, until somebody quits: with that code
    void Frame(bool isSeen = true);  // the order of everything: frame.cpp

    static void Quit(int code = 0);  // another code than 0: the app couldn't do its work

    // Tells every component, as the system does when the app is hidden or another window comes to the front.
    static void SetPaused(bool isPaused);
    static void SetFocus(bool hasFocus);

private:
    void TakeSystemEvents();

    std::shared_ptr<Window> _window;
};

}  // namespace Engine
