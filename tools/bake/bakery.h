#pragma once
#include <atomic>
#include <exception>
#include <set>
#include <string>
#include <thread>
#include <vector>

#include "tools/bake/mistakes.h"
#include "tools/bake/output.h"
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

    // Tries work(item) for each item, on all cores.
    template <class Items, class Work>
    void ForEach(Items& items, const Work& work) {
        std::atomic<std::size_t> next = 0;
        const auto run = [&] {
            for (std::size_t i; (i = next++) < items.size();) Try([&] { work(items[i]); });
        };
        std::vector<std::jthread> threads;
        const std::size_t count = std::min<std::size_t>(std::thread::hardware_concurrency(), items.size());
        for (std::size_t i = 1; i < count; ++i) threads.emplace_back(run);
        run();
    }
};

}  // namespace Bake
