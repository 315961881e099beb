#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Bake {

// A start tag in the text of a drawing: <use href="set:tulip" x="20"/>
struct Tag {
    struct Attribute {
        std::string name, value;
    };

    // The next one of that name at or after `from`.
    static std::optional<Tag> Find(std::string_view text, std::string_view name, std::size_t from = 0);

    const std::string* operator[](std::string_view attribute) const;
    std::vector<double> Numbers(std::string_view attribute) const;  // "0 0 32 32"; empty when one isn't a number

    std::size_t begin = 0, end = 0;  // in the text, with < and >
    std::vector<Attribute> attributes;
};

std::string InXml(std::string_view text);  // as it is written there, also in an attribute

// A drawing that becomes part of another one: what it calls things (id) begins with `prefix`, so that no two are alike.
std::string WithOwnNames(std::string drawing, const std::string& prefix);

int LineAt(std::string_view text, std::size_t position);

}  // namespace Bake
