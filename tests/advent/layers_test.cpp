#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <string>
#include <vector>

namespace {

namespace fs = std::filesystem;

// Each folder of the advent uses only itself and those before it.
TEST(AdventFolders, UseEachOtherOneWay) {
    const std::vector<std::string> folders{"activity", "season", "presentation", "rooms", "house", "calendar"};
    const auto rank = [&](const std::string& folder) { return std::ranges::find(folders, folder) - folders.begin(); };
    const std::regex include(R"(#include "advent/(\w+)/)");
    int files = 0;
    for (const std::string& folder : folders) {
        for (const fs::directory_entry& file : fs::recursive_directory_iterator("advent/" + folder)) {
            if (!file.is_regular_file()) continue;
            ++files;
            std::ifstream text(file.path());
            for (std::string line; std::getline(text, line);) {
                std::smatch found;
                if (!std::regex_search(line, found, include)) continue;
                EXPECT_LE(rank(found[1]), rank(folder)) << file.path().string() << ": " << line;
            }
        }
    }
    EXPECT_GT(files, 100);
}

}  // namespace
