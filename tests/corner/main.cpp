#include <filesystem>
#include <iostream>

#include "engine/app/app.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "hub/boot/boot.h"

// corner SCENE: a scene of tests/corner/scenes, with the app's own content and services.
int main(int count, char** arguments) {
    try {
        Engine::AppSettings settings;
        settings.title = "Corner";
        settings.content = "build/content";
        settings.firstScene = "hub_boot";
        Engine::App app(settings);
        for (const auto& file : std::filesystem::directory_iterator("tests/corner/scenes")) {
            Engine::Content::Put("scenes", file.path().stem().string(), Engine::Json::Read(file.path().string()));
        }
        if (count > 1) Hub::Boot::StartIn(arguments[1]);
        app.Run();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
