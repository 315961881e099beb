/*
 * Plays short films made on the spot on an Image, and checks the news they send, their sound, and
 * how they cope with servers that break off or never answer. The fixture records all news in
 * order, so a test compares the whole list and thereby also notices news that is sent twice. One
 * test reads a film directly with FilmReader, without a clock or a screen, and another opens a
 * bare FilmStream.
 */
#include "engine/film/film.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <future>

#include "engine/data/content.h"
#include "engine/data/workers.h"
#include "engine/draw/pixels.h"
#include "engine/film/film_reader.h"
#include "engine/film/film_stream.h"
#include "engine/sound/sound_mixer.h"
#include "engine/ui/image.h"
#include "tests/loopback_server.h"
#include "tests/short_film.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

struct FilmTest : testing::Test, Referable {
    FilmTest() {
        // The fixture is Referable so that it can be named as the owner of this listener.
        film.onNews.Add(this, [this](Film::News event) { news.push_back(event); });
    }

    TestApp app{R"({ "Canvas": {}, "children": { "Screen": { "Image": {}, "Film": {} } } })"};
    // Refers into app, which must therefore be declared before it.
    Film& film = app.Get<Film>("Screen");
    std::vector<Film::News> news;
};

TEST_F(FilmTest, PlaysPicturesAndSoundToTheEnd) {
    const ShortFilm made;
    film.Open(made.address);
    app.Run(0.3f);
    EXPECT_EQ(news, std::vector{Film::News::Ready});  // it waits

    film.Play();
    app.Run(0.5f);
    EXPECT_EQ(film.Size(), Vec2(64, 32));
    EXPECT_GT(SoundMixer::Loudest(), 0.3f);
    const Pixels shown = Pixels::Of(*app.Get<Image>("Screen").picture);
    EXPECT_GT(shown.At(30, 10)[0], 230);
    EXPECT_LT(shown.At(30, 10)[1], 25);

    film.Pause();
    const double paused = film.Position();
    app.Run(1);
    EXPECT_NEAR(film.Position(), paused, 0.05);
    EXPECT_EQ(SoundMixer::Loudest(), 0);

    // Going on after a pause isn't a new start: Started is in the list below just once.
    film.Play();
    app.Run(1);
    const std::vector all{Film::News::Ready, Film::News::Resized, Film::News::Started, Film::News::Finished};
    EXPECT_EQ(news, all);
}

TEST_F(FilmTest, StaysSilentOnceItIsClosed) {
    const ShortFilm made;
    film.Open(made.address);
    film.Play();
    app.Run(0.4f);
    film.Close();
    // Cleared after Close, so that only news that comes later counts.
    news.clear();
    app.Run(0.2f);
    EXPECT_EQ(SoundMixer::Loudest(), 0);
    app.Run(1);
    EXPECT_TRUE(news.empty());
    EXPECT_FALSE(app.Get<Image>("Screen").picture);
}

// Counts the pictures of a film as fast as they can be read. A read may bring sound alone, which
// leaves the pixels empty and isn't counted.
static int PicturesOf(const std::string& address) {
    const std::atomic<bool> isWanted = true;
    FilmReader reader(address, isWanted);
    FilmFrame picture;
    std::vector<std::int16_t> sound;
    int count = 0;
    while (reader.Read(picture, sound)) count += !picture.pixels.empty();
    return count;
}

// As after a long pause.
TEST_F(FilmTest, IsReadToItsEndWhenItsServerGivesUpMeanwhile) {
    const ShortFilm made;
    const std::string path = Content::Folder() + "/" + made.address + ".mp4";
    std::ifstream file(path, std::ios::binary);
    const std::string bytes(std::istreambuf_iterator<char>(file), {});
    LoopbackServer server("");
    server.Offer(bytes, bytes.size() / 3);
    // Both counts come from the same bytes, so they differ only if the delivery loses or repeats
    // pictures.
    EXPECT_EQ(PicturesOf(server.url + "film.mp4"), PicturesOf(path));
}

TEST_F(FilmTest, TellsThatItCantBeShown) {
    app.ExpectError("The film films/none can't be shown");
    film.Open("films/none");
    // Playing what has failed does nothing: there is no second Failed and no Started.
    film.Play();
    app.Run(0.2f);
    EXPECT_EQ(news, std::vector{Film::News::Failed});
    EXPECT_FALSE(film.IsPlaying());
}

TEST_F(FilmTest, RefusesPicturesThatAreTooLarge) {
    const ShortFilm made(4096, 1024, 1);
    app.ExpectError("can't be shown: its pictures are too large");
    film.Open(made.address);
    app.Run(0.2f);
    EXPECT_EQ(news, std::vector{Film::News::Failed});
}

// A pipe that nobody writes to stands for a server that never answers.
TEST_F(FilmTest, HoldsNothingUpWhenItsServerIsSilent) {
    const std::string pipe = AppSettings::Current().data + "/silence";
    std::filesystem::create_directories(AppSettings::Current().data);
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    { const FilmStream closed(pipe); }
    // The wait has a thread of its own, so that the test can give up on it after three seconds.
    const auto otherWork = std::async(std::launch::async, &Workers::WaitForAll);
    EXPECT_EQ(otherWork.wait_for(std::chrono::seconds(3)), std::future_status::ready) << "loading waits for it";
    // Opening the pipe both ways gives the blocked reader its writer, and closing it gives it the
    // end. The future of std::async waits in its destructor, so without this a failed test could
    // hang.
    close(open(pipe.c_str(), O_RDWR));  // the end of the silence
}

}  // namespace
}  // namespace Engine
