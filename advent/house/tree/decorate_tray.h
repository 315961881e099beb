#pragma once
#include <functional>
#include <vector>

#include "advent/season/item.h"
#include "engine/input/pointer_event.h"
#include "engine/scene/template.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"

namespace TC::World::Game::AdventCalendar {

class AdventDecorateTrayCell;

// The baubles that the child has collected, on a shelf below the tree: sideways it scrolls, upwards they come out. On a
// small screen it grows, so that each of them can be hit.
class AdventDecorateTray : public Engine::Component {
public:
    using Cell = AdventDecorateTrayCell;

    void Show(const std::vector<Engine::Ref<AdventItem>>& items);
    void Hide(bool instant);
    bool IsShown() const { return _canvasGroup->takesTouches; }

    const std::vector<Engine::Ref<Cell>>& Cells() const { return _cells; }
    Cell* CellFor(const std::string& itemId) const;
    Cell* InsertCell(const Engine::Ref<AdventItem>& item, int index);  // the one that is there already, if there is one

    Engine::Rect* DropRect() const { return _dropRect.Get(); }
    Engine::ScrollView& Scroll() const { return *_scrollRect; }
    bool CanScroll() const { return !ItemHeld || !ItemHeld(); }
    float TapTargetCm() const { return _tapTargetCm; }  // of a cell on this screen

    // Set by whoever takes the baubles: whether something is held, and whether it takes this one out.
    std::function<bool()> ItemHeld;
    std::function<bool(Cell&, const Engine::PointerEvent&)> LiftRequested;
    Engine::Event<Cell&> Tapped;
    // What the finger does that has lifted one.
    Engine::Event<Cell&, const Engine::PointerEvent&> Dragged, DragEnded;

    // What the cells tell it.
    bool TryLift(Cell& cell, const Engine::PointerEvent& event);
    bool IsLiftingOtherThan(int pointerId) const { return _liftingCell && _liftPointerId != pointerId; }
    void ForwardDrag(Cell& cell, const Engine::PointerEvent& event) { Dragged.Raise(cell, event); }
    void ForwardEndDrag(Cell& cell, const Engine::PointerEvent& event);

    static float BarHeight(float cellHeight, float verticalInsets, float minBarHeight);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override { _fadeTween.Stop(); }

private:
    void ApplyHitSize(bool isForced);
    Cell& CreateCell(const Engine::Ref<AdventItem>& item, std::size_t index);
    void FadeTo(float alpha, bool instant);
    void FinishFade();

    Engine::Ref<Engine::Canvas> _canvas;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<Engine::ScrollView> _scrollRect;
    Engine::Ref<Engine::Rect> _dropRect;  // the bar: what is let go on it is put back
    Engine::Ref<Engine::Template> _cellPrefab;
    float _cellSize = 168;
    float _minBarHeight = 220;
    float _fadeSeconds = 0.2f;

    std::vector<Engine::Ref<Cell>> _cells;
    Engine::Tween _fadeTween;
    Engine::Vec4 _hitScreen;  // for which the cells were sized: its width, height, dpi and scale
    Engine::Vec2 _cellHitSize;
    float _tapTargetCm = 0;
    Engine::Ref<Cell> _liftingCell;
    int _liftPointerId = 0;
};

}  // namespace TC::World::Game::AdventCalendar
