#pragma once
#include <string>

#include "advent/presentation/letterbox/letterbox_blur.h"
#include "advent/rooms/activity_room.h"
#include "engine/time/task.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityCameraFocus;
class AdventHouse_TaskActivity;
class AdventPromptPlayer;
class AdventWhiteFade;

// One day's room by itself, to be played again and again: for those who make rooms. It stands where its block in the
// house would be, around the middle of the scene, and is seen as there.
class AdventRoomAlone : public Engine::Component {
public:
    void SetSlug(std::string slug) { _slug = std::move(slug); }
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void OnUpdate() override;

    AdventActivityRoom* Room() const { return _room.Get(); }  // null until it is made, and when there is none

private:
    void Leave();
    Engine::Task<> Play();
    bool MakeRoom();
    void Finish() { _isFinished = true; }

    // The frame around the room
    void ShowFrame();
    void LiftAboveFrame();
    Engine::Task<> Reveal();

    // The camera
    Engine::Box View(const AdventActivityCameraFocus* focus) const;
    Engine::Task<> ShowRoom();
    Engine::Tween FrameRoom(float seconds, Engine::Ease ease);
    void ScreenChanged();
    void SizePressAreas();

    std::string _slug;
    Engine::Ref<AdventHouse_TaskActivity> _task;
    Engine::Ref<AdventPromptPlayer> _promptPlayer;
    Engine::Ref<Engine::SceneObject> _place, _effects;
    Engine::Ref<AdventHouseRegion> _region;
    Engine::Ref<AdventLetterboxBlurSettings> _blurSettings;
    Engine::Ref<AdventLetterboxShadowSettings> _shadow;
    Engine::Ref<AdventWhiteFade> _whiteFade;
    float _revealSeconds = 0.5f;
    float _pauseSeconds = 4;  // until it can be played again

    std::unique_ptr<AdventLetterboxBlur> _blur;

    Engine::Ref<AdventActivityRoom> _room;
    bool _isFinished = false;
    bool _isFramedByFocus = false;
};

}  // namespace TC::World::Game::AdventCalendar
