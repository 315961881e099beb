/*
 * Gathers the drawings below pictures/ and makes them ready for Draw, in steps whose order
 * matters. First each source becomes a drawing, or several for a set.json. Then those that show
 * figures or other pictures get them drawn in. Last come the fingerprints, which have to see the
 * finished svg, and the search for keys that are used twice.
 */
#include <map>
#include <stdexcept>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"
#include "tools/bake/pictures/check_drawing.h"
#include "tools/bake/pictures/drawing.h"
#include "tools/bake/pictures/picture_set.h"
#include "tools/bake/pictures/portrait.h"
#include "tools/bake/pictures/tag.h"

using Engine::Json;

namespace Bake {
namespace {

constexpr int Version = 6;  // count up when the same drawing gives other pixels than before

// What is shown together: a folder right below pictures/, or all that belongs to one row of a list.
std::string GroupOf(const Source& source) {
    // "meadow/sun" belongs to "meadow". Where a row was filled in, that counts instead, without
    // its first folder: "pictures/letters/a" gives "letters/a".
    const std::string key = source.Key();
    return source.row.empty() ? key.substr(0, key.find('/')) : source.row.substr(source.row.find('/') + 1);
}

Drawing MakeDrawing(std::string key, std::string group, const Source& source, const std::string& svg, Bakery& bakery) {
    // Checks the svg before figures are drawn into it. The fingerprint stays empty here, since it
    // depends on the finished svg.
    CheckDrawing(svg, source.file, bakery);
    return {std::move(key), std::move(group), source.file, svg, {}, svg};
}

Fingerprint MadeOf(const std::string& svg, const Bakery& bakery) {
    Fingerprint madeOf(Version, svg);
    // Fonts and the picture set count only where they are used, so that a new font doesn't put
    // drawings without text out of date.
    if (svg.find("<text") != svg.npos) madeOf.Add(bakery.fonts.madeOf);
    if (svg.find("\"set:") != svg.npos) madeOf.Add(PictureSet::Version());
    return madeOf;
}

// { "cat": { "set": "cat", "size": 200, "pivot": [100, 190] } }
void AddFromSet(const Source& source, Bakery& bakery, std::vector<Drawing>& drawings) {
    // For a key without a slash rfind gives npos, and npos + 1 is 0, so the folder is empty.
    const std::string folder = source.Key().substr(0, source.Key().rfind('/') + 1);
    const Json entries = Json::Parse(source.text, source.file);
    for (const Json& entry : entries.items) {
        const Json &name = entry["set"], &size = entry["size"], &pivot = entry["pivot"];
        if (name.text.empty() || !size.IsNumber()) {
            bakery.mistakes.Add(source.file, entry.line,
                                "\"" + entry.name + "\" wants a \"set\" (a name) and a \"size\"");
            continue;
        }
        const std::string side = std::to_string(size.integer);
        std::string svg(std::size_t(entry.line - 1), '\n');  // so that mistakes in it have the right line
        svg += "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" + side + "\" height=\"" + side + "\"";
        if (pivot.items.size() == 2) {
            svg += " pivot=\"" + pivot.items[0].Write(false) + " " + pivot.items[1].Write(false) + "\"";
        }
        // The cat above becomes a square svg of 200 with the pivot "100 190". The use gets a width
        // but no height, which Draw then works out from the entry's proportions. Whether the set
        // knows the name also turns out there.
        svg += "><use href=\"set:" + name.text + "\" width=\"" + side + "\"/></svg>";
        drawings.push_back(MakeDrawing(folder + entry.name, GroupOf(source), source, svg, bakery));
    }
}

}  // namespace

std::vector<Drawing> FindDrawings(Bakery& bakery) {
    std::vector<Drawing> drawings;
    for (const Source* source : bakery.sources.In("pictures")) {
        bakery.Try([&] {
            if (source->IsCalled("set.json")) {
                AddFromSet(*source, bakery, drawings);
            } else if (source->path.ends_with(".svg")) {
                drawings.push_back(MakeDrawing(source->Key(), GroupOf(*source), *source, source->text, bakery));
            } else {
                bakery.mistakes.Add(source->file, 1, "is no picture: .svg and set.json are known here");
            }
        });
    }
    std::vector<std::pair<Drawing*, std::string>> portraits;  // each with what it becomes: others may still show it
    // The pointers taken here stay good because `drawings` doesn't grow any more.
    for (Drawing& drawing : drawings) {
        const auto shows = [&](const char* what) { return drawing.svg.find(what) != drawing.svg.npos; };
        if (shows("\"figure:") || shows("\"picture:")) portraits.emplace_back(&drawing, drawing.svg);
    }
    // Each portrait writes to its own string while `drawings` stays as it was, so the result
    // doesn't depend on which one is done first.
    bakery.ForEach(portraits,
                   [&](auto& portrait) { portrait.second = DrawFigures(*portrait.first, drawings, bakery.sources); });
    for (auto& [drawing, svg] : portraits) drawing->svg = std::move(svg);

    std::map<std::string, std::string> files;
    for (Drawing& drawing : drawings) {
        drawing.madeOf = MadeOf(drawing.svg, bakery);
        const auto [first, isNew] = files.emplace(drawing.key, drawing.file);
        // An entry "sun" in meadow/set.json and a file meadow/sun.svg would both be "meadow/sun".
        // The message belongs to the later one and names the first.
        if (!isNew) bakery.mistakes.Add(drawing.file, 1, "\"" + drawing.key + "\" is also in " + first->second);
    }
    return drawings;
}

}  // namespace Bake
