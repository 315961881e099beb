#include "advent/house/visit/room_entry.h"

#include <algorithm>

#include "advent/house/house_logic.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/camera/camera_intro.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/rooms/activity_camera_focus.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/house_item.h"
#include "engine/camera/camera_rooms.h"
#include "engine/data/log.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

AdventHouseRoomEntry::AdventHouseRoomEntry(AdventHouse_Logic& logic, float timeoutSeconds)
    : _logic(logic), _timeoutSeconds(timeoutSeconds) {
    _logic.Building().Rooms->Event_Arrived.Add(this, &AdventHouseRoomEntry::HandleArrived);
}

CameraRig& AdventHouseRoomEntry::Rig() const { return _logic.Stage().cameraControl->Rig(); }

// Into the room

Task<> AdventHouseRoomEntry::EnterRegionRoom(bool again, bool isFirstEntry) {
    _entry.End();
    return _entry = Enter(again, isFirstEntry);
}

Task<> AdventHouseRoomEntry::Enter(bool again, bool isFirstEntry) {
    CancelIntro(true);
    const AdventHouseRegion* region = _logic.CurrentRegion();
    CameraRooms& rooms = *_logic.Building().Rooms;
    const int room = region ? rooms.Find(region->RoomId()) : Nowhere;
    if (room == Nowhere) {
        Log::Warning(&_logic, "[Advent] EnterRegionRoom: no room for {0}; the view stays as it is",
                     region ? region->RoomId() : "no region");
        co_return;
    }
    _logic.Stage().cameraControl->DisableUserControl();
    Rig().MoveTo(region->Centre());
    _enteredRoom = room;
    _hasArrived = false;
    const double start = Clock::Real();
    rooms.Enter(room, true, again || rooms.Current() == room);
    while (!_hasArrived && Clock::Real() - start < _timeoutSeconds) co_await NextFrame();
    if (!_hasArrived) {
        Log::Warning(&_logic, "[Advent] Room {0}: no OnFinishedTransition after {1:F1} s; going on with its cover fit",
                     region->RoomId(), _timeoutSeconds);
    }
    ShowRoom(room, isFirstEntry);
    _enteredRoom = Nowhere;
}

void AdventHouseRoomEntry::HandleArrived(int room, int) {
    if (room == _enteredRoom) _hasArrived = true;
}

void AdventHouseRoomEntry::ShowRoom(int room, bool isFirstEntry) {
    AdventActivityRoom* activity = _logic.CurrentActivity();
    const AdventActivityCameraFocus* focus =
        activity ? activity->Object().GetInChildren<AdventActivityCameraFocus>() : nullptr;
    const bool playsIntro = AdventCameraIntro::Plays(focus, focus && focus->IntroFromRoom(), isFirstEntry);
    const Box view = FrameActivity(room, playsIntro ? nullptr : focus).View;
    ShowView(view);
    _regionPixelSize = Rig().GetCamera().PixelSize();
    if (playsIntro) {
        _intro = {view, FrameActivity(room, focus).View, focus->IntroHoldSeconds(), focus->IntroZoomSeconds(),
                  focus->IntroEase()};
        activity->HoldInput();
    } else {
        ApplyItemTapTargets();
    }
    CheckItemLayout();
}

void AdventHouseRoomEntry::ShowView(const Box& view) {
    AdventCameraFit::ApplyView(Rig(), view);
    _logic.SetView(view.Size().y / 2, _logic.Stage().Settings().RegionZoomMultiplier);
}

bool AdventHouseRoomEntry::IsRegionViewStale() const {
    return _logic.CurrentRegion() && !IsEnteringRoom() && Rig().GetCamera().PixelSize() != _regionPixelSize;
}

// Closer, and back

Task<> AdventHouseRoomEntry::PlayIntro() {
    if (!_intro) co_return;
    const Intro intro = *_intro;
    _logic.Stage().cameraControl->DisableUserControl();
    AdventCameraFit::SetBoundaries(Rig(), AdventCameraIntro::Envelope(intro.From, intro.To));
    const double start = Clock::Unscaled();
    for (float now = 0; !AdventCameraIntro::HasLanded(now, intro.HoldSeconds, intro.ZoomSeconds);
         now = float(Clock::Unscaled() - start)) {
        const float part = AdventCameraIntro::ZoomFraction(now, intro.HoldSeconds, intro.ZoomSeconds, intro.Ease);
        Rig().Show(AdventCameraIntro::ViewAt(intro.From, intro.To, part));
        co_await NextFrame();
        if (!_intro) co_return;
    }
    _intro.reset();
    ShowView(intro.To);
    _logic.CurrentActivity()->ReleaseInput();
    ApplyItemTapTargets();
    CheckItemLayout();
}

void AdventHouseRoomEntry::CancelIntro(bool releasesInput) {
    if (!_intro) return;
    _intro.reset();
    if (releasesInput && _logic.CurrentActivity()) _logic.CurrentActivity()->ReleaseInput();
}

Tween AdventHouseRoomEntry::FrameRoomTween(float seconds, Ease ease) {
    const AdventHouseRegion* region = _logic.CurrentRegion();
    const int room = region ? _logic.Building().Rooms->Find(region->RoomId()) : Nowhere;
    if (room == Nowhere) return {};
    const Box from = Rig().View(), to = FrameActivity(room, nullptr).View;
    if (!AdventCameraOutro::Moves(from, to)) return {};
    const auto show = [this, from, to, ease](float progress) {
        if (AdventCameraOutro::HasLanded(progress)) return ShowView(to);
        AdventCameraFit::SetBoundaries(Rig(), AdventCameraIntro::Envelope(from, to));
        Rig().Show(AdventCameraOutro::ViewAt(from, to, progress, ease));
    };
    return Tween::Value(this, 0, 1, std::max(seconds, 0.01f), show).Ease(Ease::Linear);
}

// What is in the room

AdventRoomFraming AdventHouseRoomEntry::FrameActivity(int room, const AdventActivityCameraFocus* focus) const {
    const Box block = focus ? focus->WorldRect() : _logic.Building().Rooms->rooms[std::size_t(room)].Area();
    std::vector<Box> content = ActivityContent();
    std::erase_if(content, [&](const Box& thing) { return !AdventRoomFrame::Overlaps(thing, block); });
    return AdventRoomFrame::Frame(block, Rig().GetCamera().Aspect(), content);
}

std::vector<Box> AdventHouseRoomEntry::ActivityContent() const {
    std::vector<Box> content;
    const AdventActivityRoom* activity = _logic.CurrentActivity();
    if (!activity) return content;
    for (const auto& element : activity->Elements()) {
        if (element->Body()) content.push_back(element->Body()->DrawnWorldRect());
    }
    if (const AdventTreeArea* tree = activity->Tree()) content.push_back(tree->DrawnWorldRect());
    return content;
}

// What can be touched reaches further than its picture on a small screen, but never into its neighbours.
void AdventHouseRoomEntry::ApplyItemTapTargets() const {
    const AdventActivityRoom* activity = _logic.CurrentActivity();
    if (!activity) return;
    const float pixels = AdventTapTargets::PixelsPerUnit(Rig().GetCamera().PixelSize().y, _logic.ViewFitHalfHeight());
    const float smallest = AdventTapTargets::CentimetresToWorld(_logic.Stage().Settings().MinTapTargetCm,
                                                                AdventInteractionSettings::ScreenDpi(), pixels);
    const std::vector<AdventHouseItem*> bodies = activity->TapSizedBodies();
    std::vector<Box> drawn;
    for (const AdventHouseItem* body : bodies) drawn.push_back(body->DrawnWorldRect());
    const std::vector<Vec2> sizes = AdventTapTargets::SizesAround(drawn, {}, activity->TapAreaWalls(), smallest);
    for (std::size_t i = 0; i < bodies.size(); ++i) bodies[i]->SetTapSize(sizes[i]);
}

void AdventHouseRoomEntry::CheckItemLayout() const {
    const AdventActivityRoom* activity = _logic.CurrentActivity();
    if (!activity) return;
    const Box view = Rig().View();
    for (const auto& element : activity->Elements()) {
        const AdventHouseItem* body = element->Body();
        if (!body || AdventRoomFrame::Contains(view, body->DrawnWorldRect())) continue;
        Log::Warning(body, "[Advent] {0} reaches outside the region view at this aspect: move its room position",
                     body->Name());
    }
}

}  // namespace TC::World::Game::AdventCalendar
