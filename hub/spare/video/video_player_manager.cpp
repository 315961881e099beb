/*
 * Loads a film by its path and plays it in the frame of FilmOverlay. OpenVideo starts a routine
 * that asks the server for the file, opens it and plays it; news from the film then closes the
 * frame or sets off the MP4 attempt. currentVideoURL names the film being loaded or shown.
 * IsMp4Only is shared and decides for later films, while _isMp4 belongs to the present one.
 */
#include "hub/spare/video/video_player_manager.h"

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/net/http.h"
#include "engine/time/wait.h"

namespace Hub {

using namespace Engine;

static const Registered<VideoPlayerManager> registered;

bool VideoPlayerManager::IsMp4Only = false;
static const AtStart reset([] { VideoPlayerManager::IsMp4Only = false; });

void VideoPlayerManager::Describe(Fields& field) {
    FilmOverlay::Describe(field);
    FIELDS(field, CDN_URL, CDN_URL_MP4);
    field.Method("UE_CloseVideo", this, &VideoPlayerManager::UE_CloseVideo);
}

void VideoPlayerManager::OpenVideo(const std::string& url) {
    // An older routine may still wait for its answer, and would then open its film over the new
    // one.
    playVideoRoutine.End();
    ResetVideoPlayer();
    playVideoRoutine = Start(PlayVideo(url));
}

void VideoPlayerManager::UE_CloseVideo() {
    CloseVideo();
    Event_VideoExit.Raise();
}

// Raises no event itself: the button adds Event_VideoExit, and the end of the film adds
// Event_VideoFinished.
void VideoPlayerManager::CloseVideo() {
    StopVideo();
    ShowPicture(false);
    _video.Hide(Ease::OutSine);
}

void VideoPlayerManager::StopVideo() {
    playVideoRoutine.End();
    _film->Close();
    currentVideoURL.clear();
}

Task<> VideoPlayerManager::PlayVideo(std::string url) {
    _video.Show();
    co_await EndOfFrame();
    ShowLoading();
    const bool isLoaded = co_await LoadVideoFile(url);
    if (!isLoaded) {
        // LoadVideoFile sets the path before it loads. Left there, it would make the next try of
        // this film count as loaded.
        currentVideoURL.clear();
        Log::Error("[VideoTimelineManager] Video is invalid. URL={0}", url);
        co_return;
    }
    co_await EndOfFrame();
    _film->Play();
}

Task<bool> VideoPlayerManager::LoadVideoFile(std::string url) {
    if (url == currentVideoURL) co_return true;
    _film->Close();
    currentVideoURL = url;
    _isMp4 = IsMp4Only;
    const Task<bool> load = IsMp4Only ? LoadMp4Video(url) : PlayVideoFile(CDN_URL + url);
    co_return co_await load;
}

Task<bool> VideoPlayerManager::PlayVideoFile(std::string address) {
    // Asks for the headers alone, so a missing film is noticed before the player opens it. Any
    // status but 200 counts as missing.
    const HttpRequest question{.method = HttpMethod::Head, .url = address, .timeout = 5};
    const HttpResponse answer = co_await Http::Send(question);
    const bool exists = answer.hasConnection && answer.status == 200;
    if (exists) _film->Open(address);
    else Log::Error("[VideoPlayerManager] LoadVideoFile: Error with the URL. URL={0}", address);
    co_return exists;
}

// MP4 files

// A path is a folder of six letters, a folder for the kind of stream, and the name of the film.
std::optional<std::string> VideoPlayerManager::Mp4PathOf(const std::string& path) {
    constexpr std::size_t folder = 6, streams = 6, ending = 4;
    if (path.size() <= folder + streams + ending) return {};
    // For "nature/hls01/whale.m3u8", 23 characters long, this takes "nature", then 7 characters
    // from position 12, "/whale.", and adds "mp4". The slash and the dot come from the path
    // itself.
    return path.substr(0, folder) + path.substr(folder + streams, path.size() - folder - streams - ending) + "mp4";
}

Task<bool> VideoPlayerManager::LoadMp4Video(std::string path) {
    Log::Info(">>>>>>>>>>>>>>>> LOADING MP4:{0}", path);
    // Set before the path is checked, so later films skip the stream even if this one has no MP4
    // path.
    IsMp4Only = _isMp4 = true;
    const std::optional<std::string> file = Mp4PathOf(path);
    if (!file) {
        Log::Error("[VideoPlayerManager] LoadVideoFile: Error with the URL. URL={0}", path);
        co_return false;
    }
    co_return co_await PlayVideoFile(CDN_URL_MP4 + *file);
}

Task<> VideoPlayerManager::PlayMp4Instead(std::string path) {
    currentVideoURL = path;
    ShowLoading();
    const bool isLoaded = co_await LoadMp4Video(path);
    if (isLoaded) _film->Play();
    else currentVideoURL.clear();
}

void VideoPlayerManager::OnNews(Film::News news) {
    FilmOverlay::OnNews(news);
    if (news == Film::News::Finished) {
        CloseVideo();
        Event_VideoFinished.Raise();
    } else if (news == Film::News::Failed) {
        // Copied first, because StopVideo clears it.
        const std::string path = currentVideoURL;
        StopVideo();
        // Only a failed stream gets a second try. A failed MP4 file ends here, or it would be
        // tried for ever.
        if (!_isMp4) playVideoRoutine = Start(PlayMp4Instead(path));
    }
}

}  // namespace Hub
