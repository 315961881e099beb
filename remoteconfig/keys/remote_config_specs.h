#pragma once
#include <string>

#include "remoteconfig/values/remote_config_value.h"

namespace Engine {
class Fields;
}

// What a catalogue of keys says, as plain values: for the backends, and for the template in the cloud's console.
namespace TC::World::RemoteConfig {

struct RemoteConfigKeySpec {
    std::string Name;
    RemoteConfigValueType Type = RemoteConfigValueType::Bool;
    std::string DefaultRaw;
    std::string Group;
    std::string Description;

    std::string ToString() const { return Engine::Format("{0} ({1}, default '{2}')", Name, Type, DefaultRaw); }
};

// Tells devices apart, in the cloud's own language. The first condition that holds for a device decides its values.
struct RemoteConfigCondition {
    std::string Name;
    std::string Expression;
    std::string TagColor;  // its mark in the console: BLUE, GREEN

    std::string ToString() const { return Name + ": " + Expression; }
    void Describe(Engine::Fields& field);
};

// What a key is on devices for which a condition holds.
struct RemoteConfigConditionalValueSpec {
    std::string Key;
    std::string Condition;
    std::string Raw;

    std::string ToString() const { return Key + " = '" + Raw + "' when " + Condition; }
};

}  // namespace TC::World::RemoteConfig
