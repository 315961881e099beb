/*
 * Leads from an app scene into the advent's host scene and back again. The way in has two steps:
 * OpenHost checks that it can begin and waits for the text tables, then LoadHost checks that the
 * app is still where it was, starts the load and gives it to AdventLoadMonitor. The name of the
 * app scene travels along through all of it, as the place to return to.
 */
#include "advent/season/entry/app_navigation.h"

#include "advent/season/entry/load_monitor.h"
#include "advent/season/log.h"
#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/data/text_tables.h"
#include "engine/scene/scenes.h"
#include "engine/time/wait.h"
#include "hub/hub_globals.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::Audio::AudioManager;

// True only means that the way in has begun. If LoadHost finds later that the scene has changed or
// a loading screen is up, it reports that through givenUp.
bool AdventAppNavigation::OpenHost(const AssetReferenceScene& hostScene, Callback<> givenUp) {
    if (!Scenes::Exists(hostScene.Key()) || !LoadingScreen::Instance) {
        Log::Warning("{0} No valid host scene or no loading screen: the Advent cannot open", PREFIX);
        return false;
    }
    const std::string appScene = AppSceneToReturnTo(Scenes::Active()->Name());
    AdventLog::Load(nullptr, "Title button tapped: loading the host scene ({0}) as the one scene from \"{1}\"",
                    hostScene.Key(), appScene);
    // Captured by value, because the lambda may run many frames later, when the caller's arguments
    // are gone.
    WhenLocalizationReady([hostScene, appScene, givenUp] { LoadHost(hostScene, appScene, givenUp); });
    return true;
}

bool AdventAppNavigation::ReturnToApp(const std::string& sceneName) {
    if (sceneName.empty() || !LoadingScreen::Instance) {
        Log::Warning("{0} No app scene name or no loading screen: the Advent cannot go back", PREFIX);
        return false;
    }
    AdventLog::Load(nullptr, "Going back to \"{0}\"", sceneName);
    // The music stops only once the change of scene has been accepted, so a refusal leaves it
    // playing.
    if (!LoadingScreen::ChangeTo(sceneName)) return false;
    StopAppMusic();
    return true;
}

void AdventAppNavigation::StopAppMusic() {
    if (AudioManager* audio = AudioManager::Instance()) audio->StopAll(Tidewell::Audio::AudioGroup::MUSIC);
}

// The parameters are taken by value so that they live in the coroutine across its waits. A failed
// initialisation is logged, but next is called all the same.
static Task<> CallWhenDone(Task<> initialisation, std::function<void()> next) {
    const double start = Clock::Real();
    while (!initialisation.IsOver()) co_await NextFrame();
    if (const std::exception_ptr failure = initialisation.Failure()) {
        Log::Warning("{0} Localization initialisation ended {1}: loading the host scene anyway | {2}",
                     AdventAppNavigation::PREFIX, LoadStatus::Failed, Log::MessageOf(failure));
    }
    AdventLog::Load(nullptr, "Localization initialised ({0}) in {1:F0} ms: loading the host scene",
                    initialisation.IsDone() ? LoadStatus::Succeeded : LoadStatus::Failed,
                    (Clock::Real() - start) * 1000);
    next();
}

void AdventAppNavigation::WhenLocalizationReady(std::function<void()> next) {
    const Task<> initialisation = TextTables::Initialise();
    if (initialisation.IsOver()) {
        AdventLog::Load(nullptr, "Localization already initialised ({0}): loading the host scene",
                        initialisation.IsDone() ? LoadStatus::Succeeded : LoadStatus::Failed);
        // Here next runs at once, so LoadHost, and with it givenUp, can be called before OpenHost
        // has returned.
        return next();
    }
    AdventLog::Load(nullptr, "Initialising Localization before the host scene loads");
    CallWhenDone(initialisation, std::move(next)).Run();
}

void AdventAppNavigation::LoadHost(const AssetReferenceScene& hostScene, const std::string& appScene,
                                   const Callback<>& givenUp) {
    // Asked before anything is changed: whoever is left here keeps the music and the current menu.
    if (Scenes::Active()->Name() != appScene || LoadingScreen::IsShown()) {
        AdventLog::Load(nullptr, "The child has left \"{0}\" meanwhile: the Advent stays closed", appScene);
        return givenUp();
    }
    StopAppMusic();
    AudioManager::Hush();
    Hub::HubGlobals::SetCurrentMenu(Hub::HubGlobals::MenuType::Special);
    // The scene is loaded but held back until its activation is asked for. If that never comes,
    // AdventLoadMonitor can activate it through the same handle.
    const SceneLoad load = Scenes::LoadByKey(hostScene, SceneMode::Single, SceneActivation::WhenAsked);
    LoadingScreen::Instance->Show(load);
    AdventLoadMonitor::Watch(load, appScene);
}

}  // namespace TC::World::Game::AdventCalendar
