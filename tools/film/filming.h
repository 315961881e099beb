#pragma once
#include <string>
#include <vector>

namespace FilmMaker {

// Plays a film's text on a clock of its own, and writes what is seen and heard to a file.
struct Filming {
    std::string content;  // the folder of the baked content
    std::string film;     // "hello_song": the name of its text among the films
    bool hasWords = true;
    bool isDraft = false;  // for tests: all of its sound, but one picture a second. A whole film serves as well.

    std::string Name() const { return film + (hasWords ? "" : " without words"); }
    std::string File(const std::string& end) const { return content + "/films/" + Name() + end; }

    // Throws std::runtime_error when it can't be made; then the old one stays.
    void Make() const;
};

// The films of the content that aren't there, or aren't made of the same as they would be now.
std::vector<Filming> FilmsToMake(const std::string& content, bool areDrafts);

}  // namespace FilmMaker
