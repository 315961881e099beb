#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/math/date_time.h"
#include "engine/net/http.h"
#include "engine/scene/data_asset.h"

namespace TC::World::Game::AdventCalendar {

// What a server has said about the time.
struct AdventTimeAnswer {
    Engine::DateTime ServerUtc;
    double RealtimeAtResponse = 0;  // Clock::Real() when it came
    std::string Host;
    std::string RawDate;
};

// The servers that are asked for the time, one after the other: the data asset "services/time". Any web server will do
// that answers itself. Their addresses are settings of the user; without them the cloud for remote values is asked.
class AdventTimeServers : public Engine::DataAsset {
public:
    const std::vector<std::string>& Hosts() const { return _hosts; }

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    std::vector<std::string> _hosts;
};

// Reads the time off the answers of web servers, whatever they answer.
class AdventServerTimeProbe {
public:
    using Answer = std::optional<AdventTimeAnswer>;

    static constexpr float TIMEOUT_SECONDS = 10;

    static std::vector<std::string> Hosts();   // whom to ask, in this order
    static Engine::Task<Answer> ProbeAsync();  // of the first server that tells it
    static Engine::Task<Answer> ProbeHostAsync(std::string host);

    // Why an answer can't carry the present time; nothing when it can.
    static std::optional<std::string> Unusable(const Engine::HttpResponse& response);
    static std::optional<Engine::DateTime> TryReadDate(const Engine::HttpResponse& response, std::string& reason);

    static constexpr bool ProbesAtBoot(bool adventEnabled, bool isAdventTestBuild) {
        return adventEnabled || isAdventTestBuild;
    }
};

}  // namespace TC::World::Game::AdventCalendar
