#pragma once
#include "engine/data/loading.h"
#include "engine/ui/popup.h"
#include "hub/activity_config.h"
#include "hub/video/film_overlay.h"
#include "hub/video/vimeo_player.h"

namespace Hub {

// Plays the hub's films and songs over the present scene, which holds one, made from the template "video/player". A
// song is offered with and without words to read along.
//
//     _player->Event_VideoExit.Add(this, &Menu::Return);
//     _player->Event_VideoFinished.Add(this, &Menu::Reward);
//     _player->OpenSong(activity);
//
// At the end of a film the player closes: Event_VideoExit comes first, Event_VideoFinished second. HasPlayedToEnd tells
// already when the first one comes whether the film was left.
class VideoPlayerVimeoManager final : public FilmOverlay {
public:
    void OpenVideo(ActivityConfig& config);                      // as this region gets it
    void OpenSong(ActivityConfig& config);                       // with a choice, if there is one
    void OpenVideo(ActivityConfig& config, bool lyricsEnabled);  // a song
    void OpenVideo(const std::string& url);                      // a link; an empty one does nothing
    void CloseVideo();

    bool HasPlayedToEnd() const { return _hasPlayedToEnd; }  // the last film that was opened

    void SelectVideoType(bool enableLyrics);
    void UE_RetryVideo();
    void UE_CloseVideo() { CloseVideo(); }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    void OnNews(Engine::Film::News news) override;
    void StartPlaying(const std::string& link);
    Engine::Task<> PlayVideo(std::string link);
    Engine::Task<> WaitForSign();
    void StopPlaying();
    void ShowErrorPopup();

    Engine::Ref<VimeoPlayer> vimeoPlayer;
    int vimeoResolution = 360;
    Layer _selection;
    Engine::AssetReference voParentsSingAlong;
    Engine::Ref<Engine::Popup> _errorPopup;
    float _errorTimeout = 15;  // seconds in which the film has to give a first sign

    Engine::Task<> playVideoRoutine, errorRoutine;
    Engine::Ref<ActivityConfig> activityConfig;
    std::string _link;  // what was opened without an activity
    bool _hasPlayedToEnd = false;
};

}  // namespace Hub
