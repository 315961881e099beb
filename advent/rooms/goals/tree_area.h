#pragma once
#include <functional>
#include <vector>

#include "advent/presentation/touch/drop_target.h"
#include "advent/rooms/goals/room_goal.h"
#include "engine/draw/drawable.h"

namespace Engine {
class Particles;
class PolygonCollider;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

class AdventDecoration;

// A tree that can be decorated anywhere inside its outline, as long as the child likes; a button says that it is done.
// What is let go beside it slides onto it.
class AdventTreeArea : public AdventRoomGoal, public IAdventDropTarget {
public:
    std::string Id() const override { return _id; }
    AdventGoalModel ToModel() const override { return AdventGoalModel::Done(_id); }
    std::optional<AdventElementRole> ElementRole() const override { return AdventElementRole::Slot; }
    void Lock() override { SetAccepting(false); }

    std::optional<Engine::Vec2> Point() const override { return Centre(); }
    std::optional<AdventHintPoints> HintPoints() const override;
    bool PlayHintSparkle(float seconds) override;
    void StopHintSparkle() override;

    bool CanAccept(AdventDraggable& item) override;
    void Accept(AdventDraggable& item) override;
    void SetAccepting(bool isAccepting) { _accepting = isAccepting; }
    bool IsAccepting() const { return _accepting; }

    Engine::Event<AdventDecoration&, Engine::Vec2> Placed;  // with its final place in the world

    // Set by whoever offers the baubles: where the next one lies, and what to show when there is none left.
    std::function<std::optional<Engine::Vec2>()> TrayHintPoint;
    std::function<void()> DoneHint;

    Engine::Drawable* Renderer() const { return _renderer.Get(); }
    Engine::SceneObject* Baubles() const { return _baubles.Get(); }
    float BaubleHeight() const { return _baubleHeight; }
    float BaubleHeightWorld() const;
    std::vector<Engine::Vec2> WorldShape() const;
    Engine::Vec2 Centre() const;
    Engine::Box DrawnWorldRect() const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override { StopHintSparkle(); }

private:
    std::string _id = "tree";
    Engine::Ref<Engine::Drawable> _renderer;
    Engine::Ref<Engine::PolygonCollider> _shape;
    Engine::Ref<Engine::SceneObject> _baubles;  // beside the tree, so that presses on them never reach the tree
    Engine::Ref<Engine::Particles> _hintSparkle;
    float _baubleHeight = 0.7f;  // in units of the room, whatever the picture's size
    float _settleSeconds = 0.2f;

    bool _accepting = false;
};

}  // namespace TC::World::Game::AdventCalendar
