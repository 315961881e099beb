/*
 * Starts the app in a chosen scene with chosen remote values. The app is made first, then scenes,
 * films, progress and remote values are put in place, and only then does it run. Paths are
 * relative, so it must be started from the folder that holds "tests" and "build".
 */
#include <filesystem>
#include <iostream>

#include "advent/season/game_data.h"
#include "engine/app/app.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "hub/boot/boot.h"
#include "tests/corner/remote_values.h"

// corner SCENE [NAME=VALUE ...]: a scene of tests/corner/scenes or a film, with the app's own content and services. The
// values are remote ones of the advent: corner hub_main_menu enabled=true min_unlocked_day=24 completed=23
int main(int count, char** arguments) {
    try {
        Engine::AppSettings settings = Hub::Boot::Settings();
        settings.title = "Corner";
        settings.content = "build/content";
        Engine::App app(settings);
        for (const auto& file : std::filesystem::directory_iterator("tests/corner/scenes")) {
            Engine::Content::Put("scenes", file.path().stem().string(), Engine::Json::Read(file.path().string()));
        }
        for (const std::string& film : Engine::Content::KeysIn("films")) {
            Engine::Content::Put("scenes", film, *Engine::Content::Text("films", film));
        }
        std::map<std::string, std::string> values;
        for (int i = 2; i < count; ++i) {
            const std::string setting = arguments[i];
            const std::size_t middle = setting.find('=');
            // Splits at the first "=", so a value may contain more of them; an argument without
            // one is passed over.
            if (middle != setting.npos) values[setting.substr(0, middle)] = setting.substr(middle + 1);
        }
        if (values.contains("completed")) {
            const auto& data =
                *Engine::Content::Find<TC::World::Game::AdventCalendar::AdventGameData>("advent/so-advent-game-data");
            // completed=23 saves days 23 down to 1 and collects their rewards, where they have
            // one; 0 saves nothing. Text that isn't a number makes stoi throw, which ends the
            // program with 1.
            for (int day = std::stoi(values["completed"]); day > 0; --day) {
                data.Profile()->GE_SaveDayCompleted(day);
                if (const auto* reward = data.Config()->DayEntry(day)->Reward()) {
                    data.Profile()->GE_SaveItemCollected(reward->Id());
                }
            }
            // Progress is no remote value, so it mustn't reach the list below.
            values.erase("completed");
        }
        TC::World::Game::AdventCalendar::PutRemoteValues(values);
        if (count > 1) Hub::Boot::StartIn(arguments[1]);
        app.Run();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
