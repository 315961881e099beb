#pragma once
#include "engine/base/log.h"
#include "remoteconfig/backends/remote_config_platforms.h"

namespace TC::World::Game::AdventCalendar {

// In which builds the tools of the advent's developers may be used.
struct AdventLogRules {
    static constexpr bool AllowsDebugTools(bool isEditor, bool isDebugBuild, bool isAdventTestBuild) {
        return isEditor || isDebugBuild || isAdventTestBuild;
    }
    static constexpr bool AllowsHudDebugTools(bool isEditor, bool isDebugBuild, bool isAdventTestBuild,
                                              bool devModeOn) {
        return AllowsDebugTools(isEditor, isDebugBuild, isAdventTestBuild) || devModeOn;
    }
    static constexpr bool ClockVerbose(bool isWanted, bool isEditor, bool isDebugBuild, bool isAdventTestBuild) {
        return isWanted && AllowsDebugTools(isEditor, isDebugBuild, isAdventTestBuild);
    }
};

// What the advent says about itself.
class AdventLog : public AdventLogRules {
    using Platforms = RemoteConfig::RemoteConfigPlatforms;
    using Channel = RemoteConfig::RemoteConfigBuildChannel;

public:
    static constexpr std::string_view LOAD_PREFIX = "[Advent] [Load]";
    static constexpr bool IsAdventTestBuild = Channel::IsAdventTestBuild;

    static constexpr bool DebugToolsAllowed =
        AllowsDebugTools(Platforms::IsEditor, Channel::IsDevelopmentBuild, IsAdventTestBuild);
    static constexpr bool InfoCompiled = DebugToolsAllowed;  // whether Info() writes anything
    static bool HudDebugToolsAllowed();                      // also in developer mode, whatever the build

    // For developers only: builds for the store don't write it.
    template <class... T>
    static void Info(const Engine::Referable* context, std::string_view pattern, const T&... values) {
        if constexpr (InfoCompiled) Engine::Log::Info(context, pattern, values...);
    }
    // The few events that are worth a line on every device.
    template <class... T>
    static void Milestone(const Engine::Referable* context, std::string_view pattern, const T&... values) {
        Engine::Log::Info(context, pattern, values...);
    }
    // The way into the advent and out of it.
    template <class... T>
    static void Load(const Engine::Referable* context, std::string_view pattern, const T&... values) {
        Engine::Log::Info(context, "{0} {1}", LOAD_PREFIX, Engine::Format(pattern, values...));
    }
};

}  // namespace TC::World::Game::AdventCalendar
