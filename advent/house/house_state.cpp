#include "advent/house/house_state.h"

#include "advent/house/visit/back_to_calendar_button.h"
#include "advent/house/visit/room_entry.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/hud/hud.h"
#include "engine/data/log.h"
#include "engine/draw/particles.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

float AdventHouse_StateBase::Now() { return float(Clock::Unscaled()); }

void AdventHouse_StateBase::ShowHud(bool withZoomButtons) {
    if (!_logic->Hud->IsShown()) _logic->Hud->Show();
    _logic->Hud->SetZoomButtonsShown(withZoomButtons);
}

// The camera

void AdventHouse_StateBase::DisableUserControl() { _logic->Stage().cameraControl->DisableUserControl(); }

void AdventHouse_StateBase::BeginUserControl() {
    BeginHouseEvents();
    _logic->EnableUserControl();
}

void AdventHouse_StateBase::EndUserControl() {
    EndHouseEvents();
    DisableUserControl();
}

void AdventHouse_StateBase::RefitHouseAndResume() {
    DisableUserControl();
    _logic->RefitHouse();
    _logic->EnableUserControl();
}

void AdventHouse_StateBase::BeginRegionControl() {
    _isRegion = true;
    BeginHouseEvents();
    if (_logic->RoomEntry().IsRegionViewStale()) Start(RefitRegion());
    else DisableUserControl();
}

void AdventHouse_StateBase::EndRegionControl() {
    if (!std::exchange(_isRegion, false)) return;
    EndUserControl();
}

void AdventHouse_StateBase::BeginHouseEvents() {
    if (std::exchange(_hasHouseEvents, true)) return;
    _logic->Stage().cameraControl->ScreenSizeChanged.Add(this, &AdventHouse_StateBase::HandleScreenSizeChanged);
}

void AdventHouse_StateBase::EndHouseEvents() {
    if (!std::exchange(_hasHouseEvents, false)) return;
    _logic->Stage().cameraControl->ScreenSizeChanged.Remove(this, &AdventHouse_StateBase::HandleScreenSizeChanged);
}

void AdventHouse_StateBase::HandleScreenSizeChanged() {
    OnScreenSizeChanged();
    if (_isRegion) Start(RefitRegion());
}

Task<> AdventHouse_StateBase::RefitRegion() { co_await _logic->RoomEntry().EnterRegionRoom(true, false); }

// The way back

void AdventHouse_StateBase::BeginBackToCalendar() {
    _logic->BackToCalendarButton->Pressed.Add(this, &AdventHouse_StateBase::HandleBackToCalendarPressed);
}

void AdventHouse_StateBase::EndBackToCalendar() {
    _logic->BackToCalendarButton->Pressed.Remove(this, &AdventHouse_StateBase::HandleBackToCalendarPressed);
}

void AdventHouse_StateBase::HandleBackToCalendarPressed() { _logic->GoToReturnToCalendar(); }

// Sounds and sparks

void AdventHouse_StateBase::PlaySfx(const AdventAudioReference& sound, std::string_view what) {
    if (AdventAudio::IsSet(sound)) return _logic->AudioBus()->DispatchPlay(sound);
    Log::Warning(this, "[Advent] {0}: {1} is not set", Name(), what);
}

SceneObject* AdventHouse_StateBase::SpawnEffect(const Template* effect, Vec2 at) {
    if (!effect) return nullptr;
    SceneObject& root = *_logic->EffectsRoot;
    SceneObject& made = SceneObject::Create(*effect, &root);
    made.SetPosition(Vec3(at, root.Position().z));
    made.SetLocalScale(AdventWorldScale::SpawnScale(made.LocalScale(), root.Scale(), _logic->ContentScale()));
    return &made;
}

}  // namespace TC::World::Game::AdventCalendar
