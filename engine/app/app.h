#pragma once
#include <memory>
#include <string>

#include "engine/app/at_start.h"
#include "engine/math/vec.h"

namespace Engine {

class Window;

struct AppSettings {
    std::string title;
    std::string version{};
    std::string content;  // the folder of the baked content; empty: none
    std::string data;     // the folder for what the app saves; empty: the user's own for this title
    std::string firstScene;
    Vec2 size{1280, 720};
    float widest = 1e6f;    // the window's width by its height; what is wider stays dark at its sides
    bool hasWindow = true;  // false: draws without a screen, plays without a loudspeaker
};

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
    static const AppSettings& Settings();

    // Tells every component, as the system does when the app is hidden or another window comes to the front.
    static void SetPaused(bool isPaused);
    static void SetFocus(bool hasFocus);

private:
    void TakeSystemEvents();

    std::shared_ptr<Window> _window;
};

}  // namespace Engine
