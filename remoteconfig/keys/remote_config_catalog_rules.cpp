/*
 * Checks keys, conditions and conditional values and gathers what is wrong as sentences for
 * authors, without stopping at the first problem. The widest Problems runs the one for keys, then
 * the checks of conditions, and last those that need both lists: whether a conditional value names
 * a known key and condition and fits the key's type. Lengths are counted in UTF-16 units although
 * the texts are UTF-8.
 */
#include "remoteconfig/keys/remote_config_catalog_rules.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/text/letters.h"
#include "engine/text/parse.h"
#include "remoteconfig/keys/repeated.h"
#include "remoteconfig/values/remote_config_values.h"

namespace TC::World::RemoteConfig {

using Engine::Format;
using Texts = std::vector<std::string>;

namespace {

// How many 16-bit units the character takes that begins with this byte of UTF-8; 0 for the bytes behind the first.
int Units(char byte) {
    // Where char is signed, a byte such as 0xF0 would be negative and miss the first comparison,
    // so it is made unsigned before.
    const auto value = static_cast<unsigned char>(byte);
    // An emoji of four bytes, F0 9F 98 80, counts 2+0+0+0, as UTF-16 needs a surrogate pair for
    // it; an é, C3 A9, counts 1+0.
    return value >= 0xF0 ? 2 : (value & 0xC0) == 0x80 ? 0 : 1;
}

int Length(std::string_view text) {
    int length = 0;
    for (const char byte : text) length += Units(byte);
    return length;
}

bool HasValidCharacters(std::string_view name) {
    const auto isValid = [](char c) { return Engine::IsSmall(c) || Engine::IsDigit(c) || c == '_'; };
    return !name.empty() && !Engine::IsDigit(name[0]) && std::ranges::all_of(name, isValid);
}

void Append(Texts& texts, Texts more) {
    texts.insert(texts.end(), std::make_move_iterator(more.begin()), std::make_move_iterator(more.end()));
}

Texts ProblemsOfConditions(const std::vector<RemoteConfigCondition>& conditions) {
    Texts problems, names;
    for (std::size_t i = 0; i < conditions.size(); ++i) {
        const auto& [name, expression, color] = conditions[i];
        // Without a name there is nothing to quote, so the position, counted from 0, stands in.
        // Nameless conditions don't count as repeats of each other.
        if (name.empty()) {
            problems.push_back(Format("Condition {0} has no name", i));
            continue;
        }
        names.push_back(name);
        if (Engine::Trimmed(expression).empty()) problems.push_back("Condition '" + name + "' has no expression");
    }
    for (const auto& [name, count] : Repeated(names)) {
        problems.push_back(Format("Condition '{0}' is listed {1} times", name, count));
    }
    return problems;
}

}  // namespace

bool RemoteConfigCatalogRules::IsValidName(std::string_view name) {
    return HasValidCharacters(name) && Length(name) <= MAX_NAME_LENGTH;
}

std::string RemoteConfigCatalogRules::Short(std::string_view name) {
    constexpr int longest = 40;
    if (Length(name) <= longest) return std::string(name);
    std::size_t end = 0;
    // Continuation bytes count 0 and so follow their first byte, which keeps a character whole:
    // after 39 units an emoji of 2 no longer fits, and the cut falls before it. No check for the
    // end is needed, since a name of more than 40 units exceeds the limit before it runs out.
    for (int length = 0; length + Units(name[end]) <= longest; ++end) length += Units(name[end]);
    return std::string(name.substr(0, end)) + "…";
}

Texts RemoteConfigCatalogRules::ProblemsOf(const RemoteConfigKeySpec& spec, int index) {
    // A nameless key gets this one problem, with its position, since the other messages quote the
    // name.
    if (spec.Name.empty()) return {Format("Key {0} has no name", index)};
    Texts problems;
    const std::string name = Short(spec.Name);
    if (const int length = Length(spec.Name); length > MAX_NAME_LENGTH) {
        problems.push_back(Format("'{0}' is {1} characters (max {2})", name, length, MAX_NAME_LENGTH));
    }
    if (!HasValidCharacters(spec.Name)) {
        problems.push_back("'" + name + "' must start with a-z or _ and use only a-z, 0-9 and _");
    }
    if (!RemoteConfigValues::Parses(spec.Type, spec.DefaultRaw)) {
        problems.push_back(Format("'{0}' default '{1}' is not a {2}", name, spec.DefaultRaw, spec.Type));
    }
    return problems;
}

Texts RemoteConfigCatalogRules::Problems(const std::vector<RemoteConfigKeySpec>& keys) {
    Texts problems, names;
    for (std::size_t i = 0; i < keys.size(); ++i) {
        Append(problems, ProblemsOf(keys[i], int(i)));
        if (!keys[i].Name.empty()) names.push_back(keys[i].Name);
    }
    for (const auto& [name, count] : Repeated(names)) {
        problems.push_back(Format("'{0}' is listed {1} times", name, count));
    }
    return problems;
}

Texts RemoteConfigCatalogRules::Problems(const std::vector<RemoteConfigKeySpec>& keys,
                                         const std::vector<RemoteConfigCondition>& conditions,
                                         const std::vector<RemoteConfigConditionalValueSpec>& conditionalValues) {
    Texts problems = Problems(keys);
    Append(problems, ProblemsOfConditions(conditions));

    std::map<std::string, RemoteConfigValueType> types;
    for (const RemoteConfigKeySpec& key : keys) {
        // emplace keeps the first entry, so when a key is listed twice with different types, its
        // conditional values are measured by the first type.
        if (!key.Name.empty()) types.emplace(key.Name, key.Type);
    }
    std::set<std::string> conditionNames;
    for (const RemoteConfigCondition& condition : conditions) conditionNames.insert(condition.Name);

    std::vector<std::pair<std::string, std::string>> pairs;
    for (const auto& [key, condition, raw] : conditionalValues) {
        // Noted before the checks, so that repeats are also reported for pairs whose key or
        // condition is unknown.
        pairs.emplace_back(key, condition);
        const auto type = types.find(key);
        // This chain gives at most one problem per value: an unknown key has no type to parse by,
        // so it hides the rest.
        if (type == types.end()) {
            problems.push_back("Conditional value for unknown key '" + key + "'");
        } else if (!conditionNames.contains(condition)) {
            problems.push_back("'" + key + "' names unknown condition '" + condition + "'");
        } else if (!RemoteConfigValues::Parses(type->second, raw)) {
            problems.push_back(Format("'{0}' value '{1}' when {2} is not a {3}", key, raw, condition, type->second));
        }
    }
    for (const auto& [pair, count] : Repeated(pairs)) {
        problems.push_back(Format("'{0}' has {1} values for '{2}'", pair.first, count, pair.second));
    }
    return problems;
}

}  // namespace TC::World::RemoteConfig
