#include "advent/house/house_letterbox.h"

#include "advent/house/house_logic.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/letterbox/region_letterbox.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/rooms/activity_room.h"
#include "engine/time/clock.h"
#include "hub/help_controller.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
namespace Plan = AdventLetterboxBlurPlan;

void AdventHouseLetterbox::Settings::Describe(Fields& field) {
    field("_letterboxShadow", Shadow);
    field("_letterboxBlurSettings", Blur);
}

AdventHouseLetterbox::AdventHouseLetterbox(AdventHouse_Logic& logic, const Settings& settings)
    : _logic(logic),
      _settings(settings),
      _blur(settings.Blur.Get(), &logic.Stage().cameraControl->GameCamera(), logic.Object(),
            [this] { return HiddenRoots(); }) {}

AdventLetterboxStyle AdventHouseLetterbox::StyleFor(const AdventHouseRegion& region) const {
    const auto shared = _settings.Blur ? _settings.Blur->Style() : AdventLetterboxStyle::Bricks;
    return Plan::ResolveStyle(AdventLetterboxStyleOverride::UseShared, shared, region.DayNumber(),
                              AdventRegionLetterbox::Usable(region.Letterbox()),
                              _settings.Blur && AdventRegionLetterbox::Usable(region.LetterboxBlurred()));
}

AdventLetterboxBlur::HiddenRoots AdventHouseLetterbox::HiddenRoots() const {
    AdventLetterboxBlur::HiddenRoots roots{_logic.Building().EffectsRoot};
    if (const auto& hand = _logic.Stage().helpHand) roots.emplace_back(hand->Object());
    const AdventActivityRoom* room = _logic.CurrentActivity();
    if (room && Plan::HidesPlayedRoom(!_settings.Blur || _settings.Blur->IncludePlayedRoom(), IsActivityLifted())) {
        roots.emplace_back(room->Object());
    }
    return roots;
}

void AdventHouseLetterbox::ShowFor(const AdventHouseRegion* region) {
    const auto style = [this](const AdventHouseRegion& shown) { return StyleFor(shown); };
    const auto* frame =
        AdventLetterboxBlur::ShowFrames(_logic.Building().Regions, region, style, _settings.Shadow.Get());
    if (frame && frame == region->LetterboxBlurred()) _blur.Show(*region, _isArmed, Clock::Unscaled());
    else _blur.Hide();
    UpdateActivityLift();
}

Tween AdventHouseLetterbox::FadeOut(float seconds) {
    const AdventHouseRegion* region = _logic.CurrentRegion();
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
    _isArmed = true;
    _blur.Arm();
}

void AdventHouseLetterbox::Tick() {
    if (IsBlurShown()) _blur.Tick(Clock::Unscaled(), _logic.Stage().dragHandler->IsDragging(), _logic.IsHouseLoading());
    else if (IsActivityLifted()) UpdateActivityLift();
}

// The room above the frame

void AdventHouseLetterbox::UpdateActivityLift() {
    const AdventRegionLetterbox* frame = _blur.Frame();
    AdventActivityRoom* room = _logic.CurrentActivity();
    if (!Plan::LiftsActivity(_settings.Blur && _settings.Blur->ActivityAboveBlur(), frame, room))
        return LowerActivity();
    std::vector<int> orders;
    for (const auto& piece : frame->Pieces()) {
        if (piece) orders.push_back(piece->order);
    }
    if (!_lift) _lift = room->Object().Add<SortingGroup>();
    _lift->layer = AdventRegionLetterbox::SORTING_LAYER;
    _lift->order = Plan::ActivityAboveOrder(orders);
    _lift->SetEnabled(true);
}

void AdventHouseLetterbox::LowerActivity() {
    if (_lift) _lift->SetEnabled(false);
}

}  // namespace TC::World::Game::AdventCalendar
