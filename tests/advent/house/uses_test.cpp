/*
 * Prints how much picture memory the house, the finished scenes and three single rooms name, and
 * on how many texture pages those pictures lie. One lambda does the sums for each list of assets
 * it gets. Nothing is asserted about the numbers; they are there to be read.
 */
#include <map>

#include "engine/draw/picture.h"
#include "engine/scene/template.h"
#include "engine/scene/text/json_fields.h"
#include "tests/hub/hub_app.h"

namespace {
using namespace Engine;
TEST(HouseUses, Pictures) {
    Hub::HubApp app;
    const auto list = [](const char* what, const std::vector<Asset*>& assets) {
        std::map<std::string, std::pair<int, double>> folders;
        std::map<const Texture*, double> pages;
        for (Asset* asset : assets) {
            const auto* picture = dynamic_cast<const Picture*>(asset);
            if (!picture) continue;
            std::string key(picture->Key());
            auto& [count, area] = folders[key.substr(0, key.rfind('/'))];
            ++count;
            // Four bytes a pixel, in millions: a picture of 1000 by 500 adds 2 MB.
            area += picture->size.x * picture->size.y * 4 / 1e6;
            pages[picture->texture] += 1;
        }
        std::cout << what << ": " << assets.size() << " assets on " << pages.size() << " pages\n";
        for (const auto& [folder, sum] : folders)
            std::cout << "   " << folder << " " << sum.first << " " << sum.second << " MB\n";
    };
    list("house", AssetsNamedBy(*Content::Text("scenes", "Game-AdventHouse")));
    // Scenes may share assets, so each goes in once; otherwise a shared picture would count again
    // for every scene that names it.
    std::vector<Asset*> all;
    for (const std::string& key : Content::KeysIn("templates"))
        if (key.starts_with("Scene-"))
            for (Asset* a : AssetsNamedBy(*Content::Find<Template>(key)))
                if (std::ranges::find(all, a) == all.end()) all.push_back(a);
    list("all finished scenes", all);
    for (const char* room : {"Activity-tc-disco-ball", "Scene-tc-disco-ball", "Activity-lw-snowman-hat"})
        list(room, AssetsNamedBy(*Content::Find<Template>(room)));
}
}  // namespace
