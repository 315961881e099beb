#pragma once
#include "remoteconfig/seasonal/flag_service.h"

namespace Tidewell {

// Plays the flag service on this device: the asset holds the flags of each environment.
//     { "EmulatedFlags": { "environments": { "production": { "halloween": "true" } } } }
class EmulatedFlags : public FlagService {
public:
    using Flags = std::map<std::string, std::string>;

    void Describe(Engine::Fields& field) override;

    bool IsOnline() const override { return isOnline; }
    Engine::Task<> Initialize() override { return Engine::DoneTask(); }
    bool IsSignedIn() const override { return _isSignedIn; }
    Engine::Task<> SignInAnonymously() override;
    void SetEnvironment(const std::string& id) override { _environment = id; }
    void Fetch(const Flags& appAttributes) override;  // answered in the next frame
    std::optional<std::string> Find(const std::string& key) const override;

    std::map<std::string, Flags> environments;  // by id
    bool isOnline = true;
    std::string signInFailure;  // why nobody can sign in; empty: everybody can

private:
    void Answer();

    std::string _environment;
    Flags _flags;
    bool _isSignedIn = false;
};

}  // namespace Tidewell
