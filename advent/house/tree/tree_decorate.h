#pragma once
#include <optional>

#include "advent/house/tree/tree_save.h"
#include "advent/presentation/touch/drop_target.h"
#include "engine/input/pointer_event.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

class AdventDecorateTrayCell;
class AdventDecoration;
class AdventHouse_Logic;
class AdventTreeArea;

// Lets the child hang its baubles on the tree of a room. A bauble is either in the tray or on the tree: what is let go
// anywhere else returns to its place in the tray.
class AdventHouseTreeDecorate : public Engine::Component {
public:
    void Begin(AdventHouse_Logic& logic);  // does nothing in a room without a tree
    // The tree is done: what hangs there stays, and is what will be saved.
    void Finish();
    void End();
    const std::optional<AdventTreeSave::Saved>& FinishedPlacements() const { return _finished; }

    Engine::Event<AdventDecoration&> Placed;
    Engine::Event<> DonePressed;

    void Describe(Engine::Fields& field) override { field("_prefab", _prefab); }

private:
    using Baubles = std::vector<Engine::Ref<AdventDecoration>>;

    void Bind(bool isOn);
    void Stop(bool instant);

    bool Lift(AdventDecorateTrayCell& cell, const Engine::PointerEvent& event);
    void DragEnded(AdventDecorateTrayCell& cell, const Engine::PointerEvent& event);
    void HandlePlaced(AdventDecoration& bauble, Engine::Vec2 place);
    void HandleReleasedAway(AdventDraggable& item) { HandleReleased(item, true); }
    void HandleReleasedInPlace(AdventDraggable& item) { HandleReleased(item, false); }
    void HandleRefused(AdventDraggable& item, IAdventDropTarget&, AdventDropRefusal) { HandleReleased(item, true); }
    void HandleReleased(AdventDraggable& item, bool isAway);
    void HandleDone();
    void ToTray(AdventDecoration& bauble);

    AdventDecoration* BaubleOf(const AdventDraggable& item) const;
    std::optional<Engine::Vec2> TrayHintPoint() const;
    Engine::Vec2 OnTree(Engine::Vec2 screen) const;
    void Refresh();  // after each change of what hangs there
    int PlacedCount() const;

    Engine::Ref<Engine::Template> _prefab;
    Engine::Ref<AdventHouse_Logic> _logic;
    Engine::Ref<AdventTreeArea> _tree;
    std::vector<Engine::Ref<AdventItem>> _items;  // that the child has collected
    Baubles _stack;                               // that are out of the tray; the last one lies on top
    bool _isBound = false;
    std::optional<AdventTreeSave::Saved> _finished;
};

}  // namespace TC::World::Game::AdventCalendar
