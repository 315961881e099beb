#pragma once
#include <vector>

#include "engine/scene/state_machine.h"
#include "hub/filter/filter_menu_group.h"
#include "hub/video/video_player_vimeo_manager.h"

namespace Hub {

// The menu of one category: films, stories, songs or games, in rows of pictures. Which one it is the main menu has
// said; each category is a state.
class FilterMenuManager : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnLateUpdate() override;

    const Engine::Template& PrefabThumbnail() const { return *_prefabThumbnail; }
    const std::vector<Engine::Ref<FilterMenuGroup>>& MenuGroups() const { return _groups; }
    Engine::SceneObject* LoadingPopup() const { return _loadingPopup.Get(); }

    void Open(ActivityConfig& config);
    void OnBackClick();
    void UpdateViewed();

private:
    void OpenStory(ActivityConfig& config);
    void OpenGames(ActivityConfig& config);
    void OpenVideo(ActivityConfig& config);
    void OpenSongs(ActivityConfig& config);
    void OnVideoExit();
    void StopMusic();
    void PlayMusic();
    void Fit();

    Engine::Ref<Engine::Template> _prefabThumbnail;
    Engine::Ref<Engine::SceneObject> _loadingPopup;  // until the menu is there
    Engine::Ref<Engine::SceneObject> _stateVideo, _stateSongs, _stateStories, _stateGames;
    std::vector<Engine::Ref<FilterMenuGroup>> _groups;
    Engine::Ref<Engine::Rect> _screen, _ridge;  // the ridge is above the rows, with the category's sign
    Engine::Ref<Engine::SceneObject> _sign;
    Engine::Vec2 _fittedTo;  // the screen that the menu is laid out for
    Engine::Ref<VideoPlayerVimeoManager> _videoPlayer;
    Engine::AssetReference _music;
};

// A category: fills the rows, and says what they are.
class StateFilterMenu : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    Engine::Task<> Build();
    void Introduce();

    Engine::Ref<Engine::SceneObject> _icon;  // the only one that is seen among those next to it
    Engine::AssetReference _activityListAsset;
    Engine::AssetReference _voIntro;
    float _voDelay = 1;
};

}  // namespace Hub
