#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class Image;
class SceneObject;
class SortingGroup;
class Sprite;
class Picture;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

struct AdventBaubleLayers;

// Draws a bauble from its layers, in the world or in the UI. The target shows the disc; the character and the shine are
// children that it gets with the first bauble and keeps for all others.
namespace AdventBaubleView {

inline constexpr std::string_view CHILD_PREFIX = "Bauble-";

// In the world
void Show(Engine::Sprite* target, const AdventBaubleLayers& layers, float alpha = 1);
void ShowPlain(Engine::Sprite* target, Engine::Picture* picture, float alpha = 1);  // one picture, no bauble
void SetEnabled(Engine::Sprite* target, bool isOn);
void SetAlpha(Engine::Sprite* target, float alpha);
Engine::SortingGroup* Group(Engine::Sprite* target, int order);  // from now on it is sorted as one thing
void SyncSorting(Engine::Sprite* target);  // after the target's layer, order or flips have changed
std::vector<Engine::Sprite*> LayerRenderers(const Engine::Sprite* target);

// In the UI
void Show(Engine::Image* target, const AdventBaubleLayers& layers);
std::vector<Engine::Image*> LayerImages(const Engine::Image* target);

}  // namespace AdventBaubleView
}  // namespace TC::World::Game::AdventCalendar
