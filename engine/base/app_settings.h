#pragma once
#include <string>

#include "engine/math/vec.h"

namespace Engine {

// What whoever starts an app decides for it.
struct AppSettings {
    std::string title;
    std::string version{};
    std::string content;  // the folder of the baked content; empty: none
    std::string data;     // the folder for what the app saves; empty: the user's own for this title
    std::string firstScene;
    Vec2 size{1280, 720};
    bool fillsScreen = false;  // the window opens maximised; its size is for when somebody leaves that
    // The picture's width by its height. A window of another shape stays dark around it.
    float narrowest = 1e-6f, widest = 1e6f;
    bool hasWindow = true;  // false: draws without a screen, plays without a loudspeaker

    static const AppSettings& Current();  // of the running app
    static void Use(AppSettings settings);
};

}  // namespace Engine
