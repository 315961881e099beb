/*
 * Takes a film from opening to closing. The ways to open one lead to StartPlaying, which stops
 * what ran before and starts PlayVideo; a song in two versions first waits for a choice in the
 * selection layer. PlayVideo hands the link to the player and starts a timer, which brings up the
 * error popup unless news of the film comes first. OnNews ends that timer, and closes the player
 * when the film has finished.
 */
#include "hub/video/video_player_vimeo_manager.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"

namespace Hub {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<VideoPlayerVimeoManager> registered;

void VideoPlayerVimeoManager::Describe(Fields& field) {
    FilmOverlay::Describe(field);
    FIELDS(field, vimeoPlayer, vimeoResolution);
    field("selectionCanvasGroup", _selection.canvasGroup);
    field("buttonHolder", _selection.holder);
    FIELDS(field, voParentsSingAlong, _errorPopup, _errorTimeout);
    field.Method("SelectVideoType", this, &VideoPlayerVimeoManager::SelectVideoType);
    field.Method("UE_RetryVideo", this, &VideoPlayerVimeoManager::UE_RetryVideo);
    field.Method("UE_CloseVideo", this, &VideoPlayerVimeoManager::UE_CloseVideo);
}

void VideoPlayerVimeoManager::OnCreated() {
    FilmOverlay::OnCreated();
    _selection.Reset();
    // The player sends the token it is given here, so a later change in the service needs another
    // Init.
    vimeoPlayer->Init(vimeoPlayer->Service().token);
    vimeoPlayer->resolution = vimeoResolution;
}

// What to play

void VideoPlayerVimeoManager::OpenVideo(ActivityConfig& config) {
    activityConfig = config;
    config.SetViewed(true);
    StartPlaying(config.GetVideoPath());
}

void VideoPlayerVimeoManager::OpenSong(ActivityConfig& config) {
    Log::Info("Open Song");
    const std::string &withWords = config.PathFull(), &without = config.PathClip();
    // Without two different versions there is nothing to choose, and the song plays like a film.
    if (withWords.empty() || without.empty() || withWords == without) return OpenVideo(config);
    activityConfig = config;
    config.SetViewed(true);
    StopPlaying();
    _hasPlayedToEnd = false;
    ResetVideoPlayer();
    _selection.Show();
    AudioManager::Say(voParentsSingAlong);
}

void VideoPlayerVimeoManager::OpenVideo(ActivityConfig& config, bool lyricsEnabled) {
    Log::Info("Open Video with {0}", lyricsEnabled);
    config.SetViewed(true);
    StartPlaying(config.GetVideoPath(lyricsEnabled));
}

void VideoPlayerVimeoManager::OpenVideo(const std::string& url) {
    if (url.empty()) return;
    // An empty activityConfig is what tells UE_RetryVideo to go back to _link.
    activityConfig = nullptr;
    _link = url;
    StartPlaying(url);
}

void VideoPlayerVimeoManager::SelectVideoType(bool enableLyrics) {
    if (activityConfig) OpenVideo(*activityConfig, enableLyrics);
}

void VideoPlayerVimeoManager::UE_RetryVideo() {
    _errorPopup->TurnOff();
    // Goes through OpenSong, so a song with two versions offers its choice again.
    if (activityConfig) OpenSong(*activityConfig);
    else OpenVideo(std::string(_link));
}

// Playing

void VideoPlayerVimeoManager::StartPlaying(const std::string& link) {
    StopPlaying();
    _hasPlayedToEnd = false;
    if (_selection.canvasGroup->Object().IsActive()) _selection.Hide(Ease::OutSine);
    ResetVideoPlayer();
    playVideoRoutine = Start(PlayVideo(link));
}

// Takes the link by value, because the routine goes on after the caller's string may be gone.
Task<> VideoPlayerVimeoManager::PlayVideo(std::string link) {
    _video.Show();
    // If StopPlaying comes during this wait, the routine ends before the player is asked for the
    // film.
    co_await EndOfFrame();
    ShowLoading();
    vimeoPlayer->PlayVideo(link);
    errorRoutine = Start(WaitForSign());
}

Task<> VideoPlayerVimeoManager::WaitForSign() {
    co_await Seconds(_errorTimeout);
    ShowErrorPopup();
}

// Nothing of it comes later: no picture, no problem, no voice.
void VideoPlayerVimeoManager::StopPlaying() {
    playVideoRoutine.End();
    errorRoutine.End();
    vimeoPlayer->Stop();
    if (auto audio = AudioManager::Instance()) audio->Stop(voParentsSingAlong.Key());
}

void VideoPlayerVimeoManager::OnNews(Film::News news) {
    // News of whatever kind counts as the sign that WaitForSign is waiting for, even a failure,
    // which shows the popup itself.
    errorRoutine.End();
    FilmOverlay::OnNews(news);
    if (news == Film::News::Failed) ShowErrorPopup();
    if (news != Film::News::Finished) return;
    // Has to be set before CloseVideo, which raises Event_VideoExit while listeners may already
    // ask for it.
    _hasPlayedToEnd = true;
    CloseVideo();
    Event_VideoFinished.Raise();
}

void VideoPlayerVimeoManager::CloseVideo() {
    StopPlaying();
    ShowPicture(false);
    _video.Hide();
    _selection.Hide();
    if (_errorPopup->IsOn()) _errorPopup->TurnOff();
    Event_VideoExit.Raise();
}

void VideoPlayerVimeoManager::ShowErrorPopup() {
    // Stops the search too, so a late answer can't start the film behind the popup.
    vimeoPlayer->Stop();
    _errorPopup->TurnOn();
    Log::Error(this, "[VideoPlayerVimeoManager] Error.");
}

}  // namespace Hub
