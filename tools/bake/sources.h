#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "tools/bake/fingerprint.h"

namespace Bake {

class Mistakes;

// One text that an author wrote.
struct Source {
    std::string file;  // as messages name it; before it the row that it is filled in for
    std::string path;  // below the root: "pictures/meadow/sun.svg"
    std::string text;
    std::string row;  // of a text that is filled in for each row of a list: its path as far as the row's name

    std::string Key() const;  // its path without first folder and extension: "meadow/sun"
    bool IsCalled(std::string_view name) const;
};

// The files of a content root that an author wrote.
std::vector<std::filesystem::path> FilesOf(const std::filesystem::path& root);

// All texts of a content root, sorted by path; those for the rows of a list are filled in.
class Sources {
public:
    Sources(const std::filesystem::path& root, Mistakes& mistakes);

    const std::vector<Source>& All() const { return _all; }
    std::vector<const Source*> In(std::string_view folder) const;
    const Source* Find(std::string_view path) const;

private:
    std::vector<Source> _all;
};

}  // namespace Bake
