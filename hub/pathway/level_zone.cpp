/*
 * Lays out the buttons of a level along its path. Init joins the activities of the steps into one
 * list, has the button manager make a button for each that isn't null, and moves each button to
 * the point that its index gives on the path. Event_Ready comes last, so listeners find the
 * buttons made and placed.
 */
#include "hub/pathway/level_zone.h"

#include "engine/base/log.h"

namespace Hub {

using namespace Engine;

static const Registered<LevelZone> registered;

void LevelZone::Describe(Fields& field) {
    FIELDS(field, _activitySteps, _pathwayButtonManager, _path, _pathOffset, _pathSpacing);
}

void LevelZone::Init() {
    CreateAndPositionButtons();
    Event_Ready.Raise();
}

void LevelZone::CreateAndPositionButtons() {
    Activities activities;
    for (const Ref<ActivityStepList>& step : _activitySteps) {
        activities.insert(activities.end(), step->List().begin(), step->List().end());
    }
    _pathwayButtonManager.CreateButtons(activities);
    PositionButtons();
}

// With an offset of 2 and a spacing of 3, index 0.5 is 3.5 along the path.
Vec3 LevelZone::PlaceOf(float index) const { return {Vec2(_path->Object().ToWorld(_path->At(DistanceOf(index))))}; }

void LevelZone::PositionButtons() const {
    float previous = -1000;
    for (const Ref<ActivityButton>& button : _pathwayButtonManager.Buttons()) {
        const Vec3 place = PlaceOf(float(button->Index));
        // Each place has to lie further right than the one before. If not, it is reported, and the
        // button is placed all the same.
        if (place.x <= previous) Log::Error(this, "NOT ENOUGH PATH");
        previous = place.x;
        button->Object().SetPosition(place);
    }
}

void LevelZone::DeleteButtons() {
    for (const Ref<ActivityButton>& button : _pathwayButtonManager.Buttons()) DestroyNow(&button->Object());
    _pathwayButtonManager.Reset();
}

ActivityButton* LevelZone::GetButtonForActivity(int index) const {
    const auto& buttons = _pathwayButtonManager.Buttons();
    if (index >= 0 && index < ActivityCount()) return buttons[std::size_t(index)].Get();
    Log::Error(this, "[LevelZone] GetActivityForButton failed.");
    Log::Error(this, "[LevelZone] get button is returning null. Index= {0}, Button list count={1}", index,
               buttons.size());
    return nullptr;
}

}  // namespace Hub
