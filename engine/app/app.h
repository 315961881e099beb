#pragma once
#include <memory>

#include "engine/base/app_settings.h"

namespace Engine {

class Window;

// The running app: one window, one main thread, one frame after the other. There is one at a time. A slow computer
// draws few pictures; what lies between two of them is lived in short frames, each with its share of the touches, and
// only the last one is seen. So no game, list or sound has to know of slow computers.
class App {
public:
    explicit App(AppSettings settings);  // throws std::runtime_error when there is no way to draw, or no content
    ~App();
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    int Run();                                    // picture after picture, until somebody quits: with that code
    void Picture(bool isSeen = true);             // all frames that are due by now
    void Frame(bool isSeen = true, int due = 1);  // the first of so many. The order of everything: frame.cpp

    static void Quit(int code = 0);  // another code than 0: the app couldn't do its work

    // Tells every component, as the system does when the app is hidden or another window comes to the front.
    static void SetPaused(bool isPaused);
    static void SetFocus(bool hasFocus);

private:
    void TakeSystemEvents();

    std::shared_ptr<Window> _window;
};

}  // namespace Engine
