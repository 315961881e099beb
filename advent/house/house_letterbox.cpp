/*
 * Shows the frame around a region, in bricks or blurred, keeps the blur going, and lifts the
 * played room above the frame when the settings ask for it. ShowFor is the centre: it picks the
 * frame, then shows or hides the blur, then updates the lift, which depends on the blur's frame.
 * Tick and HandleDropped pass time and drops on to the blur while it is shown. The lift borrows or
 * adds a sorting group on the room, and LowerActivity undoes that.
 */
#include "advent/house/house_letterbox.h"

#include "advent/house/house_logic.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/letterbox/region_letterbox.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/game_data.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "hub/help_controller.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
namespace Plan = AdventLetterboxBlurPlan;

void AdventHouseLetterbox::Settings::Describe(Fields& field) {
    field("_letterboxShadow", Shadow);
    field("_letterboxBlurSettings", Blur);
}

// The stage must already have its camera control and drag handler, as both are used untested. The
// blur gets a function instead of a list, because the roots to hide change with the current
// activity.
AdventHouseLetterbox::AdventHouseLetterbox(AdventHouse_Logic& logic, const Settings& settings)
    : _logic(logic),
      _settings(settings),
      _blur(settings.Blur.Get(), &logic.Stage().cameraControl->GameCamera(), logic.Object(),
            [this] { return HiddenRoots(); }) {
    const auto dropped = [this](AdventDraggable& item, IAdventDropTarget&) { HandleDropped(item); };
    logic.Stage().dragHandler->Dropped.Add(Callback<AdventDraggable&, IAdventDropTarget&>(this, dropped));
}

AdventLetterboxStyle AdventHouseLetterbox::SharedStyle() const {
    // Without blur settings there is nothing to blur with, so the shared style falls back to
    // bricks.
    return _settings.Blur ? _settings.Blur->Style() : AdventLetterboxStyle::Bricks;
}

AdventLetterboxStyleOverride AdventHouseLetterbox::StyleOverride() const {
    const AdventDebugSettings* settings = _logic.GameData().DebugSettings();
    return settings ? settings->LetterboxStyle() : AdventLetterboxStyleOverride::UseShared;
}

AdventLetterboxStyle AdventHouseLetterbox::StyleFor(const AdventHouseRegion* region) const {
    if (!region) return AdventLetterboxStyle::Bricks;
    return Plan::ResolveStyle(StyleOverride(), SharedStyle(), region->DayNumber(),
                              AdventRegionLetterbox::Usable(region->Letterbox()),
                              _settings.Blur && AdventRegionLetterbox::Usable(region->LetterboxBlurred()));
}

AdventLetterboxBlur::HiddenRoots AdventHouseLetterbox::HiddenRoots() const {
    AdventLetterboxBlur::HiddenRoots roots{_logic.Building().EffectsRoot};
    if (const auto& hand = _logic.Stage().helpHand) roots.emplace_back(hand->Object());
    const AdventActivityRoom* room = _logic.CurrentActivity();
    // Missing blur settings count as including the played room. Whether the room is lifted matters
    // too, so the answer can change while the same region is shown.
    if (room && Plan::HidesPlayedRoom(!_settings.Blur || _settings.Blur->IncludePlayedRoom(), IsActivityLifted())) {
        roots.emplace_back(room->Object());
    }
    return roots;
}

void AdventHouseLetterbox::ShowFor(const AdventHouseRegion* region) {
    const auto style = [this](const AdventHouseRegion& shown) { return StyleFor(&shown); };
    const AdventRegionLetterbox* frame =
        AdventLetterboxBlur::ShowFrames(_logic.Building().Regions, region, style, _settings.Shadow.Get());
    if (region) Check(*region, frame);
    // The frame is tested first, since a missing frame would equal a missing blurred one. Showing
    // bricks or nothing ends the blur.
    if (frame && frame == region->LetterboxBlurred()) _blur.Show(*region, _isArmed, Clock::Unscaled());
    else _blur.Hide();
    // Comes last because the lift reads the frame that the blur has just taken up or given back.
    UpdateActivityLift();
}

void AdventHouseLetterbox::Check(const AdventHouseRegion& region, const AdventRegionLetterbox* shown) {
    const int day = region.DayNumber();
    if (!shown && !region.Letterbox() && !region.LetterboxBlurred()) {
        Log::Warning(&_logic,
                     "[Advent] Day {0}'s region has no letterbox (press Seed Missing Letterboxes on [House]/Regions)",
                     day);
    }
    // Goes on only when the brick frame is shown, and the warning is given once in this object's
    // life. The warning above has no such limit and comes with each showing.
    if (_warnedNoBlurredFrame || !shown || shown != region.Letterbox()) return;
    // Bricks that were wanted are no reason to warn; the style is asked for here without regard to
    // which frames are usable.
    if (Plan::WantedStyle(StyleOverride(), SharedStyle(), day) != AdventLetterboxStyle::Blurred) return;
    _warnedNoBlurredFrame = true;
    Log::Warning(&_logic,
                 "[Advent] Day {0}'s region has no blurred letterbox switched on: it shows its bricks (press Seed "
                 "Blurred Letterboxes on [House]/Regions, or switch Region-NN/LetterboxBlurred on)",
                 day);
}

Tween AdventHouseLetterbox::FadeOut(float seconds) {
    const AdventHouseRegion* region = _logic.CurrentRegion();
    // The first shown frame fades, bricks before blurred, and its tween is returned. If neither is
    // shown, everything is put away at once and the caller gets an empty tween.
    for (AdventRegionLetterbox* frame :
         {region ? region->Letterbox() : nullptr, region ? region->LetterboxBlurred() : nullptr}) {
        if (!frame || !frame->IsShown()) continue;
        if (frame == _blur.Frame()) _blur.BeginFade();
        return frame->FadeOut(seconds);
    }
    ShowFor(nullptr);
    return {};
}

void AdventHouseLetterbox::Arm() {
    // Remembered as well as passed on, so that a blur shown later starts out armed.
    _isArmed = true;
    _blur.Arm();
}

void AdventHouseLetterbox::Tick() {
    // While the blur is shown it alone is ticked. Without it, a lift that is still on is looked at
    // again, so that it can end once its frame is gone or the room has changed.
    if (IsBlurShown()) _blur.Tick(Clock::Unscaled(), _logic.Stage().dragHandler->IsDragging(), _logic.IsHouseLoading());
    else if (_lift && _lift->IsSwitchedOn()) UpdateActivityLift();
}

void AdventHouseLetterbox::RequestRecapture() { _blur.RequestRecapture(Clock::Unscaled()); }

void AdventHouseLetterbox::HandleDropped(const AdventDraggable& item) {
    if (IsBlurShown()) _blur.OnDropped(AdventLetterboxBlur::WorldBounds(&item.Object()), Clock::Unscaled());
}

// The room above the frame

bool AdventHouseLetterbox::IsActivityLifted() const {
    const AdventActivityRoom* room = _logic.CurrentActivity();
    // A group left on an earlier room doesn't count: the lift has to sit on the current activity's
    // own object.
    return _lift && _lift->IsSwitchedOn() && room && &_lift->Object() == &room->Object();
}

void AdventHouseLetterbox::UpdateActivityLift() {
    const AdventRegionLetterbox* frame = _blur.Frame();
    AdventActivityRoom* room = _logic.CurrentActivity();
    // Frame and room are handed over even when null, and both are dereferenced further down, so a
    // yes from LiftsActivity has to mean that both exist.
    if (!Plan::LiftsActivity(_settings.Blur && _settings.Blur->ActivityAboveBlur(), frame, room)) {
        return LowerActivity();
    }
    // The room is taken once. Later calls for the same room just refresh the layer and the order.
    if (!_lift || &_lift->Object() != &room->Object()) Take(room->Object());
    std::vector<int> orders;
    for (const auto& piece : frame->Pieces()) {
        if (piece) orders.push_back(piece->order);
    }
    _lift->layer = AdventRegionLetterbox::SORTING_LAYER;
    _lift->order = Plan::ActivityAboveOrder(orders);
    _lift->SetEnabled(true);
}

void AdventHouseLetterbox::Take(SceneObject& room) {
    // The former room's group is given back first; otherwise its saved values would be overwritten
    // by those of the new room.
    LowerActivity();
    _lift = room.Get<SortingGroup>();
    // A filled _liftWas marks a group that the room already had, an empty one marks a group added
    // here. LowerActivity tells the two apart by this.
    if (_lift) _liftWas = {_lift->layer, _lift->order, _lift->IsSwitchedOn()};
    else _lift = room.Add<SortingGroup>();
}

// A group that was there before is given back as it was.
void AdventHouseLetterbox::LowerActivity() {
    if (!_lift) return;
    // A group added here is switched off but kept in _lift, so the next lift of the same room uses
    // it again. A borrowed one is forgotten below, and its values are read afresh next time.
    if (!_liftWas) return _lift->SetEnabled(false);
    _lift->layer = _liftWas->Layer;
    _lift->order = _liftWas->Order;
    _lift->SetEnabled(_liftWas->IsEnabled);
    _lift = nullptr;
    _liftWas.reset();
}

}  // namespace TC::World::Game::AdventCalendar
