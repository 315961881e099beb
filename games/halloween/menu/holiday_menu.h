#pragma once
#include <string>
#include <vector>

#include "engine/scene/state_machine.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "games/halloween/menu/holiday_menu_button.h"
#include "hub/video/video_player_vimeo_manager.h"

// The menu of a holiday lies over the main menu. It opens from a button that slides in while the season is on, and
// shows games and films. Each of its states is a child of a state machine:
//     Initialise -> Closed -> HandleOpen -> Opened -> HandleClose -> Closed
namespace TC::World::Halloween {

// Beside the state machine: begins with the first state.
class HolidayMenuLogic final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;

private:
    Engine::Ref<Engine::StateMachine> _stateMachine;
    Engine::Ref<Engine::SceneObject> _initialiseState;
};

class HolidayMenuState : public Engine::Component {
protected:
    void Enter(const Engine::Ref<Engine::SceneObject>& state) const;
};

// A state that moves the panel and the shade behind it.
class HolidayMenuMotion : public HolidayMenuState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    void Show(bool isThere, float scale, float opacity) const;  // at once

    Engine::Ref<Engine::SceneObject> _menuRoot, _menuPanel;
    Engine::Ref<Engine::Image> _menuBackground;
    float _scaleDuration = 0.3f, _opacityDuration = 0.2f;
    Engine::Tween _scaleTween, _opacityTween;
};

// The holiday's button slides in.
class HolidayMenuInitialise final : public HolidayMenuMotion {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void GoOn() { Enter(_nextState); }

    Engine::Ref<Engine::SceneObject> _nextState, _buttonRoot;
    Engine::Ref<Engine::Rect> _button;
    Engine::Vec2 _buttonTargetPos;
    float _buttonShowDelay = 0;
    Engine::Tween _tween;
};

class HolidayMenuClosed final : public HolidayMenuState {
public:
    void Describe(Engine::Fields& field) override;
    void UE_OnHolidayButtonPressed();

private:
    Engine::Ref<Engine::SceneObject> _handleOpenState;
};

struct HolidayMenuSettings {
    void Describe(Engine::Fields& field) { field("_scrollable", scrollable); }
    bool scrollable = false;
};

class HolidayMenuOpened final : public HolidayMenuState {
public:
    void PreloadContent();  // gets everything on the panel ready to be seen
    void ResetScroll();
    void UE_OnCloseButtonPressed();

    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnMenuButtonPressed(HolidayMenuButton& button);
    void LaunchGame(const Engine::AssetReference& scene);
    void PlayVideo(const std::string& video);
    void OnVideoExit();

    HolidayMenuSettings _settings;
    Engine::Ref<Engine::SceneObject> _handleCloseState;
    Engine::Ref<Hub::VideoPlayerVimeoManager> _videoPlayer;
    std::vector<Engine::Ref<HolidayMenuButton>> _menuButtons;
    Engine::Ref<Engine::ScrollView> _scrollRect;  // may be left out, as in the state that follows
    Engine::Listening _film;                      // its end, while one plays
};

class HolidayMenuHandleOpen final : public HolidayMenuMotion {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowPanel();
    void GoOn() { Enter(_openedState->Object()); }

    Engine::Ref<HolidayMenuOpened> _openedState;
    Engine::Ref<Engine::ScrollView> _scrollRect;
    float _targetOpacity = 0.6f;
};

class HolidayMenuHandleClose final : public HolidayMenuMotion {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void GoOnWhenBothAreOver();

    Engine::Ref<Engine::SceneObject> _closedState;
    Engine::Ref<HolidayMenuOpened> _openedState;
};

}  // namespace TC::World::Halloween
