#pragma once
#include "advent/house/house_logic.h"

namespace Engine {
class Particles;
class Template;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

// What the states of the house share: the buttons around it, who leads the camera, the way back, sounds and sparks.
// What a state begins it ends when it is left.
class AdventHouse_StateBase : public AdventStateBase<AdventHouse_Logic> {
public:
    static constexpr int MAX_EFFECT_PARTICLES = 500;

protected:
    // Heard between the two; comes before the view of a room is made anew.
    virtual void OnScreenSizeChanged() {}
    void BeginHouseEvents();
    void EndHouseEvents() { _houseEvents.End(); }

    void ShowHud(AdventHouseStep step);
    void ApplyZoomButtons(AdventHouseStep step);

    // The child looks about in the view that it was given last.
    void BeginUserControl();
    void EndUserControl();
    void DisableUserControl();
    void RefitHouseAndResume();
    // The view stays on the room of the day, however the screen changes. `userCamera`: the child may look about in it.
    void BeginRegionControl(bool userCamera);
    void EndRegionControl();

    void BeginBackToCalendar();
    void EndBackToCalendar() { _backToCalendar.End(); }
    void BlockTaps(bool isBlocked);  // on everything, while the house celebrates

    void PlaySfx(const AdventAudioReference& sound, std::string_view what);  // `what` names it when it isn't set

    // Effects end by themselves.
    void PlayTouchSparkle(const Engine::Template* sparkle, Engine::Vec2 at);
    Engine::Particles* SpawnEffect(const Engine::Template& effect, Engine::Vec2 at);  // begins in this frame
    Engine::Particles* SpawnConfetti(const Engine::Template& effect, Engine::Vec2 at, float scale,
                                     const std::string& sortingLayer, int sortingOrder);

    static float Now();  // unscaled seconds

private:
    void HandleScreenSizeChanged();
    Engine::Task<> RefitRegion();
    void HandleBackToCalendarPressed() { _logic->GoToReturnToCalendar(); }

    Engine::Listening _houseEvents, _backToCalendar;
    bool _userControl = false, _regionControl = false;
    bool _userCamera = true;
};

}  // namespace TC::World::Game::AdventCalendar
