#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// A text as it may stand in a part of a web address: "a b" is "a%20b".
std::string Escaped(std::string_view text);

// The address of a letter, also when its owner's name stands before it: "Ann <ann@example.org>". None when that is no
// address.
std::optional<std::string> MailAddress(std::string_view text);

}  // namespace Engine
