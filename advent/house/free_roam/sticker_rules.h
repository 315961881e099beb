#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace TC::World::Game::AdventCalendar {

// An object of a finished scene with what lies below it, as far as the rules need it.
struct AdventSceneNode {
    std::string Name;
    bool HasPicture = false;
    std::vector<AdventSceneNode> Children{};

    int PictureCount() const;
    static AdventSceneNode Of(const Engine::SceneObject& object);
};

struct AdventSceneStickerSpec {
    std::string Id, Path;
    int PictureCount = 0;

    std::string ToString() const;
    bool operator==(const AdventSceneStickerSpec&) const = default;
};

// Which groups of pictures in a finished scene can be moved about.
namespace AdventSceneStickerRules {

inline constexpr std::string_view ID_PREFIX = "scene-";
inline constexpr std::string_view FIXED_GROUP = "Fixed";

std::string IdFor(std::string_view slug, std::string_view path);
constexpr bool IsStickerId(std::string_view id) { return id.starts_with(ID_PREFIX); }
AdventSceneStickerSpec Spec(std::string_view slug, std::string path, const AdventSceneNode& node);

// Each top group is one, or each of its children when it draws nothing itself. What is Fixed never moves.
std::vector<AdventSceneStickerSpec> Stickers(std::string_view slug, const AdventSceneNode& root);
// For those who make finished scenes.
std::vector<std::string> Problems(std::string_view slug, const AdventSceneNode& root);

}  // namespace AdventSceneStickerRules
}  // namespace TC::World::Game::AdventCalendar
