/*
 * Sets up the device and the hub at the start of the app and then decides which scene, game or
 * story comes first. The launcher's completion event leads through a delay to either the main menu
 * or a place that was asked for beforehand. That wish is kept per process and not per component,
 * so it can be set before any Boot exists, and it is used up by the first boot that reads it.
 */
#include "hub/boot/boot.h"

#include <algorithm>

#include "core/loading/loading_screen.h"
#include "engine/app/app.h"
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/device/device.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"
#include "hub/analytics_helper.h"
#include "hub/launch/load_game_manager.h"
#include "hub/launch/load_story_manager.h"
#include "remoteconfig/seasonal/remote_config_scene_loader.h"

namespace Hub {

using namespace Engine;

static const Registered<Boot> registered;

namespace {

struct Wish {
    std::string place;  // empty: the main menu
    HubGlobals::MenuType menu = HubGlobals::MenuType::Special;
};
Wish wish;
const AtStart reset([] { wish = {}; });

}  // namespace

AppSettings Boot::Settings() {
    AppSettings settings;
    settings.firstScene = "hub_boot";
    settings.narrowest = 1.25f;  // the games need room from left to right
    settings.widest = 2.5f;      // the days' rooms show no more of their neighbours
    return settings;
}

// Whether somewhere in a text a component has this value.
static bool Has(const Json& text, std::string_view component, std::string_view field, const std::string& value) {
    return text[component][field].text == value ||
           std::ranges::any_of(text.items, [&](const Json& item) { return Has(item, component, field, value); });
}

// Searches the text of each scene for a component that names the wanted one. It is more than a
// lookup: for a seasonal scene it also tells the loader to add only that one.
std::string Boot::SceneToOpen(const std::string& wanted) {
    for (const std::string& scene : Content::KeysIn("scenes")) {
        const Json& text = *Content::Text("scenes", scene);
        const bool isBelowSeason = Has(text, "RemoteConfigSceneLoader", "m_addressableScene", wanted);
        if (isBelowSeason) RemoteConfigSceneLoader::AddOnly(wanted);
        if (isBelowSeason || Has(text, "AdventHostLauncher", "_calendarScene", wanted)) return scene;
    }
    // An unknown name comes back unchanged, so a mistake shows only when the scene change fails.
    return wanted;
}

void Boot::StartIn(std::string place, HubGlobals::MenuType menu) { wish = {std::move(place), menu}; }

void Boot::Describe(Fields& field) { FIELDS(field, _firstMenu, _launcher, _extraDelay); }

void Boot::OnCreated() {
    _launcher->EventComplete.Add(this, &Boot::OnLauncherComplete);
    Device::KeepAwake(true);
    Clock::SetTargetFrameRate(30);
}

void Boot::OnFirstFrame() {
    HubGlobals::Init();
    if (auto analytics = AnalyticsHelper::Instance()) analytics->Init().Run();
    HubGlobals::SetCurrentMenu(_firstMenu);
}

void Boot::OnLauncherComplete() { Start(LoadTitle()); }

Task<> Boot::LoadTitle() {
    co_await Seconds(_extraDelay);
    // The place is also empty on a later boot, once the wish has been used.
    if (wish.place.empty()) LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::hub_main_menu));
    else OpenWantedPlace();
}

void Boot::OpenWantedPlace() const {
    const auto [place, menu] = std::exchange(wish, {});  // the boot scene itself leads on to the main menu
    HubGlobals::SetCurrentMenu(menu);
    LoadGameManager::Instance()->Character = std::string("a");  // for games that are about one letter
    // Activities come before scenes: if both have the same name, the scene is tried only when the
    // activity doesn't open.
    if (auto* activity = Content::Find<ActivityConfig>("activities/" + place)) {
        const bool isStory = activity->GameType() == ActivityConfig::ActivityType::Story;
        const bool isOpen = isStory ? LoadStoryManager::Instance()->LoadStory(*activity, menu)
                                    : LoadGameManager::Instance()->LoadGame(*activity, menu);
        if (isOpen) return;
    }
    if (LoadingScreen::ChangeTo(SceneToOpen(place))) return;
    Log::Error(this, "There is no scene, game or story {0}", place);
    // Ends with 1, so that whoever started the app can tell this from a normal end.
    App::Quit(1);
}

}  // namespace Hub
