#pragma once
#include <cstddef>
#include <optional>
#include <string>

namespace Bake {

// A part of a text that there is once for each item of a list: an object, { "each": "friends", ... }, with its name if
// it has one, or an element of a drawing, <use each="friends" .../>.
struct Repeated {
    static std::optional<Repeated> Find(const std::string& text, bool isJson);  // the first one

    std::size_t begin, end;  // in the text
    std::string list;
    std::string text;  // without what says that it is repeated
};

}  // namespace Bake
