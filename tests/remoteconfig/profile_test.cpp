#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "remoteconfig/backends/remote_config_profile.h"
#include "tests/test_app.h"

namespace TC::World::RemoteConfig {
namespace {

using enum RemoteConfigPlatform;

TEST(RemoteProfiles, APlatformsBackendsAreChosenAndDescribed) {
    Engine::TestApp app;
    app.Put("data", "values", R"({ "LocalRemoteConfigBackend": { "_displayName": "" } })");
    app.Put("data", "cloud", R"({ "FirebaseRemoteConfigBackend": {} })");
    app.Put("data", "phone", R"({ "RemoteConfigProfile": { "_backends": ["cloud", null, "values"] } })");
    app.Put("data", "profiles", R"({ "RemoteConfigPlatformProfiles": { "_android": "phone", "_kindle": "phone" } })");
    const auto* profiles = Engine::Content::Find<RemoteConfigPlatformProfiles>("profiles");

    const struct {
        const RemoteConfigPlatformProfiles* profiles;
        std::string_view mode;
        RemoteConfigPlatform platform;
        std::size_t backends;
        std::string_view description;
    } cases[] = {
        {profiles, "", Android, 2, "Android: phone [Firebase, values]"},
        {profiles, "", Ios, 0, "none: no profile for Ios (platform profiles profiles)"},
        {nullptr, "", Android, 0, "none: no profile for Android (platform profiles missing)"},
        {profiles, "kindle", Editor, 2, "Editor, editor override Kindle: phone [Firebase, values]"},
        {profiles, "kindle-local", Ios, 1, "Ios, editor override Kindle (local defaults only): phone [values]"},
    };
    for (const auto& expected : cases) {
        const auto selection =
            RemoteConfigProfileSelection::Select(expected.profiles, expected.mode, expected.platform);
        EXPECT_EQ(selection.description, expected.description);
        EXPECT_EQ(selection.backends.size(), expected.backends) << expected.description;
        EXPECT_EQ(selection.hasProfile, expected.backends > 0) << expected.description;
    }
}

TEST(RemoteProfiles, OnlyBuildsThatAreNotForTheStoreHaveAChannel) {
    using Channel = RemoteConfigBuildChannel;
    EXPECT_EQ(Channel::For(false, false, false), std::nullopt);
    EXPECT_EQ(Channel::For(false, true, false), "development");
    EXPECT_EQ(Channel::For(true, true, true), "advent_test");
    EXPECT_EQ(Channel::ConditionExpression(Channel::DEVELOPMENT),
              "app.userProperty['tcw_build_channel'].exactlyMatches(['development'])");
}

}  // namespace
}  // namespace TC::World::RemoteConfig
