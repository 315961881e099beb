/*
 * Decides which parts of a scene become stickers and under which ids. Of copies the scene objects
 * into a plain tree of names and pictures, Stickers looks at the two levels below its root, and
 * Problems runs Stickers and puts what is amiss into sentences. The rules see only the copy, so
 * they work on a hand-made tree as well.
 */
#include "advent/house/free_roam/sticker_rules.h"

#include <algorithm>

#include "engine/draw/drawable.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using Engine::Format;

int AdventSceneNode::PictureCount() const {
    // The object's own picture counts as one, before those below it.
    int count = HasPicture;
    for (const AdventSceneNode& child : Children) count += child.PictureCount();
    return count;
}

AdventSceneNode AdventSceneNode::Of(const Engine::SceneObject& object) {
    AdventSceneNode node{object.Name(), bool(object.Get<Engine::Drawable>())};
    for (const Engine::SceneObject* child : object.Children()) node.Children.push_back(Of(*child));
    return node;
}

std::string AdventSceneStickerSpec::ToString() const {
    return Format("{0} ({1} picture{2})", Path, PictureCount, PictureCount == 1 ? "" : "s");
}

namespace AdventSceneStickerRules {

// A slug "day3" and a path "Tree/Star" give "scene-day3/Tree/Star". Moves are saved under this id,
// so renaming or regrouping an object in the scene cuts it off from its earlier moves.
std::string IdFor(std::string_view slug, std::string_view path) { return Format("{0}{1}/{2}", ID_PREFIX, slug, path); }

AdventSceneStickerSpec Spec(std::string_view slug, std::string path, const AdventSceneNode& node) {
    // Braces evaluate from left to right, so the id is built from the path before the path is
    // moved away. Swapping the members of the spec would break this.
    return {IdFor(slug, path), std::move(path), node.PictureCount()};
}

std::vector<AdventSceneStickerSpec> Stickers(std::string_view slug, const AdventSceneNode& root) {
    std::vector<AdventSceneStickerSpec> stickers;
    for (const AdventSceneNode& top : root.Children) {
        // The name counts at the top level alone; a child called the same inside another group is
        // a sticker like its siblings.
        if (top.Name == FIXED_GROUP) continue;
        // A top object with a picture is one sticker, and everything below it moves along. A
        // "Tree" that draws nothing and holds "Star" and "Bell" gives "Tree/Star" and "Tree/Bell"
        // instead, and an empty one gives none.
        if (top.HasPicture) {
            stickers.push_back(Spec(slug, top.Name, top));
            continue;
        }
        for (const AdventSceneNode& child : top.Children) {
            stickers.push_back(Spec(slug, top.Name + "/" + child.Name, child));
        }
    }
    return stickers;
}

std::vector<std::string> Problems(std::string_view slug, const AdventSceneNode& root) {
    std::vector<std::string> problems;
    // Stickers starts below the root, so a picture on the root itself would belong to none.
    if (root.HasPicture) {
        problems.push_back(
            Format("the scene's root {0} draws a picture in no sticker: put it under a group", root.Name));
    }
    const std::vector<AdventSceneStickerSpec> stickers = Stickers(slug, root);
    for (auto sticker = stickers.begin(); sticker != stickers.end(); ++sticker) {
        const auto isSame = [&](const auto& other) { return other.Path == sticker->Path; };
        const int count = int(std::ranges::count_if(stickers, isSame));
        // Each shared path is reported once, at its first sticker: of three with the same path,
        // the second and third find an earlier one and are skipped.
        if (count < 2 || std::any_of(stickers.begin(), sticker, isSame)) continue;
        problems.push_back(
            Format("{0} stickers share the path {1}: rename one (a sticker's id is its path)", count, sticker->Path));
    }
    for (const AdventSceneStickerSpec& sticker : stickers) {
        if (sticker.PictureCount > 0) continue;
        problems.push_back(
            Format("sticker {0} draws no picture (every sticker is something to see and press)", sticker.Path));
    }
    return problems;
}

}  // namespace AdventSceneStickerRules
}  // namespace TC::World::Game::AdventCalendar
