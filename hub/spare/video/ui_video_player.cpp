/*
 * Plays a film through a player that Play adds to the image's object when there is none and keeps
 * for later calls. Stop destroys it, so the next Play makes a new one.
 */
#include "hub/spare/video/ui_video_player.h"

#include "engine/base/log.h"

namespace Hub {

using namespace Engine;

static const Registered<UIVideoPlayer> registered;

void UIVideoPlayer::Describe(Fields& field) {
    FIELDS(field, image, videoToPlay, autoPlay);
    field.Method("Play", this, &UIVideoPlayer::Play);
}

void UIVideoPlayer::OnFirstFrame() {
    if (autoPlay) Play();
}

void UIVideoPlayer::Play() {
    if (!videoPlayer) {
        videoPlayer = image->Object().Add<Film>();
        // Added along with the player, so that a replay does not report its end twice.
        videoPlayer->onNews.Add(this, &UIVideoPlayer::OnNews);
    }
    videoPlayer->Open(videoToPlay);
    videoPlayer->Play();
}

void UIVideoPlayer::Stop() {
    Destroy(videoPlayer);
    videoPlayer = nullptr;
}

void UIVideoPlayer::OnNews(Film::News news) {
    if (news != Film::News::Finished && news != Film::News::Failed) return;
    Log::Info("Done Playing Video");
    Event_VideoComplete.Raise();
}

}  // namespace Hub
