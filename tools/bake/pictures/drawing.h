#pragma once
#include <string>
#include <vector>

#include "tools/bake/fingerprint.h"
#include "tools/bake/pictures/picture.h"

namespace Bake {

struct Bakery;

// A picture as its author wrote it, ready to be drawn.
struct Drawing {
    std::string key;    // "meadow/sun"
    std::string group;  // what shares pages with it: "meadow", or all that belongs to one row of a list
    std::string file;   // as messages name it
    std::string svg;
    Fingerprint madeOf;
    std::string written;  // the svg before what it shows of others was drawn into it

    std::string Folder() const { return key.substr(0, key.rfind('/')); }
    [[noreturn]] void Fail(int line, const std::string& what) const;  // throws it as a std::runtime_error
};

// All drawings below pictures/: one for each SVG file and each entry of a set.json.
std::vector<Drawing> FindDrawings(Bakery& bakery);

Picture Draw(const Drawing& drawing);

}  // namespace Bake
