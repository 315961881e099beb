#pragma once
#include <exception>
#include <set>
#include <string>

#include "tools/bake/mistakes.h"
#include "tools/bake/output.h"
#include "tools/bake/side_by_side.h"
#include "tools/bake/sources.h"

namespace Bake {

// What all kinds of content share while a root is baked.
struct Bakery {
    const Sources& sources;
    Output& output;
    Mistakes& mistakes;

    // All that a text in a drawing can be written in.
    struct {
        std::set<std::string> names;
        Fingerprint madeOf;
    } fonts;

    // An exception is the authors' mistake and stops nothing else.
    template <class Work>
    void Try(const Work& work) {
        try {
            work();
        } catch (const std::exception& mistake) {
            mistakes.Add(mistake.what());
        }
    }

    // Tries work(item) for each item, as many at once as fit in this computer.
    template <class Items, class Work>
    void ForEach(Items& items, const Work& work) {
        constexpr Room Each{.cores = 1, .megabytes = 150};  // some drawings take twice as much, but seldom at once
        SideBySide(items.size(), Each, [&](std::size_t i) { Try([&] { work(items[i]); }); });
    }
};

}  // namespace Bake
