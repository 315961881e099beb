/*
 * Finds and changes single tags in the text of a drawing by searching it, without building a tree.
 * Tag::Find gives a start tag with its place in the text and its attributes, which the other
 * methods of Tag look up. The functions after them work on plain text: they escape it, keep names
 * apart when drawings are joined, and turn a position into a line.
 */
#include "tools/bake/pictures/tag.h"

#include <algorithm>
#include <charconv>

namespace Bake {
namespace {

constexpr std::string_view Space = " \t\r\n";
constexpr std::string_view EndOfName = " \t\r\n=/>";

}  // namespace

// Gives nothing when there is no such tag, and also when the first one found has a quote that
// isn't closed or no > at its end. Values are kept as written, with entities such as &amp; left in
// them.
std::optional<Tag> Tag::Find(std::string_view text, std::string_view name, std::size_t from) {
    const std::string start = "<" + std::string(name);
    for (std::size_t at = from; (at = text.find(start, at)) != text.npos; ++at) {
        Tag tag;
        tag.begin = at;
        std::size_t next = at + start.size();
        if (next >= text.size() || EndOfName.find(text[next]) == text.npos) continue;  // <user>

        // For <use x="20"/> the first round stores x and 20 and goes on after the closing quote.
        // The second starts at the slash, meets > before any quote and ends the tag.
        while ((next = text.find_first_not_of(Space, next)) != text.npos && text[next] != '>') {
            const std::size_t nameEnd = text.find_first_of(EndOfName, next);
            const std::size_t quote = text.find_first_of("\"'>", next);
            if (quote == text.npos) return std::nullopt;
            if (text[quote] == '>') {
                next = quote;
                break;
            }
            // Only the same kind of quote closes a value, so it may contain the other kind, or a
            // >.
            const std::size_t end = text.find(text[quote], quote + 1);
            if (end == text.npos) return std::nullopt;
            tag.attributes.push_back(
                {std::string(text.substr(next, nameEnd - next)), std::string(text.substr(quote + 1, end - quote - 1))});
            next = end + 1;
        }
        if (next == text.npos) return std::nullopt;
        tag.end = next + 1;
        return tag;
    }
    return std::nullopt;
}

// Null when there is no such attribute, the first one when there are several. The pointer is into
// this tag and lasts no longer than its attributes.
const std::string* Tag::operator[](std::string_view attribute) const {
    const auto found = std::ranges::find(attributes, attribute, &Attribute::name);
    return found == attributes.end() ? nullptr : &found->value;
}

// "0 0 32 32" and "0,0,32,32" both give four numbers. "10px" gives none at all: 10 is read, then
// the p fails and drops it.
std::vector<double> Tag::Numbers(std::string_view attribute) const {
    std::vector<double> numbers;
    const std::string* text = (*this)[attribute];
    if (!text) return numbers;
    const char* at = text->data();
    const char* const end = at + text->size();
    while (at != end) {
        if (*at == ' ' || *at == ',') {
            ++at;
            continue;
        }
        double number = 0;
        const auto [rest, error] = std::from_chars(at, end, number);
        if (error != std::errc()) return {};
        numbers.push_back(number);
        at = rest;
    }
    return numbers;
}

// Goes letter by letter, so the & of an entity it has just written isn't escaped again. Text that
// is already escaped would be: &amp; becomes &amp;amp;.
std::string InXml(std::string_view text) {
    std::string xml;
    for (const char letter : text) {
        xml += letter == '&' ? "&amp;" : letter == '<' ? "&lt;" : letter == '"' ? "&quot;" : std::string(1, letter);
    }
    return xml;
}

// With the prefix "a-", id="sun", url(#sun) and href="#sun" all come to name a-sun, so references
// within the drawing still meet. An href that doesn't begin with # points elsewhere and stays.
std::string WithOwnNames(std::string drawing, const std::string& prefix) {
    for (const std::string before : {" id=\"", "url(#", "href=\"#"}) {
        // Each round steps over the prefix it has just inserted before it searches on.
        for (std::size_t at = 0; (at = drawing.find(before, at)) != drawing.npos; at += prefix.size()) {
            at += before.size();
            drawing.insert(at, prefix);
        }
    }
    return drawing;
}

// Lines count from 1: it is the number of line breaks before the position, plus one.
int LineAt(std::string_view text, std::size_t position) {
    return 1 + int(std::ranges::count(text.substr(0, position), '\n'));
}

}  // namespace Bake
