/*
 * Checks the services that a device offers an app: its region and network, keeping the screen
 * awake, opening addresses, and saving pictures to the gallery. The device tests set a state
 * through static calls and read it back. The gallery tests go through Save, which starts a task,
 * waits for the workers and runs a frame, so that the task's end can be seen. A picture that can't
 * be saved gives an empty path and an error in the log.
 */
#include "engine/device/device.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <numeric>
#include <set>

#include "engine/data/workers.h"
#include "engine/device/gallery.h"
#include "engine/draw/pixels.h"
#include "engine/net/network.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

TEST(Device, PlaysWhatATestWants) {
    TestApp app;
    EXPECT_EQ(Device::Region(), "gb");
    // The region is the part after the dash, in lower case: "de-AT" gives "at". A locale without
    // one gives an empty string, not the region that was set before.
    Device::SetLocale("de-AT");
    EXPECT_EQ(Device::Region(), "at");
    Device::SetLocale("de");
    EXPECT_EQ(Device::Region(), "");

    EXPECT_EQ(Network::Reach(), Reachability::Local);
    Network::SetReach(Reachability::None);
    EXPECT_EQ(Network::Reach(), Reachability::None);
}

TEST(Device, StaysAwakeOnlyWhileTheAppIsSeen) {
    TestApp app;
    // Wish and effect are two things: a pause ends the effect, and going on restores the last
    // wish. The round with false makes sure that going on doesn't switch on what nobody asked for.
    for (const bool isWanted : {true, false}) {
        Device::KeepAwake(isWanted);
        EXPECT_EQ(Device::IsKeptAwake(), isWanted);
        App::SetPaused(true);
        EXPECT_FALSE(Device::IsKeptAwake());
        App::SetPaused(false);
        EXPECT_EQ(Device::IsKeptAwake(), isWanted);
    }
}

TEST(Device, OpensPagesAndLettersOnly) {
    TestApp app;
    const struct {
        const char* address;
        bool isOpened;
    } cases[] = {
        {"https://example.org/", true},
        {"HTTP://example.org/", true},
        {"mailto:a@example.org", true},
        {"file:///etc/hostname", false},
        {"/bin/sh", false},
        {"--help", false},
        {"", false},
    };
    for (const auto& [address, isOpened] : cases) EXPECT_EQ(Device::OpenAddress(address), isOpened) << address;
    // Two pages and one letter; what is refused doesn't get into this list.
    EXPECT_EQ(Device::OpenedAddresses().size(), 3u);
    EXPECT_TRUE(app.HasLogged("--help isn't opened: it is neither a page nor a letter"));
}

// No two of its colours are alike.
Pixels Painting() {
    Pixels painting(4, 2);
    // Two rows of four pixels with four bytes each are numbered 0 to 31, so swapped rows, columns
    // or channels would show in a comparison.
    std::iota(painting.bytes.begin(), painting.bytes.end(), std::uint8_t(0));
    return painting;
}

std::string Save(TestApp& app, const std::string& album, const std::string& name) {
    const Task<std::string> path = Gallery::Save(Painting(), album, name);
    EXPECT_FALSE(path.IsOver());
    // The workers come first and the frame second: the frame must find their work done for the
    // task to end in it.
    Workers::WaitForAll();
    app.Frame();
    // A failed save is done, too, with an empty path, so the other text tells a task that is still
    // under way from one that failed.
    return path.IsDone() ? path.Result() : "not saved yet";
}

TEST(Gallery, KeepsEveryPictureInItsAlbum) {
    TestApp app;
    const std::filesystem::path first = Save(app, "letters", "a.png"), second = Save(app, "letters", "a.png");
    EXPECT_EQ(first.filename(), "a.png");
    EXPECT_EQ(first.parent_path().filename(), "letters");
    EXPECT_EQ(second.filename(), "a 2.png");
    EXPECT_EQ(Pixels::LoadPng(first).bytes, Painting().bytes);
    EXPECT_EQ(Pixels::LoadPng(second).bytes, Painting().bytes);

    // Many at once, as when a child taps again and again
    std::vector<Task<std::string>> paths;
    // All eight are started before any is waited for, so they compete for the same free name. The
    // set below has eight paths only if no two saves chose the same one.
    for (int i = 0; i < 8; ++i) paths.push_back(Gallery::Save(Pixels(4, 2), "letters", "b.png"));
    Workers::WaitForAll();
    app.Frame();
    std::set<std::string> files;
    for (const Task<std::string>& path : paths) {
        ASSERT_TRUE(path.IsDone() && std::filesystem::exists(path.Result()));
        files.insert(path.Result());
    }
    EXPECT_EQ(files.size(), paths.size());

    app.ExpectError("The picture ../a.png can't be saved to the gallery: \"../a.png\" is no name");
    EXPECT_EQ(Save(app, "letters", "../a.png"), "");
    app.ExpectError("The picture b.png can't be saved to the gallery: \"..\" is no name");
    EXPECT_EQ(Save(app, "..", "b.png"), "");
}

TEST(Gallery, HasSavedAPictureOnlyWhenItIsSafeOnTheDisk) {
    TestApp app;
    const std::filesystem::path older = Save(app, "letters", "a.png"), album = older.parent_path();
    // A place that takes all and keeps nothing: writing succeeds there, flushing doesn't.
    std::filesystem::create_symlink("/dev/null", album / ".a 2.png");
    // As a.png is taken, this picture is to become "a 2.png" and is written as ".a 2.png" first,
    // where the link already leads to the device.
    app.ExpectError("The picture a.png can't be saved to the gallery");
    EXPECT_EQ(Save(app, "letters", "a.png"), "");
    EXPECT_GT(std::filesystem::file_size(older), 0u);
    EXPECT_EQ(std::ranges::distance(std::filesystem::directory_iterator(album)), 1) << "nothing unfinished stays";
}

TEST(Gallery, AsksForPermission) {
    TestApp app;
    EXPECT_EQ(Gallery::Permission(), GalleryPermission::Granted);
    // The first value is the present state, the second the answer that asking will bring; the
    // answer then stays as the new state.
    Gallery::SetPermission(GalleryPermission::ShouldAsk, GalleryPermission::Denied);
    EXPECT_EQ(Gallery::Permission(), GalleryPermission::ShouldAsk);
    EXPECT_EQ(Gallery::AskPermission(), GalleryPermission::Denied);
    EXPECT_EQ(Gallery::Permission(), GalleryPermission::Denied);
}

}  // namespace
}  // namespace Engine
