/*
 * Checks how an activity is read from its text and how names are taken apart. The first case puts
 * texts into a test app and finds the activities by key, following the link to the reward. The
 * others call static functions that judge slugs, brands and speech clips and need no content.
 */
#include "advent/activity/activity.h"

#include "engine/data/content.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

TEST(Activity, IsReadFromItsText) {
    Engine::TestApp app;
    // Stored under the very key that _reward names below, so the link can be followed.
    app.Put("data", "items/lw-z", R"({ "AdventItem": { "_id": "lw-z" } })");
    app.Put("data", "so-advent-activity-lw-bed", R"({ "AdventActivity": {
        "_slug": "lw-bed", "_brand": "Duruzivovaz", "_roomPrefab": "rooms/lw-bed", "_reward": "items/lw-z",
        "_voPrompt": "voice/bed", "_successSpeech": [{ "line": "voice/z", "atSeconds": 0.5 }], "_praiseAtSeconds": -1,
        "_handHints": [{ "goalId": "bed", "kind": "Drag", "elementId": "z", "targetId": "bed" }]
    } })");
    app.Put("data", "so-advent-activity-new", R"({ "AdventActivity": {} })");

    const auto* activity = Engine::Content::Find<AdventActivity>("so-advent-activity-lw-bed");
    // An ASSERT, as the lines below go through both pointers.
    ASSERT_TRUE(activity && activity->Reward());
    EXPECT_EQ(activity->Reward()->Key(), "items/lw-z");
    EXPECT_EQ(activity->VoPrompt().Key(), "voice/bed");
    EXPECT_EQ(activity->SuccessSpeech().at(0).atSeconds, 0.5f);
    // The text says -1; a time before the start is read as 0.
    EXPECT_EQ(activity->PraiseAtSeconds(), 0);
    EXPECT_EQ(activity->HandHints().at(0).Target(), AdventHintTarget::Drag("z", "bed"));
    EXPECT_EQ(activity->LogName(), "lw-bed");
    // Without a slug the log shows the asset's key.
    EXPECT_EQ(Engine::Content::Find<AdventActivity>("so-advent-activity-new")->LogName(), "so-advent-activity-new");
}

TEST(Activity, IsNamedByItsSlug) {
    for (const char* slug : {"tc-make-ten", "all-decorate-tree", "zp-4"}) {
        EXPECT_TRUE(AdventActivity::IsValidSlug(slug)) << slug;
    }
    // "tc" has a brand but no name, "tc--ten" a gap between its hyphens, and "xx" is no known
    // brand. Capitals, underscores and a hyphen at the end are refused too.
    for (const char* slug : {"", "tc", "tc-", "tc--ten", "TC-ten", "xx-make-ten", "tc-make_ten", "tc-ten-"}) {
        EXPECT_FALSE(AdventActivity::IsValidSlug(slug)) << slug;
    }
    EXPECT_EQ(AdventActivity::BrandOf("zp-open-door"), AdventBrand::Dovarid);
    // Without its hyphen "zp" isn't read as a prefix, so the brand differs from the line above.
    EXPECT_EQ(AdventActivity::BrandOf("zp"), AdventBrand::Zoduvuzoduv);
    EXPECT_EQ(AdventActivity::SlugFromName("so-advent-activity-lw-bed"), "lw-bed");
    // A name without the full prefix comes back unchanged.
    EXPECT_EQ(AdventActivity::SlugFromName("Activity-lw-bed"), "Activity-lw-bed");
}

TEST(Activity, KnowsTheClipsOfABrand) {
    for (const char* name : {"letter-z", "letter-team-ll", "animal-moo", "number-10"}) {
        EXPECT_TRUE(AdventActivity::IsBrandSpeechLine(std::string("vo-advent-") + name + "-AC")) << name;
    }
    // A letter clip takes one letter and a team two, a number needs its digits, and an animal must
    // be a known sound: "moo" passes, "cat" doesn't.
    for (const char* name : {"letter-zz", "letter-team-l", "number-", "animal-cat", "x"}) {
        EXPECT_FALSE(AdventActivity::IsBrandSpeechLine(std::string("vo-advent-") + name + "-AC")) << name;
    }
    // The start "vo-advent-" and the end "-AC" would have to share a hyphen here, which must not
    // match.
    EXPECT_FALSE(AdventActivity::IsBrandSpeechLine("vo-advent-AC"));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
