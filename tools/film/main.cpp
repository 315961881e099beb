#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <mutex>
#include <thread>
#include <vector>

#include "tools/bake/command.h"
#include "tools/bake/side_by_side.h"
#include "tools/film/filming.h"

using FilmMaker::Filming;

namespace {

// Each in a process of its own, as many side by side as keep all cores busy. A terminal shows how far they are.
bool MakeAll(const std::string& program, const std::string& content, bool areDrafts) {
    const std::vector<Filming> films = FilmMaker::FilmsToMake(content, areDrafts);
    if (films.empty()) return true;
    const std::size_t cores = std::max(std::thread::hardware_concurrency(), 1u);
    // Where no graphics chip draws, they share them.
    setenv("LP_NUM_THREADS", std::to_string(std::max(cores / films.size(), std::size_t(2))).c_str(), 0);

    std::mutex mutex;
    std::size_t done = 0;
    std::string problems;
    const bool isWatched = isatty(STDOUT_FILENO);
    const auto tell = [&] {
        if (!isWatched) return;
        std::cout << "\r" << done << " of " << films.size()
                  << " films are done: the first time this takes a few minutes" << std::flush;
    };
    tell();
    constexpr Bake::Room Each{.cores = 2 / 3., .megabytes = 300};  // the rest of its time it waits
    Bake::SideBySide(films.size(), Each, [&](std::size_t i) {
        const Filming& film = films[i];
        std::string problem;
        try {
            Bake::Scratch().Run({program, film.isDraft ? "drafts" : "films", film.content, film.film,
                                 film.hasWords ? "words" : "tune"});
        } catch (const std::exception& error) {
            problem = error.what() + std::string("\n");
        }
        const std::lock_guard lock(mutex);
        problems += problem;
        done += problem.empty();
        tell();
    });
    if (isWatched) std::cout << "\n";
    std::cerr << problems;
    return problems.empty();
}

}  // namespace

// film films|drafts CONTENT: makes the films of the baked content whose text, or what they use, has changed; or drafts,
// where there is no film
// film films|drafts CONTENT NAME words|tune: makes one, with or without the words of its song
int main(int count, char** arguments) {
    try {
        if (count != 3 && count != 5) throw std::runtime_error("film films|drafts CONTENT [NAME words|tune]");
        const bool isDraft = arguments[1] == std::string("drafts");
        if (count == 3) return MakeAll(arguments[0], arguments[2], isDraft) ? 0 : 1;
        Filming{arguments[2], arguments[3], arguments[4] == std::string("words"), isDraft}.Make();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << (count > 3 ? arguments[3] : "films") << ": " << error.what() << "\n";
        return 1;
    }
}
