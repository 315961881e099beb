/*
 * Gets flags from a server and looks them up, with fallbacks for when it can't be reached. On a
 * device without a saved id, SignInAnonymously has to come before Fetch, which sends that id.
 * Fetch replaces _fetched and saves it, or falls back on the saved answer; Find then searches what
 * is there without waiting.
 */
#include "remoteconfig/seasonal/flag_service.h"

#include "core/services/user_settings.h"
#include "core/services/value_server.h"
#include "engine/base/log.h"
#include "engine/device/save_file.h"
#include "engine/net/network.h"
#include "engine/scene/component.h"
#include "engine/text/date_text.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace Tidewell {

using namespace Engine;
using Services::ValueServer;

static const Registered<FlagService> registered;

static constexpr float PatienceSeconds = 10;

void FlagService::Describe(Fields& field) {
    field("address", _address);
    field("apiKey", _apiKey);
    field("defaults", _defaults);
    field("seasons", _seasons);
}

void FlagService::Season::Describe(Fields& field) { FIELDS(field, first, last); }

bool FlagService::Season::IsNow() const {
    const std::string today = DateText(Clock::LocalNow(), "MM-dd");
    // Months and days with leading zeros sort as text like the calendar. "10-01" to "11-07" lies
    // within one year and needs both comparisons. "12-15" to "01-06" runs over New Year, so one is
    // enough: "12-20" passes by the first, "01-03" by the second.
    return first <= last ? first <= today && today <= last : first <= today || today <= last;
}

void FlagService::OnEnabled() {
    Services::TakeUserSettings(*this);
    _player = SaveFile("flags").Read<std::string>("player");
}

bool FlagService::IsOnline() const { return !_address.empty() && Network::Reach() != Reachability::None; }

Task<> FlagService::SignInAnonymously() {
    const Flags answer = co_await ValueServer::Ask(_address + "/players", _apiKey, {}, PatienceSeconds);
    if (!answer.contains("player")) throw std::runtime_error("the service of the flags gives this device no id");
    _player = answer.at("player");
    SaveFile("flags").Write("player", _player);
}

Task<FlagService::Origin> FlagService::Fetch(std::string environment, std::string appVersion) {
    // Waiting first keeps the promise of a later frame also offline, where nothing else below
    // waits.
    co_await NextFrame();
    const SaveFile memory("flags");
    const std::string entry = "flags of " + environment;
    if (IsOnline()) {
        try {
            const Flags question{{"player", _player}, {"environment", environment}, {"appVersion", appVersion}};
            // A failed request throws before _fetched is assigned, so neither the flags in use nor
            // the saved ones are lost.
            _fetched = co_await ValueServer::Ask(_address + "/flags", _apiKey, question, PatienceSeconds);
            memory.Write(entry, _fetched);
            co_return Origin::Remote;
        } catch (const std::exception& error) {
            Log::Warning(this, "The service of the flags has none ({0}): those that are known hold", error.what());
        }
    }
    if (!memory.Has(entry)) co_return Origin::Default;
    _fetched = memory.Read<Flags>(entry);
    co_return Origin::Cached;
}

std::optional<std::string> FlagService::Find(const std::string& key) const {
    // A fetched flag wins even when it says "false"; the season decides only for a key that
    // neither map holds.
    for (const Flags* flags : {&_fetched, &_defaults}) {
        if (const auto found = flags->find(key); found != flags->end()) return found->second;
    }
    const auto season = _seasons.find(key);
    if (season != _seasons.end()) return season->second.IsNow() ? "true" : "false";
    return {};
}

}  // namespace Tidewell
