#include "tools/bake/pictures/picture_set.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <functional>
#include <stdexcept>

#include "engine/data/json.h"
#include "tools/bake/files.h"
#include "tools/bake/packages.h"

using Engine::Json;

namespace Bake {
namespace {

constexpr double Grid = 32;  // an entry without a size of its own is drawn on as many units

// The filters of the sets take every pixel that a shape touches for a full one. Edges come out smooth when a pixel
// counts for as much as it is covered.
std::string WithSoftEdges(std::string body) {
    constexpr std::string_view Full = " 127 0\"", Covered = " 1 0\"";
    for (std::size_t at = 0; (at = body.find(Full, at)) != body.npos; at += Covered.size()) {
        body.replace(at, Full.size(), Covered);
    }
    return body;
}

// A set is one JSON text of up to 100 MB. Only the entries that are asked for are parsed; the others are passed over by
// the indentation of their names.
class SetFile {
public:
    explicit SetFile(const std::string& package) : _path(NpmPackage(package) / "icons.json") {
        const int file = open(_path.c_str(), O_RDONLY);
        const auto size = file < 0 ? 0 : std::filesystem::file_size(_path);
        void* bytes = size ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
        if (file >= 0) close(file);
        if (bytes == MAP_FAILED) throw std::runtime_error(_path.string() + ": can't be read");
        _text = {static_cast<const char*>(bytes), size};
    }

    std::optional<PictureSet::Entry> Find(std::string_view name) const {
        constexpr std::string_view End = "\n\t\t}";
        const std::string start = "\n\t\t\"" + std::string(name) + "\": {";
        const auto found =
            std::search(_text.begin(), _text.end(), std::boyer_moore_horspool_searcher(start.begin(), start.end()));
        if (found == _text.end()) return std::nullopt;
        const std::size_t open = std::size_t(found - _text.begin()) + start.size() - 1;
        const Json entry = Json::Parse(_text.substr(open, _text.find(End, open) + End.size() - open), _path.string());
        if (!entry.Find("body")) return std::nullopt;  // another name for a mirrored one
        const auto size = [&entry](const char* side) { return entry[side].IsNumber() ? entry[side].real : Grid; };
        return PictureSet::Entry{WithSoftEdges(entry["body"].text), size("width"), size("height")};
    }

private:
    std::filesystem::path _path;
    std::string_view _text;
};

}  // namespace

std::optional<PictureSet::Entry> PictureSet::Find(std::string_view name) {
    constexpr std::string_view Flat = "flat/";
    if (name.starts_with(Flat)) {
        static const SetFile flat("@iconify-json/fluent-emoji-flat");
        return flat.Find(name.substr(Flat.size()));
    }
    static const SetFile soft("@iconify-json/fluent-emoji");
    return soft.Find(name);
}

const std::string& PictureSet::Version() {
    static const std::string version = ReadFile(NpmPackage("@iconify-json/fluent-emoji") / "package.json") +
                                       ReadFile(NpmPackage("@iconify-json/fluent-emoji-flat") / "package.json");
    return version;
}

}  // namespace Bake
