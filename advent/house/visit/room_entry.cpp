/*
 * Brings the camera to the room of the current region, fits the view to its activity and sizes the
 * touch areas for that view. EnterRegionRoom starts the Enter coroutine, which waits for the
 * arrival event or a timeout and then hands over to ShowRoom. ShowRoom either shows the final view
 * at once, or shows the whole room and stores an intro that PlayIntro later zooms through.
 * FrameRoomTween leads back to the whole room. A new entry stops both: the intro sees that _intro
 * is gone, the tween that _outro has moved on.
 */
#include "advent/house/visit/room_entry.h"

#include <algorithm>

#include "advent/house/house_logic.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/camera/camera_intro.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/rooms/activity_camera_focus.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/house_item.h"
#include "engine/base/log.h"
#include "engine/camera/camera_rooms.h"
#include "engine/physics/collider.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

AdventHouseRoomEntry::AdventHouseRoomEntry(AdventHouse_Logic& logic, float timeoutSeconds)
    : _logic(logic), _timeoutSeconds(timeoutSeconds) {
    _logic.Building().Rooms->Event_Arrived.Add(this, &AdventHouseRoomEntry::HandleArrived);
}

CameraRig& AdventHouseRoomEntry::Rig() const { return _logic.Stage().cameraControl->Rig(); }

int AdventHouseRoomEntry::CurrentRoom() const {
    const AdventHouseRegion* region = _logic.CurrentRegion();
    return region ? _logic.Building().Rooms->Find(region->RoomId()) : Nowhere;
}

std::string AdventHouseRoomEntry::CurrentRoomId() const {
    const AdventHouseRegion* region = _logic.CurrentRegion();
    return region ? region->RoomId() : "no region";
}

// Into the room

Task<> AdventHouseRoomEntry::EnterRegionRoom(bool again, bool isFirstEntry) {
    // Ended first, because two entries would share _enteredRoom and _hasArrived.
    _entry.End();
    return _entry = Enter(again, isFirstEntry);
}

Task<> AdventHouseRoomEntry::Enter(bool again, bool isFirstEntry) {
    // An intro that is cancelled here will not release the input it held, so this does. Raising
    // the counter below turns the remaining steps of a running FrameRoomTween into nothing.
    CancelIntro(true);
    ++_outro;
    const int room = CurrentRoom();
    if (room == Nowhere) {
        Log::Warning(&_logic, "[Advent] EnterRegionRoom: no room for {0}; the view stays as it is", CurrentRoomId());
        co_return;
    }
    _logic.Stage().cameraControl->DisableUserControl();
    Rig().MoveTo(_logic.CurrentRegion()->Centre());
    // Both are set before the rooms are told to enter, since the arrival may be raised within that
    // call. Reset afterwards, it would be lost and the loop would wait for its whole timeout.
    _enteredRoom = room;
    _hasArrived = false;
    CameraRooms& rooms = *_logic.Building().Rooms;
    const double start = Clock::Real();
    rooms.Enter(room, true, again || rooms.Current() == room);
    while (!_hasArrived && Clock::Real() - start < _timeoutSeconds) co_await NextFrame();
    if (!_hasArrived) {
        Log::Warning(&_logic, "[Advent] Room {0}: no OnFinishedTransition after {1:F1} s; going on with its cover fit",
                     CurrentRoomId(), _timeoutSeconds);
    }
    ShowRoom(room, isFirstEntry);
    _enteredRoom = Nowhere;
}

void AdventHouseRoomEntry::HandleArrived(int room, int) {
    // Arrivals in another room, or after the entry is over, do not count.
    if (room == _enteredRoom) _hasArrived = true;
}

void AdventHouseRoomEntry::ShowRoom(int room, bool isFirstEntry) {
    AdventActivityRoom* activity = _logic.CurrentActivity();
    const AdventActivityCameraFocus* focus =
        activity ? activity->Object().GetInChildren<AdventActivityCameraFocus>() : nullptr;
    const bool playsIntro = AdventCameraIntro::Plays(focus, focus && focus->IntroFromRoom(), isFirstEntry);
    const AdventRoomFraming framing = FrameActivity(room, playsIntro ? nullptr : focus);
    _regionPixelSize = Rig().GetCamera().PixelSize();
    // Set before ShowView, whose check names the source of the framing.
    _framedByFocus = focus && !playsIntro;
    ShowView(room, framing);
    if (playsIntro) {
        // The intro starts from the view just shown and ends on the focus. Input stays held, and
        // the tap areas wait, until PlayIntro has landed.
        _intro = {framing.View, FrameActivity(room, focus).View, focus->IntroHoldSeconds(), focus->IntroZoomSeconds(),
                  focus->IntroEase()};
        activity->HoldInput();
    } else {
        ApplyItemTapTargets();
    }
    CheckItemLayout();
}

void AdventHouseRoomEntry::ShowView(int room, const AdventRoomFraming& framing) {
    AdventCameraFit::ApplyView(Rig(), framing.View);
    // The tap areas and the layout check work with the fitted half height, so they come after
    // this.
    _logic.SetView(framing.HalfHeight, _logic.Stage().Settings().RegionZoomMultiplier);
    CheckRegionView(room, framing);
}

bool AdventHouseRoomEntry::IsRegionViewStale() const {
    return _logic.CurrentRegion() && !IsEnteringRoom() && Rig().GetCamera().PixelSize() != _regionPixelSize;
}

// Closer, and back

Task<> AdventHouseRoomEntry::PlayIntro() {
    if (!_intro) co_return;
    if (std::exchange(_intro->IsPlaying, true)) {
        Log::Warning(&_logic, "[Advent] Camera intro: already playing; ignored");
        co_return;
    }
    // A copy, because CancelIntro may empty _intro while this waits for a frame. The check after
    // the wait then leaves the view to whoever cancelled.
    const Intro intro = *_intro;
    _logic.Stage().cameraControl->DisableUserControl();
    // The boundaries hold both views during the zoom, so that neither end limits the frames
    // between them.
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
    _framedByFocus = true;
    AdventActivityRoom& activity = *_logic.CurrentActivity();
    const int room = CurrentRoom();
    // Framed anew instead of taking the stored end, as the screen may have changed during the
    // zoom. Input is released after the final view is set.
    ShowView(room, FrameActivity(room, activity.Object().GetInChildren<AdventActivityCameraFocus>()));
    activity.ReleaseInput();
    ApplyItemTapTargets();
    CheckItemLayout();
}

void AdventHouseRoomEntry::CancelIntro(bool releasesInput) {
    if (!_intro) return;
    _intro.reset();
    if (releasesInput && _logic.CurrentActivity()) _logic.CurrentActivity()->ReleaseInput();
}

Tween AdventHouseRoomEntry::FrameRoomTween(float seconds, Ease ease) {
    // Taking a new number stops an older tween, even if this call then returns a dead one.
    const int outro = ++_outro, room = CurrentRoom();
    if (room == Nowhere) {
        Log::Warning(&_logic, "[Advent] FrameRoom: no room for {0}; the camera stays where it is", CurrentRoomId());
        return {};
    }
    const Box from = Rig().View();
    const AdventRoomFraming to = FrameActivity(room, nullptr);
    if (!AdventCameraOutro::Moves(from, to.View)) return {};
    const auto show = [=, this](float progress) {
        if (outro != _outro) return;
        if (AdventCameraOutro::HasLanded(progress)) {
            // Moves the number on so that a further call of this tween cannot show the view again.
            ++_outro;
            _framedByFocus = false;
            return ShowView(room, to);
        }
        AdventCameraFit::SetBoundaries(Rig(), AdventCameraIntro::Envelope(from, to.View));
        Rig().Show(AdventCameraOutro::ViewAt(from, to.View, progress, ease));
    };
    // The tween runs linear because ViewAt applies the ease itself; with both, the movement would
    // be eased twice. The lower limit keeps a zero or negative duration running.
    return Tween::Value(this, 0, 1, std::max(seconds, 0.01f), show).Ease(Ease::Linear);
}

// What the view shall hold

AdventRoomFraming AdventHouseRoomEntry::FrameActivity(int room, const AdventActivityCameraFocus* focus) const {
    // Without a focus the room is used as an index, so it must not be Nowhere.
    const Box block = focus ? focus->WorldRect() : _logic.Building().Rooms->rooms[std::size_t(room)].Area();
    std::vector<Box> content = ActivityContent();
    // Things wholly outside the block have no say in the framing.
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
    for (const AdventDial* dial : activity->Object().GetAllInChildren<AdventDial>()) {
        if (dial->FaceCollider()) content.push_back(dial->FaceCollider()->Bounds());
    }
    for (const AdventTreeArea* tree : activity->Object().GetAllInChildren<AdventTreeArea>()) {
        content.push_back(tree->DrawnWorldRect());
    }
    return content;
}

}  // namespace TC::World::Game::AdventCalendar
