#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace TC::World::RemoteConfig {

enum class RemoteConfigPlatform { Editor = 0, Ios = 1, Android = 2, Kindle = 3 };

// What this app was built for.
struct RemoteConfigPlatforms {
    static constexpr bool IsEditor = false;
    static constexpr bool IsKindle = false;
    static constexpr bool IsIos = false;

    static constexpr RemoteConfigPlatform Resolve(bool isEditor, bool isKindle, bool isIos) {
        if (isEditor) return RemoteConfigPlatform::Editor;
        if (isKindle) return RemoteConfigPlatform::Kindle;
        return isIos ? RemoteConfigPlatform::Ios : RemoteConfigPlatform::Android;
    }
    static constexpr RemoteConfigPlatform Current() { return Resolve(IsEditor, IsKindle, IsIos); }
};

// Who this build is made for, as the cloud is told: it can then send developers and testers other values. A build for
// the store has no channel.
struct RemoteConfigBuildChannel {
    static constexpr std::string_view USER_PROPERTY = "tcw_build_channel";
    static constexpr std::string_view ADVENT_TEST = "advent_test";
    static constexpr std::string_view DEVELOPMENT = "development";
    static constexpr std::string_view CONDITION_DEV_BUILD = "tcw_dev_build";
    static constexpr std::string_view CONDITION_ADVENT_TEST = "tcw_advent_test";

#ifdef DEVELOPMENT_BUILD
    static constexpr bool IsDevelopmentBuild = true;
#else
    static constexpr bool IsDevelopmentBuild = false;
#endif
#ifdef TCW_ADVENT_TEST
    static constexpr bool IsAdventTestBuild = true;
#else
    static constexpr bool IsAdventTestBuild = false;
#endif

    static std::optional<std::string_view> For(bool isEditor, bool isDebugBuild, bool isAdventTest);
    // How a condition of the cloud's template asks for a channel.
    static std::string ConditionExpression(std::string_view channel);
};

}  // namespace TC::World::RemoteConfig
