/*
 * Runs other programs through the shell and hands back what they print. Run quotes each word,
 * reads the output from a pipe and sends complaints to a file in the Scratch folder. Each run
 * overwrites that file, so runs that overlap need a Scratch each.
 */
#include "tools/bake/command.h"

#include <array>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "tools/bake/files.h"

namespace Bake {

std::string Quoted(const std::string& word) {
    std::string quoted = "'";
    // Nothing can be escaped within single quotes, so they are closed around each quote: don't
    // becomes 'don'\''t'.
    for (const char letter : word) quoted += letter == '\'' ? "'\\''" : std::string(1, letter);
    return quoted + "'";
}

Scratch::Scratch() {
    std::string name = (std::filesystem::temp_directory_path() / "bake-XXXXXX").string();
    // Replaces the X's in name itself, which then names the new folder.
    if (!mkdtemp(name.data())) throw std::runtime_error(name + ": can't be made");
    _folder = name;
}

Scratch::~Scratch() {
    std::error_code ignored;  // what stays behind is the system's to clean up
    std::filesystem::remove_all(_folder, ignored);
}

std::string Scratch::Run(const std::vector<std::string>& command) const {
    std::string line;
    for (const std::string& word : command) line += Quoted(word) + " ";
    const std::string complaint = File("complaint");
    line += "</dev/null 2>" + Quoted(complaint);
    std::FILE* const run = popen(line.c_str(), "re");  // std::system would keep a Ctrl-C from this program
    if (!run) throw std::runtime_error(command[0] + " can't be started");
    std::string printed;
    std::array<char, 65536> part;
    while (const std::size_t size = std::fread(part.data(), 1, part.size(), run)) printed.append(part.data(), size);
    // A missing program ends up here, too: popen starts only the shell, which then exits with 127.
    if (pclose(run) != 0) throw std::runtime_error(command[0] + " failed: " + ReadFile(complaint) + printed);
    return printed;
}

}  // namespace Bake
