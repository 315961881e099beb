/*
 * Prepares text for web addresses and picks the address out of a mail recipient. Escaping goes
 * byte by byte; the mail check looks at the form alone and can't tell whether the mailbox exists.
 */
#include "engine/net/address.h"

#include <algorithm>

#include "engine/text/letters.h"
#include "engine/text/parse.h"

namespace Engine {
namespace {

// Parts with a dot between them, none of them empty, of letters, digits and `others`.
bool IsDotted(std::string_view text, std::string_view others) {
    const bool hasEmptyPart = text.empty() || text.front() == '.' || text.back() == '.' || text.find("..") != text.npos;
    return !hasEmptyPart && std::all_of(text.begin(), text.end(), [others](char c) {
        return c == '.' || IsLetterOrDigit(c) || others.find(c) != others.npos;
    });
}

}  // namespace

std::string Escaped(std::string_view text) {
    std::string escaped;
    for (const char c : text) {
        const bool isPlain = IsLetterOrDigit(c) || std::string_view("-._~").find(c) != std::string_view::npos;
        if (isPlain) {
            escaped += c;
        } else {
            // The mask keeps the index within 0 to 15 even where char is signed and the shift
            // gives a negative number. A slash, 0x2F, gives 2 and 15: "%2F".
            for (const int half : {(c >> 4) & 15, c & 15}) escaped += "0123456789ABCDEF"[half];
            escaped.insert(escaped.size() - 2, 1, '%');
        }
    }
    return escaped;
}

std::optional<std::string> MailAddress(std::string_view text) {
    text = Trimmed(text);
    if (const std::size_t begin = text.rfind('<'); begin != text.npos && text.back() == '>') {
        text = Trimmed(text.substr(begin + 1, text.size() - begin - 2));
    }
    // Splitting at the first @ is enough: a second one would land in the domain, which doesn't
    // allow it.
    const std::size_t at = text.find('@');
    if (at == text.npos || !IsDotted(text.substr(0, at), "!#$%&'*+/=?^_`{|}~-")) return {};
    if (!IsDotted(text.substr(at + 1), "-")) return {};
    return std::string(text);
}

}  // namespace Engine
