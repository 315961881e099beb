#pragma once
#include <optional>

#include "advent/house/tree/tree_save.h"
#include "advent/presentation/touch/drop_target.h"
#include "engine/input/pointer_event.h"
#include "engine/scene/component.h"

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

    bool IsActive() const { return bool(_listening); }
    int PlacedCount() const;
    int CollectedCount() const { return int(_trayItems.size()); }
    const std::optional<AdventTreeSave::Saved>& FinishedPlacements() const { return _finishedPlacements; }

    Engine::Event<AdventDecoration&> Placed;
    Engine::Event<> Missed;  // a bauble wobbles in the tray: it was only tapped, or let go beside the tree
    Engine::Event<> DonePressed;

private:
    void FindTrayItems();
    void BeginListening();
    void Answer(bool isOn);
    void Stop(bool instant);

    // Out of the tray
    bool Lift(AdventDecorateTrayCell& cell, const Engine::PointerEvent& event);
    void Wobble(AdventDecorateTrayCell& cell);
    void HandleTrayDragged(AdventDecorateTrayCell& cell, const Engine::PointerEvent& event);
    void HandleTrayDragEnded(AdventDecorateTrayCell& cell, const Engine::PointerEvent& event);

    // Onto the tree, or back
    void HandleDragStarted(AdventDraggable& item);
    void HandlePlaced(AdventDecoration& bauble, Engine::Vec2 place);
    void HandleDropped(AdventDraggable& item, IAdventDropTarget&);
    void HandleReleasedAway(AdventDraggable& item) { HandleReleased(item, true); }
    void HandleRefused(AdventDraggable& item, IAdventDropTarget&, AdventDropRefusal) { HandleReleased(item, true); }
    void HandleReleasedInPlace(AdventDraggable& item) { HandleReleased(item, false); }
    void HandleReleased(AdventDraggable& item, bool isAway);
    void ReturnToTray(AdventDecoration& bauble);
    void HandleDonePressed();

    AdventDecoration* BaubleOf(const AdventDraggable& item) const;
    void Refresh();  // after each change of what hangs there
    std::optional<Engine::Vec2> FirstCellPoint();
    void ScrollTo(const AdventDecorateTrayCell& cell);
    Engine::Vec2 OnTree(Engine::Vec2 screen) const;

    Engine::Ref<AdventHouse_Logic> _logic;
    Engine::Ref<AdventTreeArea> _tree;
    std::vector<Engine::Ref<AdventItem>> _trayItems;
    std::vector<Engine::Ref<AdventDecoration>> _stack;  // that are out of the tray; the last one lies on top
    Engine::Ref<AdventDecoration> _lifted;
    Engine::Ref<AdventDecorateTrayCell> _liftedCell;  // none when it was taken from the tree
    Engine::Listening _listening;
    std::optional<AdventTreeSave::Saved> _finishedPlacements;
};

}  // namespace TC::World::Game::AdventCalendar
