#pragma once
#include <optional>
#include <string>
#include <vector>

#include "advent/presentation/frame/room_frame.h"
#include "engine/time/task.h"
#include "engine/tween/tween.h"

namespace Engine {
class CameraRig;
class Collider;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

class AdventActivityCameraFocus;
class AdventHouse_Logic;
class AdventHouseItem;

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

    // For those who make rooms (room_checks.cpp)
    const std::string& TapTargetReport() const { return _tapTargetReport; }  // how large everything is for a finger now
    std::string PayoffTargetsInView(const Engine::Box& view) const;

private:
    static constexpr int Nowhere = -1;

    struct Intro {
        Engine::Box From, To;
        float HoldSeconds, ZoomSeconds;
        Engine::Ease Ease;
        bool IsPlaying = false;
    };

    Engine::Task<> Enter(bool again, bool isFirstEntry);
    void HandleArrived(int room, int before);
    void ShowRoom(int room, bool isFirstEntry);
    void ShowView(int room, const AdventRoomFraming& framing);
    void CancelIntro(bool releasesInput);

    Engine::CameraRig& Rig() const;
    int CurrentRoom() const;  // of the region; Nowhere when it has none
    std::string CurrentRoomId() const;
    AdventRoomFraming FrameActivity(int room, const AdventActivityCameraFocus* focus) const;
    std::vector<Engine::Box> ActivityContent() const;

    void ApplyItemTapTargets();
    std::string AuthoredCollidersReport(const std::vector<AdventHouseItem*>& grown, float pixelsPerUnit) const;
    void CheckItemLayout() const;
    void CheckRegionView(int room, const AdventRoomFraming& framing) const;

    AdventHouse_Logic& _logic;
    float _timeoutSeconds;
    Engine::Task<> _entry;
    int _enteredRoom = Nowhere;  // while the camera is on its way
    bool _hasArrived = false;
    Engine::Vec2 _regionPixelSize;
    bool _framedByFocus = false;
    std::optional<Intro> _intro;
    int _outro = 0;  // the last one counts; an entry ends it
    std::string _tapTargetReport;
};

}  // namespace TC::World::Game::AdventCalendar
