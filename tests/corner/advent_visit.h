/*
 * Shows the advent's open days without the real calendar and puts the content for that in place.
 * On its first frame the component starts a coroutine that waits for the unlock service, builds a
 * bauble for each open day with a reward and then raises its ready channel. PutAdventScenes has to
 * run before those scenes are loaded, and needs the main menu's scene in the content, as it adds a
 * button to it.
 */
#pragma once
#include <map>
#include <string>

#include "advent/season/entry/app_navigation.h"
#include "advent/season/unlock/unlock_service.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/draw/sprite.h"

namespace TC::World::Game::AdventCalendar {

// Stands in for the calendar: shows the baubles of all days that are open, and a way back.
class AdventVisit : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override {
        field("service", _service);
        field("ready", _ready);
        field.Method("Leave", this, &AdventVisit::Leave);
    }
    void OnFirstFrame() override { Start(Open()); }
    void Leave() { AdventAppNavigation::ReturnToApp(std::string(AdventAppNavigation::APP_SCENE)); }

private:
    Engine::Task<> Open() {
        const Engine::Task<> opening = _service->RefreshAndResolve("calendar");
        co_await opening;
        for (const AdventDayEntry& day : _service->GameData()->Config()->Days()) {
            // Days without a reward are left out here, as Show uses the reward without asking
            // again.
            if (day.dayNumber <= _service->GameData()->UnlockedDay() && day.Reward()) Show(day);
        }
        // Raised last, so that whoever waits for it finds the baubles in place.
        _ready->Raise();
    }
    void Show(const AdventDayEntry& day) {
        constexpr int columns = 8;
        const int place = day.dayNumber - 1;
        Engine::SceneObject& bauble = Engine::SceneObject::Create("Bauble " + day.Reward()->Id(), &Object());
        // Rows of eight, from the top left. Day 1 has place 0 and stands at (-7.7, 2.7); day 12
        // has place 11, so column 3 of row 1, at (-1.1, 0.1).
        bauble.SetLocalPosition({-7.7f + 2.2f * float(place % columns), 2.7f - 2.6f * float(place / columns), 0});
        bauble.SetLocalScale(0.65f);
        for (const auto& [name, picture, colour] : day.Reward()->Bauble().Layers()) {
            auto& layer = Engine::SceneObject::Create(std::string(name), &bauble).Add<Engine::Sprite>();
            layer.picture = picture;
            layer.color = colour;
        }
    }

    Engine::Ref<AdventUnlockService> _service;
    Engine::Ref<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void> _ready;
};

// Lets the app's content have what it will have when the calendar is built: the scenes of the advent, and the way to
// them in the main menu. `values` are the remote ones that a local list sets.
inline void PutAdventScenes(const std::map<std::string, std::string>& values) {
    using namespace Engine;
    const auto put = [](std::string_view folder, std::string_view key, const std::string& text) {
        Content::Put(folder, key, Json::Parse(text, key));
    };
    for (const std::string scene : {"AdventHost", "Game-AdventCalendar"}) {
        Content::Put("scenes", scene, Json::Read("tests/corner/scenes/" + scene + ".json"));
    }
    Json menuScene = *Content::Text("scenes", "hub_main_menu");
    // The parts are taken out into variables of their own, so after the button is added each is
    // set back into the one around it, from the inside out.
    Json children = menuScene["children"], menu = children["Menu"], buttons = menu["children"];
    buttons.Set("Advent", Json::Parse(R"({ "template": "menu/advent", "Rect": { "at": "bottom-right", "offset": [-36, 445] },
        "children": { "Way in": { "AdventTitleButton": { "_hostScene": "AdventHost", "_calendarScene": "Game-AdventCalendar" } } } })",
                                      "menu"));
    menu.Set("children", buttons);
    children.Set("Menu", menu);
    menuScene.Set("children", children);
    Content::Put("scenes", "hub_main_menu", menuScene);

    std::string rows;
    for (const auto& [name, value] : values) {
        // The comma goes before each row but the first. "enabled" becomes the key
        // "remote_config/keys/seasonal_xmas_advent_enabled"; with no values the list stays empty.
        rows += Format(R"({0}{{ "_key": "remote_config/keys/seasonal_xmas_advent_{1}", "_value": "{2}" }})",
                       rows.empty() ? "" : ", ", name, value);
    }
    put("data", "corner/values", R"({ "LocalRemoteConfigBackend": { "_values": [)" + rows + "] } }");
    put("data", "advent/remote_config_profile",
        R"({ "RemoteConfigProfile": { "_backends": ["remote_config/cloud", "corner/values"] } })");
}

}  // namespace TC::World::Game::AdventCalendar
