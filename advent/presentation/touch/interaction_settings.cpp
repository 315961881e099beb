/*
 * Binds the tuning values of touches to their stored field names and turns slop distances into
 * pixels of the present screen. The slops are written for 160 dots per inch; the header multiplies
 * them by DpiScale, which rests on ScreenDpi.
 */
#include "advent/presentation/touch/interaction_settings.h"

#include <algorithm>

#include "engine/draw/screen.h"
#include "engine/scene/fields.h"
#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventInteractionSettings> registered;

// The names in quotes are the keys of the stored values and differ from those of the members. A
// member can be renamed freely, but a changed key no longer matches what was saved under the old
// one.
void AdventInteractionSettings::Describe(Fields& field) {
    FIELDS(field, _tapSlopPx);
    field("_minTapTargetCm", MinTapTargetCm);
    field("_pinchPairSeconds", PinchPairSeconds);
    FIELDS(field, _restingSlopPx);
    field("_tapCooldownSeconds", TapCooldownSeconds);
    field("_dropRadiusWorld", DropRadiusWorld);
    field("_returnHomeSeconds", ReturnHomeSeconds);
    field("_dragSortingOrderBoost", DragSortingOrderBoost);
    field("_liftScale", LiftScale);
    field("_liftSeconds", LiftSeconds);
    field("_dialDeadZoneFraction", DialDeadZoneFraction);
    field("_dialSnapSeconds", DialSnapSeconds);
    field("_dialTickMinSeconds", DialTickMinSeconds);
    field("_toolReturnSeconds", ToolReturnSeconds);
    field("_snapSeconds", SnapSeconds);
    field("_tapMoveSeconds", TapMoveSeconds);
    field("_tapMoveArcFraction", TapMoveArcFraction);
    field("_lockedTapCooldownSeconds", LockedTapCooldownSeconds);
    field("_lockedVoCooldownSeconds", LockedVoCooldownSeconds);
    field("_regionZoomMultiplier", RegionZoomMultiplier);
    field("_zoomButtonFactor", ZoomButtonFactor);
    field("_zoomButtonSeconds", ZoomButtonSeconds);
    field("_pinchSpreadPerDoubling", PinchSpreadPerDoubling);
    field("_rewardLeadInSeconds", RewardLeadInSeconds);
    field("_rewardExtraHoldSeconds", RewardExtraHoldSeconds);
}

// A screen that doesn't know its density reports 0 or less; 160 then gives a scale of 1 and keeps
// divisions by the density possible.
float AdventInteractionSettings::ScreenDpi() {
    const float dpi = Screen::Dpi();
    return dpi > 0 ? dpi : 160;
}

// At 320 dots per inch the scale is 2, and a tap slop of 12 becomes 24 pixels. Below 160 it stays
// at 1, so a slop never shrinks under its written value; from 480 on it stays at 3.
float AdventInteractionSettings::DpiScale() { return std::clamp(ScreenDpi() / 160, 1.f, 3.f); }

}  // namespace TC::World::Game::AdventCalendar
