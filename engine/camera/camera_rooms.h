#pragma once
#include <string>
#include <vector>

#include "engine/camera/camera_rig.h"

namespace Engine {

// Parts of a wide world that a camera visits one after the other. In a room it comes as close as it can while the room
// still covers the screen, and can't be moved out of it; home is the whole view outside of all rooms. It stands beside
// the CameraRig that it leads.
//
//     "CameraRooms": { "rooms": [{ "id": "attic", "center": [0, 12], "size": [16, 12] }] }
class CameraRooms : public Component {
public:
    struct Room {
        std::string id;
        Vec2 center, size;
        float seconds = 0.7f;  // that the way there takes
        Ease ease = Ease::InOutSine;

        Box Area() const { return Box::Around(center, size); }
        void Describe(Fields& field);
    };

    static constexpr int None = -1;  // at home

    void Describe(Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override { _way.Stop(); }

    int Find(std::string_view id) const;  // None when there is no such room
    int Current() const { return _current; }

    // To the room in which the camera is already it only goes again when it shall.
    void Enter(int index, bool atOnce = false, bool again = false);
    void Leave();

    float CoverFit(const Room& room) const;  // the half height of the view in a room
    float HomeSize() const { return Rig().HomeHalfHeight(); }

    // Now and before; also when that took no time. Leaving ends at None, and is told only when it leads home.
    Event<int, int> Event_Arrived;

    std::vector<Room> rooms;
    ViewBounds homeBounds;  // at first those of the rig
    bool restoresHome = true;
    float restoreSeconds = 0.7f;

private:
    CameraRig& Rig() const;
    void Go(int to, float halfHeight, const ViewBounds& bounds, Vec2 center, float seconds, Ease ease);

    int _current = None;
    Tween _way;
};

}  // namespace Engine
