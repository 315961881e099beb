/*
 * Brings the fonts of fonts.json into the output and makes them the only ones for drawings.
 * BakeFonts reads each one from its package, writes it under a name with its fingerprint and lists
 * it in the index as name, file and features. UseInDrawings makes a fontconfig file from that same
 * list and points the environment to it. Drawings must come later, as they rely on that setting
 * and on bakery.fonts.
 */
#include "tools/bake/fonts.h"

#include <woff2/decode.h>

#include <cstdlib>
#include <stdexcept>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"
#include "tools/bake/files.h"
#include "tools/bake/packages.h"
#include "tools/bake/pictures/tag.h"

using Engine::Json;

namespace Bake {
namespace {

// The drawing library reads no packed fonts.
std::string Unpack(const std::string& woff2) {
    std::string font;
    woff2::WOFF2StringOut out(&font);
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(woff2.data());
    if (!woff2::ConvertWOFF2ToTTF(bytes, woff2.size(), &out)) throw std::runtime_error("a damaged WOFF2 font");
    // Cuts the string to the bytes that the decoder has written.
    font.resize(out.Size());
    return font;
}

std::string ReadFont(const Json& font) {
    const std::string& file = font["file"].text;
    // "debian" decides if it is there, and its file is taken as it is; only files from npm are
    // unpacked.
    if (const Json* package = font.Find("debian")) return ReadFile(DebianFile(package->text, file));
    const std::string bytes = ReadFile(NpmPackage(font["npm"].text) / file);
    return file.ends_with(".woff2") ? Unpack(bytes) : bytes;
}

// Text in drawings must look the same on every machine, so only the content's own fonts are known to it, by the names
// that they have in the app.
void UseInDrawings(const Json& fonts, Output& output) {
    // Absolute, so that it holds in whatever folder a program runs. Only the text within the XML
    // is escaped; the environment variable needs the plain path.
    const std::string place = std::filesystem::absolute(output.Folder()).string(), folder = InXml(place);
    std::string settings = "<?xml version=\"1.0\"?>\n<fontconfig>\n<dir>" + folder + "/fonts</dir>\n<cachedir>" +
                           folder + "/kept/fonts</cachedir>\n";
    for (const Json& font : fonts.items) {
        // Relies on the order in which BakeFonts fills an entry: items[0] is the name, items[1]
        // the file. As fontconfig scans the file, that name replaces the family written in the
        // font.
        settings += "<match target=\"scan\"><test name=\"file\"><string>" + folder + "/" + font.items[1].text +
                    "</string></test><edit name=\"family\"><string>" + font.items[0].text +
                    "</string></edit></match>\n";
    }
    const std::string file = "fonts/fonts.conf";
    output.Write(file, settings + "</fontconfig>\n");
    // Programs started later inherit it. Within this process it must be set before fontconfig
    // loads its settings.
    setenv("FONTCONFIG_FILE", (place + "/" + file).c_str(), 1);
}

}  // namespace

void BakeFonts(Bakery& bakery, Json& index) {
    Json fonts = Json::List();
    if (const Source* source = bakery.sources.Find("fonts.json")) {
        for (const Json& font : Json::Parse(source->text, source->file).items) {
            // A mistake costs only its own font. Reading and writing come first, so a font that
            // fails there enters neither the names nor the index.
            try {
                const std::string bytes = ReadFont(font);
                // Other bytes give another file name, so a changed font is never taken for the old
                // one.
                const std::string file = "fonts/" + font.name + "-" + Fingerprint(bytes).Text() + ".ttf";
                bakery.output.Write(file, bytes);
                bakery.fonts.names.insert(font.name);
                // Lets a fingerprint made from this one change whenever a font does.
                bakery.fonts.madeOf.Add(bytes);
                Json entry = Json::List();
                entry.Add(font.name);
                entry.Add(file);
                for (const Json& feature : font["features"].items) entry.Add(feature.text);
                fonts.Add(std::move(entry));
            } catch (const std::exception& mistake) {
                bakery.mistakes.Add(source->file, font.line, mistake.what());
            }
        }
    }
    // Also without fonts.json: the list is then empty, and drawings get settings that name no
    // font.
    UseInDrawings(fonts, bakery.output);
    index.Set("fonts", std::move(fonts));
}

}  // namespace Bake
