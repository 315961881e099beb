#pragma once
#include <vector>

#include "advent/house/finished/scene_arrangement.h"
#include "advent/season/item.h"
#include "engine/math/box.h"
#include "engine/scene/component.h"

namespace Engine {
class Drawable;
}

namespace TC::World::Game::AdventCalendar {

class AdventSceneSticker;

// A day's room as the child has left it, on the root of its template. Its groups of pictures can be moved about when
// the whole house is open; the last day's tree wears the baubles that the child has hung up. The template is that of
// the room itself, and says what its things are for.
class AdventFinishedScene : public Engine::Component {
public:
    using Baubles = std::vector<std::pair<Engine::Ref<AdventItem>, Engine::Vec2>>;  // where: 0 to 1 across the tree

    // Once, right after the room was made: plays it to its end, and leaves nothing but what is seen then.
    void PlayToItsEnd();

    std::vector<AdventSceneSticker*> MakeStickers(const std::string& slug, int day);
    void SetSortingOrder(int order);
    bool HasTree() const;
    int ShowBaubles(const Baubles& baubles);  // in place of those before; tells how many can be seen
    std::vector<Engine::Drawable*> ShownBaubles() const;
    Engine::Box TreeWorldRect() const;

    void Describe(Engine::Fields& field) override;

private:
    AdventSceneArrangement _arrangement;
    Engine::Ref<Engine::Drawable> _tree;
    Engine::Ref<Engine::SceneObject> _baubles;
    float _baubleHeight = 0.7f;  // in units of the room
};

}  // namespace TC::World::Game::AdventCalendar
