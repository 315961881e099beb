#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace Bake {

std::string Quoted(const std::string& word);  // as a shell takes it for one word, whatever is in it

// A folder for what programs hand to each other; gone with this object.
class Scratch {
public:
    Scratch();
    ~Scratch();
    Scratch(const Scratch&) = delete;
    Scratch& operator=(const Scratch&) = delete;

    std::string File(const std::string& name) const { return (_folder / name).string(); }

    // Runs a program and returns what it printed. Throws std::runtime_error with all that it said when it fails.
    std::string Run(const std::vector<std::string>& command) const;

private:
    std::filesystem::path _folder;
};

}  // namespace Bake
