#include <algorithm>
#include <cstdlib>
#include <future>
#include <iostream>
#include <thread>
#include <vector>

#include "tools/bake/command.h"
#include "tools/film/filming.h"

using FilmMaker::Filming;

namespace {

// Each in a process of its own, side by side.
bool MakeAll(const std::string& program, const std::string& content, bool areDrafts) {
    const std::vector<Filming> films = FilmMaker::FilmsToMake(content, areDrafts);
    if (films.empty()) return true;
    // Where no graphics chip draws, they share the processor's cores.
    const std::size_t cores = std::max(std::thread::hardware_concurrency() / films.size(), std::size_t(2));
    setenv("LP_NUM_THREADS", std::to_string(cores).c_str(), 0);

    std::vector<std::future<void>> shoots;
    for (const Filming& film : films) {
        shoots.push_back(std::async(std::launch::async, [&program, film] {
            Bake::Scratch().Run({program, film.isDraft ? "drafts" : "films", film.content, film.film,
                                 film.hasWords ? "words" : "tune"});
        }));
    }
    bool isAllWell = true;
    for (std::future<void>& shoot : shoots) {
        try {
            shoot.get();
        } catch (const std::exception& error) {
            std::cerr << error.what() << "\n";
            isAllWell = false;
        }
    }
    return isAllWell;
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
