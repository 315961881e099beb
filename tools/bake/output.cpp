/*
 * Keeps the output folder from run to run, so that what is already there needn't be made again.
 * Has and Write note a file as staying, and Finish removes the others; Recall and Remember do the
 * same for notes in kept/. The stamp is what makes a run count: Begin takes it away and Finish
 * writes it last, so a run that was interrupted in between isn't taken for a complete one. With a
 * shared folder, files whose names tell their contents are linked to and from it.
 */
#include "tools/bake/output.h"

#include <cstdlib>
#include <sstream>
#include <vector>

#include "engine/data/json.h"
#include "tools/bake/files.h"

namespace fs = std::filesystem;
using Engine::Json;

namespace Bake {
namespace {

// Its first line tells what the last complete run saw, the others name all files that belong to it.
constexpr std::string_view Stamp = "stamp";

// Whether the file's name tells all that it was made of, so that it is the same wherever it was made.
bool IsSameEverywhere(const std::string& file) {
    // index.json, for one, has the same name whatever is in it, so it isn't shared.
    return file.starts_with("kept/") || file.starts_with("pages/") || file.starts_with("sounds/");
}

// Both names lead to the same bytes where the disk allows it.
void Link(const fs::path& from, const fs::path& to) {
    std::error_code error;
    fs::create_directories(to.parent_path(), error);
    fs::create_hard_link(from, to, error);
    // Linking fails between disks, but also when `to` is there already, which is then kept as it
    // is. Otherwise the bytes are copied.
    if (error && !fs::exists(to)) WriteFile(to, ReadFile(from));
}

}  // namespace

Output::Output(fs::path folder) : _folder(std::move(folder)) {
    // `kept` marks a folder that was baked into before. Finish deletes whatever it doesn't know,
    // so a mistyped path has to be stopped here.
    if (fs::exists(_folder) && !fs::is_empty(_folder) && !fs::exists(_folder / "kept")) {
        throw std::runtime_error(_folder.string() + ": holds other things, and nothing is baked over them");
    }
    fs::create_directories(_folder / "kept");
    if (const char* shared = std::getenv("BAKE_CACHE")) _shared = shared;
}

bool Output::IsUpToDate(const Fingerprint& everything) const {
    if (!fs::exists(_folder / Stamp)) return false;
    std::istringstream stamp(ReadFile(_folder / Stamp));
    std::string line;
    if (!std::getline(stamp, line) || line != everything.Text()) return false;
    // Looks whether the files are there, not at what is in them.
    while (std::getline(stamp, line)) {
        if (!fs::exists(_folder / line)) return false;
    }
    return true;
}

void Output::Begin() { fs::remove(_folder / Stamp); }

void Output::Stay(const std::string& file) {
    const std::lock_guard lock(_mutex);
    _staying.insert(file);
}

bool Output::Borrow(const std::string& file) {
    if (_shared.empty() || !IsSameEverywhere(file) || !fs::exists(_shared / file)) return false;
    Link(_shared / file, _folder / file);
    return true;
}

bool Output::Has(const std::string& file) {
    if (!fs::exists(_folder / file) && !Borrow(file)) return false;
    Stay(file);
    return true;
}

void Output::Write(const std::string& file, std::string_view bytes) {
    if (!fs::exists(_folder / file) || ReadFile(_folder / file) != bytes) WriteFile(_folder / file, bytes);
    if (!_shared.empty() && IsSameEverywhere(file)) Link(_folder / file, _shared / file);
    Stay(file);
}

std::string Output::Read(const std::string& file) const { return ReadFile(_folder / file); }

std::optional<Json> Output::Recall(const Fingerprint& made) {
    const std::string file = "kept/" + made.Text() + ".json";
    // Has also makes the notes stay: those that a run neither recalls nor remembers are gone when
    // it finishes.
    if (!Has(file)) return std::nullopt;
    return Json::Parse(Read(file), file);
}

void Output::Remember(const Fingerprint& made, const Json& notes) {
    Write("kept/" + made.Text() + ".json", notes.Write(false));
}

// Reads `_staying` without the lock, so all threads that write have to be done by now.
void Output::Finish(const Json& index, const Fingerprint& everything) {
    Write("index.json", index.Write(false));

    // Gathered first, because it is unspecified what the iterator makes of files that vanish while
    // it runs.
    std::vector<fs::path> leaving;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(_folder)) {
        if (entry.is_directory()) continue;
        if (!_staying.contains(entry.path().lexically_relative(_folder).generic_string())) leaving.push_back(entry);
    }
    for (const fs::path& file : leaving) fs::remove(file);

    std::string stamp = everything.Text() + "\n";
    for (const std::string& file : _staying) stamp += file + "\n";
    WriteFile(_folder / Stamp, stamp);
}

}  // namespace Bake
