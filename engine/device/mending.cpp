#include "engine/device/mending.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace Engine {
namespace {

using Library = nlohmann::json;

constexpr std::size_t MostLevels = 20;  // what is deeper was never written by the app

// Behind a whole member or item, or before the first one of its list.
struct Seam {
    std::size_t at;
    std::string closing;  // for each bracket that is open there, the outermost first
};

std::size_t FindDamage(const std::string& text) {
    try {
        const Library whole = Library::parse(text);
        return text.size();
    } catch (const Library::parse_error& error) {
        return std::min(error.byte - 1, text.size());
    }
}

std::vector<Seam> SeamsIn(std::string_view wholePart) {
    std::vector<Seam> seams;
    std::string closing;
    bool isInText = false;
    for (std::size_t at = 0; at < wholePart.size(); ++at) {
        const char letter = wholePart[at];
        if (letter == '"') isInText = !isInText;
        else if (letter == '\\') ++at;
        if (isInText) continue;
        const bool opens = letter == '{' || letter == '[', closes = letter == '}' || letter == ']';
        if (opens) closing += letter == '{' ? '}' : ']';
        if (closes) closing.pop_back();
        if (closing.size() > MostLevels) return {};
        if (opens || closes) seams.push_back({at + 1, closing});
        if (letter == ',') seams.push_back({at, closing});
    }
    return seams;
}

// How many brackets a text closes that were opened before it.
int ClosedBy(std::string_view rest) {
    const auto count = [rest](char bracket) { return int(std::ranges::count(rest, bracket)); };
    return count('}') + count(']') - count('{') - count('[');
}

// The text as if there were nothing between the seam and the rest.
std::optional<Json> Without(const std::string& text, const Seam& seam, std::size_t restAt) {
    std::string_view rest = std::string_view(text).substr(restAt);
    const int closed = ClosedBy(rest), open = int(seam.closing.size());
    if (closed < 0 || closed > open) return {};
    std::string joined = text.substr(0, seam.at);
    joined.append(seam.closing.rbegin(), seam.closing.rend() - closed);
    if (joined.ends_with('{') || joined.ends_with('[')) rest.remove_prefix(rest.starts_with(','));
    try {
        return Json::Parse(joined.append(rest), "");
    } catch (const JsonError&) {
        return {};
    }
}

}  // namespace

std::optional<Json> Mended(const std::string& text) {
    int tries = 1000;  // what is no JSON at all must not take long
    std::vector<Seam> seams = SeamsIn(std::string_view(text).substr(0, FindDamage(text)));
    for (; !seams.empty(); seams.pop_back()) {
        for (std::size_t rest = seams.back().at; rest != text.npos; rest = text.find_first_of(",}]", rest + 1)) {
            if (--tries < 0) return {};
            if (auto mended = Without(text, seams.back(), rest)) return mended;
        }
        if (auto mended = Without(text, seams.back(), text.size())) return mended;
    }
    return {};
}

}  // namespace Engine
