#include "advent/calendar/front/calendar_builder.h"

#include "advent/calendar/window/window_view.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventCalendarBuilder> registered;

void AdventCalendarBuilder::Describe(Fields& field) {
    field("_layout", _layout);
    field("_windowPrefab", _windowPrefab);
    field("_windowsRoot", _windowsRoot);
    field("_zoomHeightFactor", _zoomHeightFactor);
}

// The windows measure themselves when they are created, so that comes last.
void AdventCalendarBuilder::OnCreated() {
    for (const AdventWindowSpot& spot : _layout->Spots()) {
        SceneObject& window = SceneObject::Create(*_windowPrefab, _windowsRoot.Get());
        window.Rename(std::to_string(spot.day));
        window.SetLocalPosition(Vec3(spot.world, 0));
        window.Get<AdventWindowView>()->Furnish(spot, _zoomHeightFactor);
    }
    _windowsRoot->SetActive(true);
}

}  // namespace TC::World::Game::AdventCalendar
