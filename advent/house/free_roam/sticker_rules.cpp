#include "advent/house/free_roam/sticker_rules.h"

#include <algorithm>

#include "engine/draw/drawable.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar::AdventSceneStickerRules {

using Engine::Format;

int Node::PictureCount() const {
    int count = HasPicture;
    for (const Node& child : Children) count += child.PictureCount();
    return count;
}

Node Node::Of(const Engine::SceneObject& object) {
    Node node{object.Name(), bool(object.Get<Engine::Drawable>())};
    for (const Engine::SceneObject* child : object.Children()) node.Children.push_back(Of(*child));
    return node;
}

std::string IdFor(std::string_view slug, std::string_view path) { return Format("{0}{1}/{2}", ID_PREFIX, slug, path); }
bool IsStickerId(std::string_view id) { return id.starts_with(ID_PREFIX); }

std::vector<Sticker> Stickers(std::string_view slug, const Node& root) {
    std::vector<Sticker> stickers;
    const auto add = [&](const std::string& path, const Node& node) {
        stickers.push_back({IdFor(slug, path), path, node.PictureCount()});
    };
    for (const Node& top : root.Children) {
        if (top.Name == FIXED_GROUP) continue;
        if (top.HasPicture) add(top.Name, top);
        else
            for (const Node& child : top.Children) add(top.Name + "/" + child.Name, child);
    }
    return stickers;
}

std::vector<std::string> Problems(std::string_view slug, const Node& root) {
    std::vector<std::string> problems;
    if (root.HasPicture) {
        problems.push_back(
            Format("the scene's root {0} draws a picture in no sticker: put it under a group (D75)", root.Name));
    }
    const std::vector<Sticker> stickers = Stickers(slug, root);
    for (auto sticker = stickers.begin(); sticker != stickers.end(); ++sticker) {
        const auto isSame = [&](const Sticker& other) { return other.Path == sticker->Path; };
        if (std::any_of(stickers.begin(), sticker, isSame)) continue;
        const auto count = std::ranges::count_if(stickers, isSame);
        if (count < 2) continue;
        problems.push_back(Format("{0} stickers share the path {1}: rename one (a sticker's id is its path, D75)",
                                  int(count), sticker->Path));
    }
    for (const Sticker& sticker : stickers) {
        if (sticker.PictureCount > 0) continue;
        problems.push_back(
            Format("sticker {0} draws no picture (D75: every sticker is something to see and press)", sticker.Path));
    }
    return problems;
}

}  // namespace TC::World::Game::AdventCalendar::AdventSceneStickerRules
