#pragma once
#include "advent/calendar/front/door_order.h"
#include "advent/calendar/front/exterior_layout.h"
#include "engine/physics/collider.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

// Builds the house front as its plan says, before anything else of the scene begins: the pieces of the house, and a
// window in each slot.
class AdventCalendarBuilder : public Engine::Component {
public:
    static constexpr int Order = -15000;

    static constexpr int TOTAL_DAYS = 24;
    static constexpr std::string_view SLOT_PREFIX = "Slot-", EXTERIOR = "Exterior", REFERENCE = "Reference";
    static constexpr int EXTERIOR_SORTING_ORDER = -10;  // of all pieces; among them their own orders count
    static constexpr int REFERENCE_SORTING_ORDER = 100;
    static constexpr Engine::Vec2 SPARE_ROOM{0.5f, 0.95f};  // beside the windows, and above for the roofs

    static AdventDoorOrder::Days DoorOrder() { return AdventDoorOrder::Aligned(TOTAL_DAYS); }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    void BuildExterior();
    void BuildReference();
    void BuildWindows();
    Engine::SceneObject& World() const { return *_windowsRoot->Parent(); }

    Engine::Ref<AdventExteriorLayout> _layout;
    Engine::Ref<Engine::SceneObject> _markersRoot;  // parent of the slots
    Engine::Ref<Engine::SceneObject> _windowsRoot;  // parent of the windows; switched off in the scene's text
    Engine::Ref<Engine::Template> _windowPrefab;
    Engine::Ref<Engine::BoxCollider> _bounds;  // around all windows
    float _zoomHeightFactor = 0.6f;            // of a window's height: the view that ends the way into it
};

}  // namespace TC::World::Game::AdventCalendar
