#pragma once
#include "advent/house/house_logic.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

// What the states of the house share: the buttons around it, who leads the camera, the way back, sounds and sparks.
class AdventHouse_StateBase : public AdventStateBase<AdventHouse_Logic> {
protected:
    // Called when the screen has changed, before the view of a room is made anew.
    virtual void OnScreenSizeChanged() {}

    void ShowHud(bool withZoomButtons = false);

    void DisableUserControl();
    // In the whole house the child may look about; in a room the camera stays.
    void BeginUserControl();
    void EndUserControl();
    void RefitHouseAndResume();
    void BeginRegionControl();
    void EndRegionControl();

    void BeginBackToCalendar();
    void EndBackToCalendar();

    void PlaySfx(const AdventAudioReference& sound, std::string_view what);
    Engine::SceneObject* SpawnEffect(const Engine::Template* effect, Engine::Vec2 at);

    static float Now();

private:
    void BeginHouseEvents();
    void EndHouseEvents();
    void HandleScreenSizeChanged();
    Engine::Task<> RefitRegion();
    void HandleBackToCalendarPressed();

    bool _hasHouseEvents = false;
    bool _isRegion = false;
};

}  // namespace TC::World::Game::AdventCalendar
