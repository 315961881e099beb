/*
 * Builds and cuts the names of a letter's assets, and does small jobs on lists of texts and
 * objects.
 */
#include "games/tracing/utils/names.h"

#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"

namespace Games::Utils {

using namespace Engine;

std::string Strings::GetLetterlingIdentifier(const std::string& letter) {
    return std::string(Defines::LETTERLING_ASSET_PREFIX) + letter;
}

std::string Strings::RemoveLetterlingIdentifierPrefix(const std::string& id) {
    // The id must begin with the prefix: it is cut by length alone, and substr throws if the id is
    // shorter.
    return id.substr(Defines::LETTERLING_ASSET_PREFIX.size());
}

std::string Strings::GetTraceConfigIdentifier(const std::string& letter) {
    // Whatever isn't one character long takes the plural prefix: "a_e" gives
    // "TraceObject_letters_a_e".
    const bool isSingle = letter.size() == 1;
    return std::string(isSingle ? Defines::TRACE_CONFIG_SINGLE_PREFIX : Defines::TRACE_CONFIG_PLURAL_PREFIX) + letter;
}

std::string Strings::GetRandomLetter() { return {char('a' + Random::Shared().Range(0, 26))}; }

std::vector<std::string>& Strings::ShuffleStrings(std::vector<std::string>& texts) {
    ListExtensions::Shuffle(texts);
    return texts;
}

void Helpers::SetOneObjectActive(const std::vector<Ref<SceneObject>>& objects, int index) {
    // Checked before anything is switched off, so too large an index leaves the objects as they
    // were.
    if (index >= int(objects.size())) {
        Log::Error("Array {0} is smaller than requested index.", objects.size());
        return;
    }
    for (const Ref<SceneObject>& object : objects) object->SetActive(false);
    objects[std::size_t(index)]->SetActive(true);
}

}  // namespace Games::Utils
