/*
 * Checks how an activity remembers that it was opened and which video path it picks. Each activity
 * is made from a snippet of JSON that is put among the content and found again by its key. The
 * viewed mark is stored in the save file under an id built from the activity's own fields, so a
 * change to these fields also changes what is remembered.
 */
#include "hub/activity_config.h"

#include "engine/data/content.h"
#include "engine/device/device.h"
#include "engine/device/save_file.h"
#include "tests/test_app.h"

using namespace Engine;

namespace Hub {

class Activity : public testing::Test {
protected:
    ActivityConfig& Make(const std::string& key, const std::string& fields) {
        app.Put("data", key, "{ \"Hub.ActivityConfigGame\": { " + fields + " } }");
        return *Content::Find<ActivityConfig>(key);
    }
    TestApp app;
};

TEST_F(Activity, RememberThatTheyWereOpened) {
    ActivityConfig& game =
        Make("magic", R"("_activityType": "Game", "_name": "Word Magic", "_level": 1, "_orderId": 2)");
    // The id joins type, name, level and order; the name loses its spaces and capitals.
    EXPECT_EQ(game.newID(), "activity-game-wordmagic-1-2");
    EXPECT_FALSE(game.Viewed());
    game.SetViewed(true);
    EXPECT_TRUE(game.Viewed());
    game.SetOrderId(3);
    EXPECT_FALSE(game.Viewed());
}

TEST_F(Activity, TakeOverWhatEarlierVersionsRemembered) {
    ActivityConfig& story = Make("log", R"("_activityType": "Story", "_name": "On A Log", "_orderId": 3)");
    const SaveFile file;
    // The new key already holds false, yet the old one wins: its true is moved over and the old
    // key removed. The level isn't given and counts as 0.
    file.Write("activity-story-onalog-0-3", false);
    file.Write("StoryOn A Log03", true);
    EXPECT_TRUE(story.Viewed());
    EXPECT_FALSE(file.Has("StoryOn A Log03"));
    EXPECT_TRUE(file.Read<bool>("activity-story-onalog-0-3"));
}

TEST_F(Activity, ChooseTheirStream) {
    ActivityConfig& video = Make("video", R"("_pathFull": "full", "_pathClip": "clip")");
    Device::SetLocale("en-GB");
    EXPECT_EQ(video.GetVideoPath(), "clip");
    Device::SetLocale("en-US");
    EXPECT_EQ(video.GetVideoPath(), "full");
    EXPECT_EQ(video.GetVideoPath(true), "full");
    // The argument outweighs the locale, which is still en-US here.
    EXPECT_EQ(video.GetVideoPath(false), "clip");
}

}  // namespace Hub
