#pragma once
#include <vector>

#include "advent/season/item.h"
#include "engine/input/pointer_event.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"

namespace TC::World::Game::AdventCalendar {

class AdventDecorateTray;

// Whether a finger on the tray lifts something out of it or scrolls it.
namespace AdventDecorateTrayDrag {

inline constexpr float LIFT_BIAS = 0.5f;  // at least so much upwards for each step aside

constexpr bool Lifts(Engine::Vec2 travel) {
    return travel.y > 0 && travel.y >= (travel.x < 0 ? -travel.x : travel.x) * LIFT_BIAS;
}

}  // namespace AdventDecorateTrayDrag

// A place in the tray with one bauble in it.
class AdventDecorateTrayCell : public Engine::Component {
public:
    void Setup(AdventDecorateTray& tray, Engine::Ref<AdventItem> item);
    const Engine::Ref<AdventItem>& Item() const { return _item; }

    // Empty for as long as its bauble is somewhere else. It goes on hearing the drag that has lifted it.
    void SetShown(bool isShown);
    bool IsShown() const;

    void Describe(Engine::Fields& field) override;
    void OnPotentialDrag(Engine::PointerEvent& event) override;
    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;

private:
    enum class DragMode { None, Scroll, Lift, Ignored };

    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<Engine::Image> _picture;
    Engine::Ref<AdventDecorateTray> _tray;
    Engine::Ref<AdventItem> _item;
    DragMode _mode = DragMode::None;
    int _pointer = 0;
};

// The baubles that the child has collected, on a shelf below the tree: sideways it scrolls, upwards they come out.
class AdventDecorateTray : public Engine::Component {
public:
    void Show(const std::vector<Engine::Ref<AdventItem>>& items);
    void Hide(bool instant);

    AdventDecorateTrayCell* CellFor(const std::string& itemId) const;
    Engine::Rect* DropRect() const { return _dropRect.Get(); }
    Engine::ScrollView& Scroll() const { return *_scroll; }
    const std::vector<Engine::Ref<AdventDecorateTrayCell>>& Cells() const { return _cells; }
    bool IsShown() const { return _canvasGroup->takesTouches; }

    // Set by whoever takes the baubles: whether it takes this one, and what becomes of its drag.
    std::function<bool(AdventDecorateTrayCell&, const Engine::PointerEvent&)> Lift;
    std::function<void(AdventDecorateTrayCell&, const Engine::PointerEvent&)> Dragged, DragEnded;
    std::function<bool()> IsItemHeld;

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<Engine::ScrollView> _scroll;
    Engine::Ref<Engine::Rect> _dropRect;
    Engine::Ref<Engine::Template> _cellPrefab;
    float _fadeSeconds = 0.2f;
    std::vector<Engine::Ref<AdventDecorateTrayCell>> _cells;
};

}  // namespace TC::World::Game::AdventCalendar
