/*
 * Tests three ways of showing films: the player for links and songs, the player for streams with
 * files as a fallback, and the trailer with its store button behind a gate for parents. Events are
 * collected in strings or counters and compared after simulated time has passed. Most films come
 * from a short local one, and requests to the net are answered inside the test. Only the film
 * service is reached over a real connection, so that test waits for a log line instead of a fixed
 * time.
 */
#include "hub/video/video_player_vimeo_manager.h"

#include "engine/net/http.h"
#include "hub/popups/parent_gate.h"
#include "hub/spare/video/video_player_manager.h"
#include "hub/spare/video/video_trailer.h"
#include "tests/hub/hub_app.h"
#include "tests/loopback_server.h"
#include "tests/short_film.h"

namespace Hub {
namespace {

using namespace Engine;

// Referable lets the fixture itself be the owner of the callbacks it adds to the player's events.
struct VideoPlayerTest : testing::Test, Referable {
    VideoPlayerTest() {
        SceneObject& made = app.Make("video/player");
        made.Rename("Player");
        player = made.Get<VideoPlayerVimeoManager>();
        // Whether the film reached its end is asked during the exit event, so the player must know
        // the answer before it raises the event.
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
    // An empty link opens nothing, and the player must still be ready for the next one.
    player->OpenVideo("");
    app.Run(0.1f);
    EXPECT_FALSE(IsShown("Film"));
    player->OpenVideo(film.address);
    app.Run(0.7f);
    EXPECT_TRUE(IsShown("Film"));
    EXPECT_FALSE(IsShown("Film/Loading"));
    // The frame takes its shape from the film, so this is known only once the film has loaded.
    EXPECT_EQ(app["Player"].Find("Film/Frame")->Get<Rect>()->aspect, 2);
    player->UE_TogglePause();
    EXPECT_FALSE(IsShown("Film/Pause")) << "so soon, that tap was meant for what has opened the film";
    app.Run(2);
    // The exit comes before the finish. Code that listens to both can rely on this order.
    EXPECT_EQ(told, "exit at the end, finished, ");
    EXPECT_FALSE(IsShown("Film"));
}

TEST_F(VideoPlayerTest, OffersASongWithAndWithoutWords) {
    auto song = Content::Find<ActivityConfig>("activities/song_meadow");
    ASSERT_TRUE(song);
    const ShortFilm film;
    // A film is played to its end first, so that the player has something to forget. If it kept
    // that, closing the song below would be told as "exit at the end".
    player->OpenVideo(film.address);
    app.RunUntil([this] { return !told.empty(); });
    told.clear();
    player->OpenSong(*song);
    app.Run(0.6f);
    EXPECT_TRUE(IsShown("Choice"));
    EXPECT_FALSE(IsShown("Film"));
    // The song counts as viewed as soon as the choice opens, before any film has been started.
    EXPECT_TRUE(song->Viewed());
    player->UE_CloseVideo();
    app.Run(1);
    EXPECT_FALSE(IsShown("Choice"));
    EXPECT_EQ(told, "exit, ");

    player->OpenSong(*Content::Find<ActivityConfig>("activities/film_meadow"));  // as when it is tried again
    app.Run(0.1f);
    EXPECT_FALSE(IsShown("Choice")) << "a film is the same with and without words";
    EXPECT_TRUE(IsShown("Film"));
}

TEST_F(VideoPlayerTest, OpensTheSameLinkAgainAfterAProblem) {
    // Both messages have to be announced before the link is opened.
    app.ExpectError("films/none can't be shown");
    app.ExpectError("[VideoPlayerVimeoManager] Error.");
    player->OpenVideo("films/none");
    app.Run(0.5f);
    EXPECT_TRUE(IsShown("Problem"));
    // Trying again uses the link the player has kept. The film part comes back at once, and the
    // problem returns after the second failure.
    player->UE_RetryVideo();
    app.Run(0.1f);
    EXPECT_TRUE(IsShown("Film"));
    app.Run(0.5f);
    EXPECT_TRUE(IsShown("Problem"));
    player->UE_CloseVideo();
    app.Run(1);
    EXPECT_FALSE(IsShown("Problem"));
    // One exit for the whole visit and no finish: a failed attempt raises neither by itself.
    EXPECT_EQ(told, "exit, ");
}

TEST_F(VideoPlayerTest, SaysWhyTheFilmServiceHasNothing) {
    // This name leads to no server, so the request fails and the reason follows in the log.
    Content::Find<FilmService>("services/films")->address = "films.test";
    player->OpenVideo("whale");
    app.Await([this] { return app.HasLogged("says nothing about \"whale\": "); });

    // The answer is 1 << 20, that is 1048576, opening brackets: too long to be accepted, and
    // deeply nested if it were ever parsed. The server has to live until the log line has come.
    const LoopbackServer server(LoopbackServer::Answer("200 OK", std::string(1 << 20, '[')));
    Content::Find<FilmService>("services/films")->address = server.url;
    player->OpenVideo("shark");
    app.Await([this] { return app.HasLogged("says nothing about \"shark\": the answer is too long"); });
}

TEST_F(VideoPlayerTest, SaysNothingMoreOnceItIsClosed) {
    player->OpenVideo("whale");  // there is no service to ask, so nothing ever comes
    app.Run(5);
    player->UE_CloseVideo();
    // Long enough for a wait that was still running to give up. Closing has to end that wait, or
    // the problem would appear over whatever the child does next.
    app.Run(15);
    EXPECT_FALSE(IsShown("Problem"));

    player->OpenSong(*Content::Find<ActivityConfig>("activities/song_meadow"));
    app.Run(0.5f);
    EXPECT_NE(app.Sounds().find("sing_along"), std::string::npos);
    player->UE_CloseVideo();
    app.Run(0.1f);
    // The voice that invites to sing must fall silent with the player, within a tenth of a second.
    EXPECT_EQ(app.Sounds().find("sing_along"), std::string::npos);
}

// A player of streams on a canvas of its own; the net has what `Has` says.
struct StreamTest : testing::Test, Referable {
    StreamTest() {
        // The parts are laid out next to the player and joined by paths from the root. The two
        // addresses differ in one folder, which tells in the record of requests whether a stream
        // or a file was asked for.
        app.Put("scenes", "streams", R"({ "Canvas": {}, "children": {
            "Film": { "CanvasGroup": {}, "children": { "Frame": { "Rect": {}, "children": { "Picture": { "Image": {}, "Film": {} } } } } },
            "Loading": {}, "Pause": {},
            "Player": { "Hub.VideoPlayerManager": {
                "CDN_URL": "films/stream/", "CDN_URL_MP4": "films/file/", "videoCanvasGroup": "/Film", "videoHolder": "/Film/Frame",
                "_film": "/Film/Frame/Picture", "loadingIcon": "/Loading", "pauseIcon": "/Pause", "aspectRatioFitter": "/Film/Frame" } } } })");
        app.Open("streams");
        Http::Serve("films/", [this](const HttpRequest& request) {
            // Cuts off the six characters of "films/", so a request is noted as "stream/..." or
            // "file/...".
            asked += request.url.substr(6) + " ";
            // The flag is read at each request, so a test can change it after the player is made.
            // The answer has no body: a film may exist here but can't be played.
            return HttpResponse{.status = exists ? 200 : 404};
        });
        player = app.Get<VideoPlayerManager>("Player");
    }

    HubApp app;
    Ref<VideoPlayerManager> player;
    bool exists = false;
    std::string asked;
};

TEST_F(StreamTest, AsksWhetherAFilmExistsAndAsksAgainTheNextTime) {
    app.ExpectError("LoadVideoFile: Error with the URL");
    app.ExpectError("Video is invalid. URL=nature/hls01/whale.m3u8");
    for (int i = 0; i < 2; ++i) {
        player->OpenVideo("nature/hls01/whale.m3u8");
        app.Run(0.5f);
    }
    // A film that is missing once isn't remembered as missing; the second opening asks again.
    EXPECT_EQ(asked, "stream/nature/hls01/whale.m3u8 stream/nature/hls01/whale.m3u8 ");
    // Missing is not the same as broken, so the player goes on using streams.
    EXPECT_FALSE(VideoPlayerManager::IsMp4Only);
}

// The path of a film is a folder of six letters, one for the kind of stream, and a name.
TEST_F(StreamTest, TakesFilesOnceAStreamHasBroken) {
    // The middle folder is dropped and the ending changed. A path without folders has no such
    // counterpart, and the result is empty.
    EXPECT_EQ(VideoPlayerManager::Mp4PathOf("nature/hls01/whale.m3u8"), "nature/whale.mp4");
    EXPECT_EQ(VideoPlayerManager::Mp4PathOf("whale.m3u8"), std::nullopt);

    app.ExpectError("can't be shown");
    // Now the stream is found but fails to play, which makes the player ask for the file of the
    // same film.
    exists = true;
    player->OpenVideo("nature/hls01/whale.m3u8");
    app.Run(2);
    EXPECT_EQ(asked, "stream/nature/hls01/whale.m3u8 file/nature/whale.mp4 ");
    // The switch is static and holds for the films after this one, so the next is asked for as a
    // file straight away.
    EXPECT_TRUE(VideoPlayerManager::IsMp4Only);
    asked.clear();
    player->OpenVideo("nature/hls01/shark.m3u8");
    app.Run(0.5f);
    EXPECT_EQ(asked, "file/nature/shark.mp4 ");
}

TEST(Trailer, ShowsTheWayToTheStoreLateAndOnlyToGrownUps) {
    HubApp app;
    const ShortFilm film;
    // The text is cut in two to put the film's address in, so the film has to be made before the
    // scene.
    app.Put("scenes", "trailer",
            R"({ "Canvas": {}, "children": { "Trailer": {
        "Hub.VideoTrailer": { "modalBlock": "Night", "panel": "Window", "hiddenBuyButton": "Window/Store", "hiddenBuyButtonDelay": 2,
            "uiVideoPlayer": "Window/Picture", "parentGatePrefab": "gate/code" },
        "children": { "Night": { "Image": {} }, "Window": { "Rect": {}, "children": {
            "Picture": { "Image": {}, "Hub.UIVideoPlayer": { "image": ".", "videoToPlay": ")" +
                film.address + R"(" } },
            "Store": { "Image": {}, "Button": "../..:OnClick_OpenStoreLink" } } } } } } })");
    app.Open("trailer");
    auto& trailer = app.Get<VideoTrailer>("Trailer");
    int completed = 0, opened = 0;
    trailer.VideoPlayer()->Event_VideoComplete.Add(&app, [&completed] { ++completed; });
    trailer.Event_OpenURL.Add(&app, [&opened] { ++opened; });
    // The button's delay is 2 seconds: still closed at 1.8, open at 3.3. The film has ended once
    // by then.
    app.Run(1.8f);
    EXPECT_FALSE(app.Get<Button>("Trailer/Window/Store").isInteractable);
    app.Run(1.5f);
    EXPECT_TRUE(app.Get<Button>("Trailer/Window/Store").isInteractable);
    EXPECT_EQ(completed, 1);

    trailer.OnClick_OpenStoreLink();
    auto* gate = Scenes::FindFirst<ParentGate>();
    ASSERT_TRUE(gate);
    // The click only brings up the gate. The link counts as opened when the gate reports success,
    // not before.
    EXPECT_EQ(opened, 0);
    gate->Event_Success.Raise(true);
    EXPECT_EQ(opened, 1);
    app.Run(0.6f);
    // The gate is looked up anew, since the pointer from before must not be used once the gate has
    // gone.
    EXPECT_FALSE(Scenes::FindFirst<ParentGate>());
    trailer.OnClick_Close();
    app.Run(0.5f);
    EXPECT_FALSE(Scenes::FindFirst<VideoTrailer>());
}

}  // namespace
}  // namespace Hub
