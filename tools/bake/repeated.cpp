/*
 * Finds the first part of a text that is marked with "each" and cuts the mark out of it. It
 * searches for the exact spelling of the mark, spaces included, and doesn't parse. JSON and
 * drawings differ only in how the limits of the part are found.
 */
#include "tools/bake/repeated.h"

namespace Bake {
namespace {

// One past the brace that closes the object at begin, or the end of the text if none does.
std::size_t EndOfObject(const std::string& text, std::size_t begin) {
    int depth = 0;
    for (std::size_t at = begin; at < text.size(); ++at) {
        if (text[at] == '{') ++depth;
        if (text[at] == '}' && --depth == 0) return at + 1;
    }
    return text.size();
}

// The opening quote of the object's name when a colon stands before the object; otherwise, as in
// an array, the object itself.
std::size_t BeginOfName(const std::string& text, std::size_t object) {
    const std::size_t colon = text.find_last_not_of(" \n", object - 1);
    return text[colon] == ':' ? text.rfind('"', text.rfind('"', colon) - 1) : object;
}

}  // namespace

// In "pal": { "each": "friends", "x": 1 } the part begins at the quote of "pal", the list is
// friends and the text left is "pal": { "x": 1 }.
std::optional<Repeated> Repeated::Find(const std::string& text, bool isJson) {
    const std::string mark = isJson ? "\"each\": \"" : " each=\"";
    const std::size_t at = text.find(mark), name = at + mark.size(), nameEnd = text.find('"', name);
    if (at == text.npos || nameEnd == text.npos) return std::nullopt;
    const std::size_t open = text.rfind(isJson ? '{' : '<', at);
    const std::size_t begin = isJson ? BeginOfName(text, open) : open;
    const std::size_t end = isJson ? EndOfObject(text, open) : text.find("/>", at) + 2;
    // The comma after the mark goes too, or the object would begin with one.
    const std::size_t rest = isJson ? text.find_first_not_of(", ", nameEnd + 1) : nameEnd + 1;
    return Repeated{begin, end, text.substr(name, nameEnd - name),
                    text.substr(begin, at - begin) + text.substr(rest, end - rest)};
}

}  // namespace Bake
