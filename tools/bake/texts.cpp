/*
 * Decides which texts reach the app unchanged, and writes them out. ListTexts enters them in the
 * index, parses them and reports files in places that nothing reads. CopyTexts later goes by that
 * index, so it needs the same sources: it uses what Find returns without a check for null.
 */
#include "tools/bake/texts.h"

#include <algorithm>
#include <array>
#include <span>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"

using Engine::Json;

namespace Bake {
namespace {

constexpr std::array Copied{"scenes", "templates", "data", "figures", "clips", "tables", "films", "project"};
constexpr std::array Baked{"lists", "pictures", "voices", "cast.json", "recordings", "music", "sfx", "fonts.json"};

// Compares the first part of the path, or all of it when there is no slash, as with "cast.json".
bool IsIn(const Source& source, std::span<const char* const> places) {
    return std::ranges::find(places, source.path.substr(0, source.path.find('/'))) != places.end();
}

}  // namespace

void ListTexts(Bakery& bakery, Json& index) {
    Json texts = Json::List(), rows = Json::Object();
    std::vector<const Source*> sources;
    for (const Source& source : bakery.sources.All()) {
        if (IsIn(source, Copied) && source.path.ends_with(".json")) {
            sources.push_back(&source);
            texts.Add(source.path);
            // Keeps what stands before the last ": " in the file's name for messages, which is the
            // row.
            if (!source.row.empty()) rows.Set(source.path, source.file.substr(0, source.file.rfind(": ")));
        } else if (!IsIn(source, Baked)) {
            bakery.mistakes.Add(source.file, 1, "nothing reads a file here");
        }
    }
    // Parsed only to find mistakes; the result is dropped and the text is copied as written.
    bakery.ForEach(sources, [](const Source* source) { Json::Parse(source->text, source->file); });
    index.Set("texts", std::move(texts));
    index.Set("rows", std::move(rows));  // where the app's messages lead for what is wrong in them
}

void CopyTexts(const Sources& sources, Output& output, const Json& index) {
    for (const Json& text : index["texts"].items) {
        output.Write(text.text, sources.Find(text.text)->text);
        if (!text.text.starts_with("films/")) continue;
        // The film itself is made later by another program, which also finds out whether the old one is still right.
        const std::string name = text.text.substr(0, text.text.rfind('.'));
        // For "films/sea.json" the first of these is "films/sea.mp4". The answers aren't used
        // here.
        for (const char* end : {".mp4", ".made", " without words.mp4", " without words.made"}) output.Has(name + end);
    }
}

}  // namespace Bake
