#include <cctype>
#include <map>
#include <stdexcept>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"
#include "tools/bake/pictures/check_drawing.h"
#include "tools/bake/pictures/drawing.h"
#include "tools/bake/pictures/picture_set.h"
#include "tools/bake/pictures/tag.h"

using Engine::Json;

namespace Bake {
namespace {

constexpr int Version = 2;  // count up when the same drawing gives other pixels than before

std::string TopFolder(const Source& source) { return source.Key().substr(0, source.Key().find('/')); }

Drawing MakeDrawing(std::string key, std::string group, const Source& source, std::string svg, Bakery& bakery) {
    CheckDrawing(svg, source.file, bakery);
    Fingerprint madeOf(Version, svg);
    if (svg.find("<text") != svg.npos) madeOf.Add(bakery.fonts.madeOf);
    if (svg.find("\"set:") != svg.npos) madeOf.Add(PictureSet::Version());
    return {std::move(key), std::move(group), source.file, std::move(svg), madeOf};
}

// { "cat": { "set": "cat", "size": 200, "pivot": [100, 190] } }
void AddFromSet(const Source& source, Bakery& bakery, std::vector<Drawing>& drawings) {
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
        svg += "><use href=\"set:" + name.text + "\" width=\"" + side + "\"/></svg>";
        drawings.push_back(MakeDrawing(folder + entry.name, TopFolder(source), source, std::move(svg), bakery));
    }
}

std::string AsXml(const Json& value) {
    if (value.kind != Json::Kind::Text) return value.Write(false);
    std::string xml;
    for (const char letter : value.text) {
        xml += letter == '&' ? "&amp;" : letter == '<' ? "&lt;" : letter == '"' ? "&quot;" : std::string(1, letter);
    }
    return xml;
}

// Puts the values of one variant in: fill="$light". The variant's own name is $variant.
std::string FillIn(const Source& source, const Json& common, const Json& variant) {
    std::string svg = source.text;
    for (std::size_t at = 0; (at = svg.find('$', at)) != svg.npos;) {
        std::size_t end = at + 1;
        while (end < svg.size() && std::isalnum(static_cast<unsigned char>(svg[end]))) ++end;
        const std::string name = svg.substr(at + 1, end - at - 1);
        const Json ownName = variant.name;
        const Json* value = name == "variant" ? &ownName : variant.Find(name) ? variant.Find(name) : common.Find(name);
        if (!value) {
            throw std::runtime_error(source.file + ":" + std::to_string(LineAt(svg, at)) + ": the variant \"" +
                                     variant.name + "\" has no \"" + name + "\"");
        }
        const std::string text = AsXml(*value);
        svg.replace(at, end - at, text);
        at += text.size();
    }
    return svg;
}

// The table of variants that holds for a drawing: the nearest at or above its folder.
const Source* FindVariants(const Sources& sources, std::string folder) {
    while (folder.find('/') != folder.npos) {
        folder.resize(folder.rfind('/'));
        if (const Source* table = sources.Find(folder + "/variants.json")) return table;
    }
    return nullptr;
}

void AddDrawn(const Source& source, Bakery& bakery, std::vector<Drawing>& drawings) {
    const Source* table =
        source.text.find('$') == source.text.npos ? nullptr : FindVariants(bakery.sources, source.path);
    if (!table) {
        drawings.push_back(MakeDrawing(source.Key(), TopFolder(source), source, source.text, bakery));
        return;
    }
    const Json variants = Json::Parse(table->text, table->file);
    const std::string folder = table->Key().substr(0, table->Key().rfind('/') + 1);
    for (const Json& variant : variants.items) {
        if (variant.name == "*") continue;
        const std::string group = folder + variant.name;
        drawings.push_back(MakeDrawing(group + source.Key().substr(folder.size() - 1), group, source,
                                       FillIn(source, variants["*"], variant), bakery));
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
                AddDrawn(*source, bakery, drawings);
            } else if (!source->IsCalled("variants.json")) {
                bakery.mistakes.Add(source->file, 1, "is no picture: .svg, set.json and variants.json are known here");
            }
        });
    }
    std::map<std::string, std::string> files;
    for (const Drawing& drawing : drawings) {
        const auto [first, isNew] = files.emplace(drawing.key, drawing.file);
        if (!isNew) bakery.mistakes.Add(drawing.file, 1, "\"" + drawing.key + "\" is also in " + first->second);
    }
    return drawings;
}

}  // namespace Bake
