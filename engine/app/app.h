#pragma once
#include <functional>
#include <string>

#include "engine/math/vec.h"

namespace Engine {

struct AppSettings {
    std::string title;
    std::string content;  // the folder of the baked content
    std::string data;     // the folder for what the app saves; empty: the user's own for this title
    std::string firstScene;
    Vec2 size{1280, 720};
    bool hasWindow = true;  // false: draws without a screen, plays without a loudspeaker
};

// The running app: one window, one main thread, one frame after the other. There is one at a time.
class App {
public:
    explicit App(AppSettings settings);  // throws std::runtime_error when the window or the content can't be opened
    ~App();
    App(const App&) = delete;

    int Run();     // until somebody quits
    void Frame();  // the order of everything: see frame.cpp

    static void Quit();
    static bool IsRunning();
    static const AppSettings& Settings();

    // Sends pause and focus notices to every component, as the system does.
    static void SetPaused(bool isPaused);
    static void SetFocus(bool hasFocus);
};

// Brings statics back to their first state, before the first scene of every run of an app in this process:
//     static const Engine::AtStart reset([] { HubGlobals::Reset(); });
class AtStart {
public:
    explicit AtStart(std::function<void()> reset);
    static void RunAll();
};

}  // namespace Engine
