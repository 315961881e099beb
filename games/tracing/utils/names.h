#pragma once
#include <string>
#include <vector>

#include "engine/scene/object.h"

// How assets are called that belong to a letter, and small things that games do with lists.
namespace Games::Utils {

struct Defines {
    static constexpr std::string_view LETTERLING_ASSET_PREFIX = "Character Asset ";
    static constexpr std::string_view TRACE_CONFIG_SINGLE_PREFIX = "TraceObject_letter_";
    static constexpr std::string_view TRACE_CONFIG_PLURAL_PREFIX = "TraceObject_letters_";
};

struct Strings {
    static std::string GetLetterlingIdentifier(const std::string& letter);
    static std::string RemoveLetterlingIdentifierPrefix(const std::string& id);
    static std::string GetTraceConfigIdentifier(const std::string& letter);
    static std::string GetRandomLetter();  // "a" to "z"
    static std::vector<std::string>& ShuffleStrings(std::vector<std::string>& texts);
};

struct Helpers {
    static void SetOneObjectActive(const std::vector<Engine::Ref<Engine::SceneObject>>& objects, int index);
};

}  // namespace Games::Utils
