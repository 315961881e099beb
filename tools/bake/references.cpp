/*
 * Looks through the JSON of scenes, templates, films and data for names of things that don't
 * exist. The known keys are collected first, from the index and from the sources; then each file
 * is parsed and walked from its root down. What is missing is added to the bakery's mistakes with
 * file and line, so one run can report many.
 */
#include "tools/bake/references.h"

#include <set>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"

using Engine::Json;

namespace Bake {
namespace {

using Keys = std::set<std::string, std::less<>>;

// The first item of each entry in the list holds its key, so no entry may be empty.
Keys KeysOf(const Json& list) {
    Keys keys;
    for (const Json& entry : list.items) keys.insert(entry.items[0].text);
    return keys;
}

// The keys of all that can be referred to. They are filled in before the walk, which only reads
// them.
struct Known {
    Keys templates, pictures, sounds, data;

    // The kind of thing that this value names although there is none; empty when all is well.
    std::string Missing(const Json& value) const {
        // An empty text refers to nothing and is never missing.
        const auto isMissing = [&value](const Keys& keys) { return !value.text.empty() && !keys.contains(value.text); };
        if (value.name == "template") return isMissing(templates) ? "template" : "";
        if (value.name == "picture" || value.name == "Image" || value.name == "Sprite") {
            return isMissing(pictures) ? "picture" : "";
        }
        // Other fields are judged by how their value begins: "sfx/pop" is a sound whatever the
        // field is called. The keys of sounds include the folder, so the whole text is looked up.
        for (const char* folder : {"sfx/", "music/", "voice/"}) {
            if (value.text.starts_with(folder)) return isMissing(sounds) ? "sound" : "";
        }
        return "";
    }
};

// Calls itself for all items, so values at any depth are checked.
void Check(const Json& value, const Source& source, const Known& known, Mistakes& mistakes) {
    if (value.kind == Json::Kind::Text) {
        const std::string kind = known.Missing(value);
        if (!kind.empty()) mistakes.Add(source.file, value.line, "there is no " + kind + " \"" + value.text + "\"");
    }
    // Whoever begins with a scene says later what is heard there.
    if (value.text.starts_with("audio/") && !known.data.contains(value.text)) {
        // Looked up among the data by its whole text, "audio/" included, and noted apart from the
        // mistakes that count now.
        mistakes.AddForLater(source.file, value.line, "there is no \"" + value.text + "\" yet");
    }
    for (const Json& item : value.items) Check(item, source, known, mistakes);
}

}  // namespace

void CheckReferences(Bakery& bakery, Json& index) {
    if (bakery.mistakes.AreThere()) return;
    // Pictures and sounds come from the index, templates and data from the keys of their sources.
    Known known{{}, KeysOf(index["pictures"]), KeysOf(index["sounds"]), {}};
    for (const Source* source : bakery.sources.In("templates")) known.templates.insert(source->Key());
    for (const Source* source : bakery.sources.In("data")) known.data.insert(source->Key());
    for (const char* folder : {"scenes", "templates", "films", "data"}) {
        std::vector<const Source*> texts = bakery.sources.In(folder);
        bakery.ForEach(texts, [&](const Source* source) {
            Check(Json::Parse(source->text, source->file), *source, known, bakery.mistakes);
        });
    }
}

}  // namespace Bake
