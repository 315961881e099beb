#pragma once
#include "advent/season/item.h"
#include "engine/input/pointer_event.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

class AdventDecorateTray;

enum class AdventTrayDragKind { Scroll = 0, Lift = 1 };

// Whether a finger on the tray scrolls it or lifts something out of it. That is decided once, when it begins to move.
namespace AdventDecorateTrayDrag {

inline constexpr float LIFT_BIAS = 0.5f;  // at least so much upwards for each step aside

constexpr AdventTrayDragKind Classify(Engine::Vec2 travel) {
    const float aside = travel.x < 0 ? -travel.x : travel.x;
    return travel.y > 0 && travel.y >= aside * LIFT_BIAS ? AdventTrayDragKind::Lift : AdventTrayDragKind::Scroll;
}
constexpr bool CanLift(bool isDragging, bool isCellShown) { return isCellShown && !isDragging; }
constexpr bool CanScroll(bool isDragging) { return !isDragging; }

}  // namespace AdventDecorateTrayDrag

// A place in the tray with one bauble in it. All of it can be touched.
class AdventDecorateTrayCell : public Engine::Component {
public:
    void Setup(AdventDecorateTray& tray, Engine::Ref<AdventItem> item);
    const Engine::Ref<AdventItem>& Item() const { return _item; }

    // Empty for as long as its bauble is somewhere else. It goes on hearing the drag that has lifted it.
    void SetShown(bool isShown);
    bool IsShown() const { return _canvasGroup->alpha > 0.5f; }
    void PlayWobble();
    void SetHitSize(Engine::Vec2 size);

    void Describe(Engine::Fields& field) override;
    void OnDisabled() override { _mode = DragMode::None; }
    void OnPointerClick(Engine::PointerEvent& event) override;
    void OnPotentialDrag(Engine::PointerEvent& event) override;
    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;

private:
    enum class DragMode { None = 0, Scroll = 1, Lift = 2, Ignored = 3 };

    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<Engine::Rect> _slot, _mask;  // the room for a bauble, and what the present one takes of it
    Engine::Ref<Engine::Image> _picture;
    Engine::Ref<AdventDecorateTray> _tray;
    Engine::Ref<AdventItem> _item;
    DragMode _mode = DragMode::None;
    int _pointerId = 0;
};

}  // namespace TC::World::Game::AdventCalendar
