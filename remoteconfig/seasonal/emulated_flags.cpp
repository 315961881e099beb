/*
 * Answers requests for flags from the asset's own data instead of asking a server. Fetch only
 * posts Answer, which fills _flags and raises Event_FetchCompleted; Find reads what the last
 * answer left there.
 */
#include "remoteconfig/seasonal/emulated_flags.h"

#include "engine/data/save_file.h"
#include "engine/data/workers.h"
#include "engine/scene/component.h"

namespace Tidewell {

using namespace Engine;

static const Registered<EmulatedFlags> registered;

void EmulatedFlags::Describe(Fields& field) {
    field("environments", environments);
    field("isOnline", isOnline);
    field("signInFailure", signInFailure);
}

Task<> EmulatedFlags::SignInAnonymously() {
    if (!signInFailure.empty()) throw std::runtime_error(signInFailure);
    _isSignedIn = true;
    co_return;
}

void EmulatedFlags::Fetch(const Flags&) { Workers::Post(Callback<>(this, &EmulatedFlags::Answer)); }

void EmulatedFlags::Answer() {
    const SaveFile memory("flags");
    // Both are looked at when the answer is given, not when Fetch is called. contains goes first
    // because operator[] would add an unknown environment as an empty one.
    if (isOnline && environments.contains(_environment)) {
        _flags = environments[_environment];
        memory.Write(_environment, _flags);
        return Event_FetchCompleted.Raise(Origin::Remote);
    }
    // An answer saved earlier for this environment makes the origin Cached; without one it is
    // Default.
    const bool isKnown = memory.Has(_environment);
    _flags = memory.Read<Flags>(_environment);
    Event_FetchCompleted.Raise(isKnown ? Origin::Cached : Origin::Default);
}

std::optional<std::string> EmulatedFlags::Find(const std::string& key) const {
    const auto found = _flags.find(key);
    return found == _flags.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace Tidewell
