#pragma once
#include <optional>
#include <string>

#include "hub/video/film_overlay.h"

namespace Hub {

// Streams the app's own films by their path ("nature/hls01/whale.m3u8") over the present scene. When a stream breaks,
// it and all later films of this run come as MP4 files instead.
class VideoPlayerManager final : public FilmOverlay {
public:
    void OpenVideo(const std::string& url);
    void UE_CloseVideo();
    void CloseVideo();
    void StopVideo();  // the frame stays

    static bool IsMp4Only;
    // "nature/whale.mp4"; none for a path that has no such file.
    static std::optional<std::string> Mp4PathOf(const std::string& path);

    void Describe(Engine::Fields& field) override;

private:
    void OnNews(Engine::Film::News news) override;
    Engine::Task<> PlayVideo(std::string url);
    Engine::Task<bool> LoadVideoFile(std::string url);
    Engine::Task<bool> LoadMp4Video(std::string path);
    Engine::Task<bool> PlayVideoFile(std::string address);
    Engine::Task<> PlayMp4Instead(std::string path);

    std::string CDN_URL, CDN_URL_MP4;  // what comes before the path
    Engine::Task<> playVideoRoutine;
    std::string currentVideoURL;
    bool _isMp4 = false;  // the present film
};

}  // namespace Hub
