#pragma once
#include <optional>

#include "advent/presentation/frame/room_frame.h"
#include "engine/time/task.h"
#include "engine/time/tween.h"

namespace Engine {
class CameraRig;
}

namespace TC::World::Game::AdventCalendar {

class AdventActivityCameraFocus;
class AdventHouse_Logic;

// Takes the camera into the room that is played, and lets small fingers hit what is there. A room may be shown whole
// before the camera comes closer; its feast may want to be seen whole again.
class AdventHouseRoomEntry : public Engine::Referable {
public:
    AdventHouseRoomEntry(AdventHouse_Logic& logic, float timeoutSeconds);

    // Over when the room is in view. A new entry ends one that still waits, with all that waits for it.
    Engine::Task<> EnterRegionRoom(bool again, bool isFirstEntry);
    bool IsEnteringRoom() const { return _enteredRoom != Nowhere; }
    bool IsRegionViewStale() const;  // the screen has changed since

    // Nothing in the room can be touched before the intro is over.
    bool HasIntro() const { return _intro.has_value(); }
    Engine::Task<> PlayIntro();
    void StopIntro() { CancelIntro(false); }

    Engine::Tween FrameRoomTween(float seconds, Engine::Ease ease);  // dead when the room is in view already

private:
    static constexpr int Nowhere = -1;

    struct Intro {
        Engine::Box From, To;
        float HoldSeconds, ZoomSeconds;
        Engine::Ease Ease;
    };

    Engine::Task<> Enter(bool again, bool isFirstEntry);
    void HandleArrived(int room, int before);
    void ShowRoom(int room, bool isFirstEntry);
    void ShowView(const Engine::Box& view);
    void CancelIntro(bool releasesInput);

    Engine::CameraRig& Rig() const;
    AdventRoomFraming FrameActivity(int room, const AdventActivityCameraFocus* focus) const;
    std::vector<Engine::Box> ActivityContent() const;
    void ApplyItemTapTargets() const;
    void CheckItemLayout() const;

    AdventHouse_Logic& _logic;
    float _timeoutSeconds;
    Engine::Task<> _entry;
    int _enteredRoom = Nowhere;  // while the camera is on its way
    bool _hasArrived = false;
    Engine::Vec2 _regionPixelSize;
    std::optional<Intro> _intro;
};

}  // namespace TC::World::Game::AdventCalendar
