#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class SceneObject;
}

// Which groups of pictures in a finished scene can be moved about.
namespace TC::World::Game::AdventCalendar::AdventSceneStickerRules {

inline constexpr std::string_view ID_PREFIX = "scene-";
inline constexpr std::string_view FIXED_GROUP = "Fixed";

// An object with what lies below it, as far as the rules need it.
struct Node {
    std::string Name;
    bool HasPicture = false;
    std::vector<Node> Children{};

    int PictureCount() const;
    static Node Of(const Engine::SceneObject& object);
};

struct Sticker {
    std::string Id, Path;
    int PictureCount = 0;
    bool operator==(const Sticker&) const = default;
};

std::string IdFor(std::string_view slug, std::string_view path);
bool IsStickerId(std::string_view id);
// Each top group is one, or each of its children when it draws nothing itself. What is Fixed never moves.
std::vector<Sticker> Stickers(std::string_view slug, const Node& root);
// For those who make finished scenes.
std::vector<std::string> Problems(std::string_view slug, const Node& root);

}  // namespace TC::World::Game::AdventCalendar::AdventSceneStickerRules
