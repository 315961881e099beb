#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/scene/data_asset.h"
#include "engine/time/task.h"

namespace Tidewell {

// The service that keeps the flags for seasonal content: the data asset "services/flags". Its address is a setting of
// the user; until it has answered once, the flags that come with the app hold. It is a ValueServer for two questions:
//     address/players    {}                                                              gives "player", an id
//     address/flags      { "player": id, "environment": "live", "appVersion": "1" }      gives the flags
class FlagService : public Engine::DataAsset {
public:
    enum class Origin { Default, Cached, Remote };  // the app's own flags, those of an earlier answer, new ones

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

    bool IsOnline() const;
    bool IsSignedIn() const { return !_player.empty(); }
    Engine::Task<> SignInAnonymously();  // throws when the service doesn't let this device in

    // Gets the flags of an environment, at best from the service. Always ends on a later frame.
    Engine::Task<Origin> Fetch(std::string environment, std::string appVersion);
    std::optional<std::string> Find(const std::string& key) const;

private:
    using Flags = std::map<std::string, std::string>;

    // The days of each year on which a flag is on when nothing else says whether it is: "10-01" to "11-07".
    struct Season {
        void Describe(Engine::Fields& field);
        bool IsNow() const;  // where the device is
        std::string first, last;
    };

    std::string _address;
    std::string _apiKey;
    Flags _defaults;  // come with the app
    std::map<std::string, Season> _seasons;
    Flags _fetched;       // win over them
    std::string _player;  // this device, as the service knows it
};

}  // namespace Tidewell
