#include <iostream>

#include "engine/app/app.h"

// The engine's own scene to play with: a meadow with three letter characters.
int main() {
    try {
        Engine::AppSettings settings;
        settings.title = "Meadow";
        settings.content = "build/test-content";
        settings.firstScene = "meadow";
        Engine::App(settings).Run();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
