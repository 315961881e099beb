#include "engine/device/mending.h"

#include <algorithm>

namespace Engine {
namespace {

constexpr std::size_t MostLevels = 20;  // what is deeper was never written by the app

// Where a text can be cut: behind a member or item, or before the first one of its list.
struct Seam {
    std::size_t at;
    std::string closing;  // for each bracket that is open there, the outermost first
};

// Those behind the damage make no sense.
std::vector<Seam> SeamsIn(std::string_view text) {
    std::vector<Seam> seams;
    std::string closing;
    bool isInText = false;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char letter = text[at];
        if (letter == '"') isInText = !isInText;
        else if (letter == '\\') ++at;
        if (isInText) continue;
        const bool opens = letter == '{' || letter == '[', closes = letter == '}' || letter == ']';
        if (opens) closing += letter == '{' ? '}' : ']';
        if (closing.empty() || closing.size() > MostLevels) break;
        if (closes) closing.pop_back();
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

// The text as if there were nothing between the seam and the rest, if that makes sense.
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
    const std::vector<Seam> seams = SeamsIn(text);
    const auto isWhole = [&](const Seam& seam) { return Without(text, seam, text.size()).has_value(); };
    const auto damaged = std::ranges::partition_point(seams, isWhole);
    if (damaged == seams.begin()) return {};
    const Seam& last = damaged[-1];
    // The first rest behind the damage that fits.
    int tries = 1000;  // what is no JSON at all must not take long
    for (std::size_t rest = last.at; rest != text.npos && --tries > 0; rest = text.find_first_of(",}]", rest + 1)) {
        if (auto mended = Without(text, last, rest)) return mended;
    }
    return Without(text, last, text.size());
}

}  // namespace Engine
