#include "hub/video/video_player_vimeo_manager.h"

#include "tests/hub/hub_app.h"
#include "tests/short_film.h"

namespace Hub {
namespace {

using namespace Engine;

struct VideoPlayerTest : testing::Test, Referable {
    VideoPlayerTest() {
        SceneObject& made = app.Make("video/player");
        made.Rename("Player");
        player = made.Get<VideoPlayerVimeoManager>();
        player->Event_VideoExit.Add(this,
                                    [this] { told += player->HasPlayedToEnd() ? "exit at the end, " : "exit, "; });
        player->Event_VideoFinished.Add(this, [this] { told += "finished, "; });
        app.Run(0.2f);
    }
    bool IsShown(std::string_view part) { return app["Player"].Find(part)->IsActive(); }

    HubApp app;
    Ref<VideoPlayerVimeoManager> player;
    std::string told;
};

TEST_F(VideoPlayerTest, PlaysALinkToItsEnd) {
    const ShortFilm film;
    player->OpenVideo("");
    app.Run(0.1f);
    EXPECT_FALSE(IsShown("Film"));
    player->OpenVideo(film.address);
    app.Run(0.7f);
    EXPECT_TRUE(IsShown("Film"));
    EXPECT_FALSE(IsShown("Film/Loading"));
    EXPECT_EQ(app["Player"].Find("Film/Frame")->Get<Rect>()->aspect, 2);
    app.Run(2);
    EXPECT_EQ(told, "exit at the end, finished, ");
    EXPECT_FALSE(IsShown("Film"));
}

TEST_F(VideoPlayerTest, OffersASongWithAndWithoutWords) {
    auto* song = Content::Find<ActivityConfig>("activities/song_meadow");
    ASSERT_TRUE(song);
    player->OpenSong(*song);
    app.Run(0.6f);
    EXPECT_TRUE(IsShown("Choice"));
    EXPECT_FALSE(IsShown("Film"));
    EXPECT_TRUE(song->Viewed());
    player->UE_CloseVideo();
    app.Run(1);
    EXPECT_FALSE(IsShown("Choice"));
    EXPECT_EQ(told, "exit, ");
}

TEST_F(VideoPlayerTest, OpensTheSameLinkAgainAfterAProblem) {
    app.ExpectError("films/none can't be shown");
    app.ExpectError("[VideoPlayerVimeoManager] Error.");
    player->OpenVideo("films/none");
    app.Run(0.5f);
    EXPECT_TRUE(IsShown("Problem"));
    player->UE_RetryVideo();
    app.Run(0.1f);
    EXPECT_TRUE(IsShown("Film"));
    app.Run(0.5f);
    EXPECT_TRUE(IsShown("Problem"));
    player->UE_CloseVideo();
    app.Run(1);
    EXPECT_FALSE(IsShown("Problem"));
    EXPECT_EQ(told, "exit, ");
}

}  // namespace
}  // namespace Hub
