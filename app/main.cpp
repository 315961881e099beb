#include <filesystem>
#include <iostream>

#include "engine/app/app.h"
#include "engine/app/run_lock.h"
#include "engine/device/device.h"
#include "engine/input/touches.h"
#include "engine/text/enum_name.h"
#include "hub/boot/boot.h"

namespace HubGlobals = Hub::HubGlobals;

// letterlings [PLACE [MENU]]: starts the app, with the content beside the program. With a place it opens that scene,
// game or story, as if it had been chosen in that menu, and logs what each touch hits: letterlings hub_filter_menu
// Songs
int main(int count, char** arguments) {
    try {
        const auto program = std::filesystem::read_symlink("/proc/self/exe");
        Engine::AppSettings settings = Hub::Boot::Settings();
        settings.title = "Letterlings";
        settings.version = APP_VERSION;
        settings.content = (program.parent_path() / "content").string();
        settings.fillsScreen = count == 1;  // a child has nothing beside it to tap
        Engine::App app(settings);
        if (count > 1) {
            const auto menu = Engine::EnumFromName<HubGlobals::MenuType>(count > 2 ? arguments[2] : "Special");
            if (!menu) throw std::invalid_argument(std::string("There is no menu ") + arguments[2]);
            Hub::Boot::StartIn(arguments[1], *menu);
            Engine::Touches::areLogged = true;
        }
        return app.Run();
    } catch (const Engine::RunsAlready& other) {
        std::cerr << other.what() << "\n";
        return 1;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        Engine::Device::Tell(error.what());  // whoever starts it from a menu sees no terminal
        return 1;
    }
}
