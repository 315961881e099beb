/*
 * Reads the sources of the advent line by line and fails where a folder includes a header of a
 * folder that comes later in a fixed order.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>
#include <vector>

namespace {

namespace fs = std::filesystem;

// Each folder of the advent uses only itself and those before it.
TEST(AdventFolders, UseEachOtherOneWay) {
    const std::vector<std::string> folders{"activity", "season", "presentation", "rooms", "house",
                                           "calendar", "checks",  "spare"};
    // A folder that is not in the list ranks 8, behind all the others, so an include of it fails
    // too.
    const auto rank = [&](const std::string& folder) { return std::ranges::find(folders, folder) - folders.begin(); };
    constexpr std::string_view include = "#include \"advent/";
    int files = 0;
    for (const std::string& folder : folders) {
        for (const fs::directory_entry& file : fs::recursive_directory_iterator("advent/" + folder)) {
            if (!file.is_regular_file()) continue;
            ++files;
            std::ifstream text(file.path());
            for (std::string line; std::getline(text, line);) {
                const std::size_t end = line.find('/', include.size());
                if (!line.starts_with(include) || end == line.npos) continue;  // what all of them share has no folder
                const std::string used = line.substr(include.size(), end - include.size());
                // An include of house in a file of rooms compares 4 with 3 and fails.
                EXPECT_LE(rank(used), rank(folder)) << file.path().string() << ": " << line;
            }
        }
    }
    // Keeps the test from passing on nearly empty folders.
    EXPECT_GT(files, 100);
}

}  // namespace
