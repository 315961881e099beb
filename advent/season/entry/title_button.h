#pragma once
#include <limits>
#include <optional>
#include <string>

#include "advent/season/audio.h"
#include "advent/season/entry/title_button_rules.h"
#include "advent/season/progress/profile_data.h"
#include "advent/season/remote/remote_key_set.h"
#include "core/voruziv/audio/audio_bus.h"
#include "core/voruziv/loading/scene_load_events.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

// The way from the app's menu into the advent. It isn't there while the advent is off, says "coming soon" before the
// first day, and leads in from then on. It finds out by itself which day is open, and changes nothing that is saved.
class AdventTitleButton : public Engine::Component {
public:
    std::optional<AdventTitleButtonLook> Look() const { return _look; }
    bool Loading() const { return _loading; }
    bool MenuClosed() const { return !_menuClosedState || _menuClosedState->IsActive(); }

    void UE_OnPressed();
    void UE_OnDebugPressed();  // opens the advent whatever the day is

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _clockRunning = false; }
    void OnFocus(bool hasFocus) override;

private:
    using AssetReferenceScene = Tidewell::VorUziv::Core::Loading::AssetReferenceScene;
    using GameEvent_SceneLoad = Tidewell::VorUziv::Core::Loading::GameEvents::GameEvent_SceneLoad;

    bool IsShown() const { return _look && *_look != AdventTitleButtonLook::Hidden; }
    void Evaluate(std::string_view trigger);
    int ResolveDay(std::string& dayText);
    void Apply(AdventTitleButtonLook look);

    Engine::Task<> Recheck();
    Engine::Task<> ReturnFromElsewhere();
    void RefreshClock(std::string trigger, bool atOnce);
    Engine::Task<> AskTheTime(std::string trigger);
    void LoadCalendar();

    Engine::Ref<AdventRemoteKeySet> _keySet;
    Engine::Ref<Core::Profiles::SOProfileAdventData> _profile;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<Engine::Image> _image;
    Engine::Ref<Engine::Picture> _comingSoonSprite, _unlockedSprite;
    Engine::Ref<Engine::SceneObject> _menuClosedState;  // active while the panel around the button is closed
    AssetReferenceScene _calendarScene;
    Engine::Ref<GameEvent_SceneLoad> _eventSceneDoLoad;
    AssetReferenceScene _hostScene;
    Engine::Ref<Tidewell::VorUziv::Audio::AudioBus> _audioBus;
    AdventAudioReference _sfxTap;

    std::optional<AdventTitleButtonLook> _look;
    bool _loading = false;  // until the button is enabled again
    bool _clockRunning = false;
    bool _resolveFailed = false;
    double _lastClockRefreshTime = -std::numeric_limits<double>::infinity();
};

}  // namespace TC::World::Game::AdventCalendar
