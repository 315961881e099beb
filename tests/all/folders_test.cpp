/*
 * Reads the sources as plain text and checks that the folders of a module include each other in
 * one direction. For each file below a module, the first folder of its path is compared with the
 * folder named in each include of the same module. Includes of other modules aren't judged. Module
 * names serve as relative paths, so the test has to start at the root of the sources.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <string>
#include <vector>

namespace {

namespace fs = std::filesystem;

struct Module {
    std::string name;
    std::vector<std::string> folders;  // from the ground up: each uses only itself and those before it
};
const Module modules[] = {
    {"engine",
     {"math", "text", "base", "time", "data", "scene", "tween", "draw", "physics", "input", "ui", "camera", "figure",
      "sound", "net", "device", "film", "app"}},
    {"core", {"audio", "player", "services", "utilities", "loading", "voruziv", "spare"}},
    {"remoteconfig", {"values", "store", "keys", "backends", "cloud", "host", "seasonal"}},
    {"hub",
     {"popups", "launch", "characters", "scenery", "reward", "menu", "parents", "boot", "video", "filter", "pathway",
      "checks", "spare"}},
    {"games",
     {"common", "ebooks", "tracing", "wordmagic", "wordle", "stacking", "treasurehunt", "sidescrolling", "painting",
      "halloween", "stickerbook", "spare"}},
    {"advent", {"activity", "season", "presentation", "rooms", "house", "calendar", "checks", "spare"}},
    {"tools", {"bake", "film", "studio"}},
};

// "if (co_await ...)" crashes in some routines: the engine's page says in which.
bool WaitsInAQuestion(const std::string& line) {
    static const std::regex question(R"(\b(if|while|switch) \([^)]*co_await)");
    // The plain find spares lines without co_await the slower regular expression.
    return line.find("co_await") != line.npos && std::regex_search(line, question);
}

TEST(Folders, UseEachOtherOneWay) {
    for (const auto& [module, folders] : modules) {
        // An unknown name ranks behind the whole list: in "remoteconfig", "cloud" is 4 and an
        // unlisted folder 7. So the assertion below catches it as a place, and the comparison as
        // an include.
        const auto rank = [&](const std::string& name) { return std::ranges::find(folders, name) - folders.begin(); };
        const std::string include = "#include \"" + module + "/";
        int files = 0;
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(module)) {
            const fs::path place = entry.path().lexically_relative(module);
            const std::string folder = *place.begin();
            if (!entry.is_regular_file() || folder == place) continue;  // what all of them share has no folder
            ASSERT_LT(rank(folder), std::ssize(folders)) << module << "/" << folder << " has no place in the order";
            ++files;
            std::ifstream text(entry.path());
            for (std::string line; std::getline(text, line);) {
                EXPECT_FALSE(WaitsInAQuestion(line))
                    << entry.path().string() << ": " << line << "\ngive the answer a name";
                // On a line shorter than the prefix the search starts beyond its end and gives
                // npos. So does an include that lies directly in the module.
                const std::size_t end = line.find('/', include.size());
                if (!line.starts_with(include) || end == line.npos) continue;
                const std::string used = line.substr(include.size(), end - include.size());
                EXPECT_LE(rank(used), rank(folder))
                    << entry.path().string() << ": " << line << "\n"
                    << used << " may use " << folder << ", but not the other way round";
            }
        }
        // A module without files would otherwise pass with nothing checked.
        EXPECT_GT(files, 0) << module;
    }
}

}  // namespace
