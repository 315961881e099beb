/*
 * Leads the camera rig from one rectangle of the world to the next, at once or over some time.
 * Enter, and Leave when it leads home, work out a goal and hand it to Go, which first stops the
 * one tween that they share. The current room changes when a move starts; its bounds and the
 * arrival event follow at the end.
 */
#include "engine/camera/camera_rooms.h"

#include <algorithm>

namespace Engine {

static const Registered<CameraRooms> registered;

void CameraRooms::Room::Describe(Fields& field) { FIELDS(field, id, center, size, seconds, ease); }

void CameraRooms::Describe(Fields& field) { FIELDS(field, rooms, restoresHome, restoreSeconds); }

void CameraRooms::OnCreated() {
    // Taken before the first Enter puts a room's bounds in their place; bounds that code has
    // already set here are kept.
    if (homeBounds == ViewBounds{}) homeBounds = Rig().bounds;
}

CameraRig& CameraRooms::Rig() const {
    if (auto rig = Get<CameraRig>()) return *rig;
    throw std::runtime_error("CameraRooms need a CameraRig on their object");
}

int CameraRooms::Find(std::string_view id) const {
    const auto found = std::ranges::find(rooms, id, &Room::id);
    return found == rooms.end() ? None : int(found - rooms.begin());
}

float CameraRooms::CoverFit(const Room& room) const { return CoveredHalfHeight(room.size, Rig().GetCamera().Aspect()); }

void CameraRooms::Enter(int index, bool atOnce, bool again) {
    const Room& room = rooms.at(std::size_t(index));
    if (index == _current && !again) return;
    Go(index, CoverFit(room), ViewBounds::Of(room.Area()), room.center, atOnce ? 0 : room.seconds, room.ease);
}

void CameraRooms::Leave() {
    if (_current == None) return;
    if (restoresHome) return Go(None, HomeSize(), homeBounds, Rig().Center(), restoreSeconds, Ease::InOutSine);
    _way.Stop();
    _current = None;
}

void CameraRooms::Go(int to, float halfHeight, const ViewBounds& bounds, Vec2 center, float seconds, Ease ease) {
    _way.Stop();
    // A move that gets interrupted still counts as the room before: Enter(1) and soon after
    // Enter(2) tells 2 and 1 on arrival.
    const int before = std::exchange(_current, to);
    // Copies its values, since it may run long after this call. The bounds go in before MoveTo, as
    // they count only for later moves.
    const auto arrive = [=, this] {
        Rig().SetHalfHeight(halfHeight);
        Rig().bounds = bounds;
        Rig().MoveTo(center);
        Event_Arrived.Raise(to, before);
    };
    if (seconds <= 0) return arrive();

    // On its way it may show anything; it ends where the bounds will let it stay.
    const Vec2 view{2 * halfHeight * Rig().GetCamera().Aspect(), 2 * halfHeight};
    // Held with the final size, so that the tween ends just where `arrive` puts the camera.
    const Vec2 end = bounds.Hold(center, view), start = Rig().Center();
    const float startHalfHeight = Rig().HalfHeight();
    Rig().bounds = {};
    _way = Tween::Value(this, 0, 1, seconds, [=, this](float part) {
               Rig().SetHalfHeight(Lerp(startHalfHeight, halfHeight, part));
               Rig().MoveTo(Lerp(start, end, part));
           }).Ease(ease);
    _way.Then(Callback<>(this, arrive));
}

}  // namespace Engine
