/*
 * Turns a snapshot into the advent's plain values and tells for the log where a value came from.
 * Values reads key after key with the matching default as fallback, and only the season id and the
 * start date decide whether a server has spoken. Origin names the source, and for local values
 * LocalBackends picks the backends out of the description.
 */
#include "advent/season/remote/remote_read.h"

#include "advent/season/remote/remote_keys.h"
#include "engine/text/joined.h"
#include "engine/text/parse.h"

namespace TC::World::Game::AdventCalendar {

AdventRemoteValues AdventRemoteRead::Values(const Snapshot& snapshot, const AdventRemoteKeySet* keySet,
                                            const AdventRemoteValues& defaults) {
    if (!keySet) {
        AdventRemoteValues values = defaults;
        // The defaults could carry the flag as true, but without keys nothing was read from a
        // server.
        values.FromServer = false;
        return values;
    }
    const auto seasonId = Read(snapshot, keySet->SeasonId(), defaults.SeasonId);
    auto startDate = Read(snapshot, keySet->StartDate(), defaults.StartDate);
    // The source is replaced along with the value: if a server sends 1999-12-01, FromServer
    // becomes false even with a remote season id. Unreadable text is kept, so that the resolver
    // can fail closed on it.
    if (!AdventRemoteKeys::IsPossibleStartDate(startDate.Value)) startDate = {defaults.StartDate, Source::Default};
    return {
        .SeasonId = seasonId.Value,
        .StartDate = startDate.Value,
        .MaxDay = Read(snapshot, keySet->MaxUnlockedDay(), defaults.MaxDay).Value,
        .MinDay = Read(snapshot, keySet->MinUnlockedDay(), defaults.MinDay).Value,
        .DisabledDays = Read(snapshot, keySet->DisabledDays(), defaults.DisabledDays).Value,
        .ForceHouseUnlocked = Read(snapshot, keySet->ForceHouseUnlocked(), defaults.ForceHouseUnlocked).Value,
        .Timezone = Read(snapshot, keySet->Timezone(), defaults.Timezone).Value,
        .FromServer = IsFromServer(seasonId.Source, startDate.Source),
    };
}

std::string AdventRemoteRead::Origin(Source source, bool fetchComplete, std::string_view snapshotDescription) {
    switch (source) {
        case Source::Local: return "local (" + LocalBackends(snapshotDescription) + ")";
        case Source::Remote: return "remote";
        default: return fetchComplete ? "default" : "not fetched";
    }
}

// "Cloud (14 remote) + Kindle (3 local)": those whose counts name local values.
std::string AdventRemoteRead::LocalBackends(std::string_view snapshotDescription) {
    if (Engine::Trimmed(snapshotDescription).empty()) return "?";
    constexpr std::string_view between = " + ", opener = " (";
    std::vector<std::string> names;
    for (std::string_view rest = snapshotDescription; !rest.empty();) {
        // Without a further separator find gives npos, which becomes the length of the rest: the
        // last part then runs to the end and the loop stops.
        const std::size_t end = std::min(rest.find(between), rest.size());
        const std::string_view part = rest.substr(0, end);
        rest.remove_prefix(std::min(end + between.size(), rest.size()));

        // The last opener counts, so a name with brackets of its own stays whole.
        const std::size_t counts = part.rfind(opener);
        if (counts == part.npos || counts == 0 || !part.ends_with(')')) continue;
        if (part.substr(counts).find("local") != part.npos) names.emplace_back(part.substr(0, counts));
    }
    return names.empty() ? std::string(snapshotDescription) : Engine::Joined(names);
}

}  // namespace TC::World::Game::AdventCalendar
