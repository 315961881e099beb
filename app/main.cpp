#include <filesystem>
#include <iostream>

#include "engine/app/app.h"

// Starts the app with the content beside the program, or with the folder that is named.
int main(int count, char** arguments) {
    try {
        const auto program = std::filesystem::read_symlink("/proc/self/exe");
        Engine::AppSettings settings;
        settings.title = "Letterlings";
        settings.content = count > 1 ? arguments[1] : (program.parent_path() / "content").string();
        settings.firstScene = "hub_boot";
        Engine::App(settings).Run();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
