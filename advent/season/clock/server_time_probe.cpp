/*
 * Finds out the time from the Date header of plain web answers. ProbeAsync takes the hosts in
 * order and stops at the first whose answer passes Unusable and can be parsed. What comes back
 * pairs the server's time with the local moment at which the response was complete, so that a
 * caller can count on from there. A failed host gives an empty answer, not an error.
 */
#include "advent/season/clock/server_time_probe.h"

#include "advent/season/clock/server_clock.h"
#include "core/services/user_settings.h"
#include "engine/data/content.h"
#include "engine/scene/registered.h"
#include "engine/text/date_text.h"
#include "remoteconfig/cloud/cloud_service.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventTimeServers> registered;

void AdventTimeServers::Describe(Fields& field) { field("hosts", _hosts); }
void AdventTimeServers::OnEnabled() { Services::TakeUserSettings(*this); }

// The cloud's root stands in when no hosts are set, not when the set ones fail to answer. An empty
// list means that there is nobody to ask.
std::vector<std::string> AdventServerTimeProbe::Hosts() {
    const auto* servers = Content::Find<AdventTimeServers>("services/time");
    if (servers && !servers->Hosts().empty()) return servers->Hosts();
    const auto* cloud = Content::Find<RemoteConfig::CloudService>("services/cloud");
    const std::string root = cloud ? cloud->Root() : "";
    return root.empty() ? std::vector<std::string>() : std::vector{root};
}

Task<AdventServerTimeProbe::Answer> AdventServerTimeProbe::ProbeAsync() {
    const std::vector<std::string> hosts = Hosts();
    // One host at a time, so silent ones add up: three of them can take 3 x 10 = 30 seconds before
    // the empty answer.
    for (const std::string& host : hosts) {
        const Answer answer = co_await ProbeHostAsync(host);
        if (answer) co_return answer;
    }
    co_return Answer();
}

Task<AdventServerTimeProbe::Answer> AdventServerTimeProbe::ProbeHostAsync(std::string host) {
    // HEAD asks for the headers without a body, and no-cache asks caches on the way not to answer
    // from their store.
    const HttpRequest request{.method = HttpMethod::Head,
                              .url = host,
                              .headers = {{"Cache-Control", "no-cache"}},
                              .timeout = TIMEOUT_SECONDS};
    const HttpResponse response = co_await Http::Send(request);

    const std::string* date = response.Header("date");
    AdventServerClock::Log("[Advent] HEAD {0}: {1}, status {2}, date '{3}'", host,
                           response.hasConnection ? "answered" : response.problem, response.status,
                           date ? *date : "(none)");
    std::string reason;
    const auto serverUtc = response.hasConnection ? TryReadDate(response, reason) : std::nullopt;
    if (!serverUtc) co_return Answer();
    // The date can be dereferenced here, because a time was read and Unusable lets no response
    // through without that header.
    co_return Answer({*serverUtc, response.completedAt, host, *date});
}

// Error pages tell the time too: a 404 or 503 with a Date passes, while a status of 0 is turned
// down. An Age header marks an answer out of a cache, whose Date may be long past.
std::optional<std::string> AdventServerTimeProbe::Unusable(const HttpResponse& response) {
    if (response.status < 200 || response.status > 599) return Format("status {0}", response.status);
    if (response.headers.empty()) return "no headers";
    if (const std::string* age = response.Header("age")) return "a cached response (Age: " + *age + ")";
    const std::string* date = response.Header("date");
    if (!date || date->empty()) return "no Date header";
    return {};
}

std::optional<DateTime> AdventServerTimeProbe::TryReadDate(const HttpResponse& response, std::string& reason) {
    if (const auto problem = Unusable(response)) {
        reason = *problem;
        return {};
    }
    const std::string& date = *response.Header("date");
    const auto serverUtc = ParseHttpDate(date);
    if (!serverUtc) reason = "Date '" + date + "' did not parse";
    return serverUtc;
}

}  // namespace TC::World::Game::AdventCalendar
