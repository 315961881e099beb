#include "engine/device/mending.h"

#include <algorithm>
#include <bit>
#include <cctype>
#include <cstdint>

namespace Engine {
namespace {

constexpr std::size_t MostLevels = 20;  // what is deeper was never written by the app

// Behind a member or item, or before the first one of its list.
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

std::optional<Json> Read(const std::string& text) {
    try {
        return Json::Parse(text, "");
    } catch (const JsonError&) {
        return {};
    }
}

// The text with the bracket, quote, colon or comma that its wrong byte was before one bit of it changed, if that is how
// the app writes. Where a digit makes sense, too, nobody can tell what stood there.
std::optional<Json> WithMark(std::string text, std::size_t from) {
    constexpr std::size_t most = 100;  // a quote may be missed long before it shows
    for (std::size_t at = from; at < std::min(from + most, text.size()); ++at) {
        const char found = text[at];
        for (const char mark : std::string_view("0123456789{}[]\":,")) {
            if (!std::has_single_bit(std::uint8_t(found ^ mark))) continue;
            text[at] = mark;
            auto mended = Read(text);
            if (mended && mended->Write(false) == text) return std::isdigit(mark) ? std::nullopt : mended;
        }
        text[at] = found;
    }
    return {};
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
    return Read(joined.append(rest));
}

}  // namespace

std::optional<Json> Mended(const std::string& text) {
    const std::vector<Seam> seams = SeamsIn(text);
    const auto isWhole = [&](const Seam& seam) { return Without(text, seam, text.size()).has_value(); };
    const auto damaged = std::ranges::partition_point(seams, isWhole);
    if (damaged == seams.begin()) return WithMark(text, 0);
    const Seam& last = damaged[-1];
    const bool isBehindBracket = text[last.at] != ',';  // which may itself be the wrong one
    if (auto mended = WithMark(text, last.at - isBehindBracket)) return mended;
    int tries = 1000;  // what is no JSON at all must not take long
    for (std::size_t rest = last.at; rest != text.npos && --tries > 0; rest = text.find_first_of(",}]", rest + 1)) {
        if (auto mended = Without(text, last, rest)) return mended;
    }
    return Without(text, last, text.size());
}

}  // namespace Engine
