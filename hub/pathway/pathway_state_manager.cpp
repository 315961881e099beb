/*
 * Keeps track of the child's place in one level of the pathway and carries out each way of leaving
 * it. Progress itself lies with PlayerManager, and a finished activity waits as a flag in
 * HubGlobals until TakeNextPlace turns it into the next place or it is dropped. The states drive
 * this class: they ask HasEarnedNext, take the place, and call ChangeState to hand over to one
 * another. Each way out asks for the new scene first and settles progress only when that is
 * granted.
 */
#include "hub/pathway/pathway_state_manager.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/camera/camera_rig.h"
#include "engine/device/save_file.h"
#include "engine/time/wait.h"
#include "hub/analytics_helper.h"
#include "hub/launch/load_game_manager.h"
#include "hub/launch/load_story_manager.h"
#include "hub/launch/ways.h"

namespace Hub {

using namespace Engine;
using Player::PlayerManager;
using Tidewell::Audio::AudioGroup;
using Tidewell::Audio::AudioManager;

static const Registered<PathwayStateManager> registered;

int PathwayStateManager::CURRENT_LEVEL = 0;
static const AtStart reset([] { PathwayStateManager::CURRENT_LEVEL = 0; });

static constexpr int LastLevel = 4;

void PathwayStateManager::Describe(Fields& field) {
    FIELDS(field, _level, _camera, _levelZone, _miniMap, _backBtn, _arrowBtn, _arrowBtnTargetLevel, _music,
           _stateMachine);
    field.Method("UE_BackToMenu", this, &PathwayStateManager::UE_BackToMenu);
    field.Method("UE_Stickerbook", this, &PathwayStateManager::UE_Stickerbook);
}

void PathwayStateManager::OnCreated() {
    // _level counts from 1 and CURRENT_LEVEL from 0, so level 3 becomes 2. It comes first because
    // the map's Init below reads it.
    CURRENT_LEVEL = _level - 1;
    HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Pathway);
    AudioManager* audio = AudioManager::Instance();
    // Music that is already playing goes on without a break when the child comes from a level with
    // the same piece.
    if (audio && !audio->IsPlaying(_music)) {
        audio->FadeOut(AudioGroup::MUSIC, 0.5f);
        audio->PlayMusic(_music);
    }
    if (_miniMap) {
        _miniMap->Event_ChangeLevel.Add(this, &PathwayStateManager::ChangeLevel);
        _miniMap->Init();
    }
    if (_arrowBtn) _arrowBtn->Event_Click.Add(this, &PathwayStateManager::OnPathwayClick);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogPageView(HubGlobals::SceneNames::hub_pathway_menu);
}

void PathwayStateManager::ChangeState(State newState) {
    // Noted before the machine switches, since a state may call ChangeState again as it is
    // enabled. Noted afterwards, the older state would overwrite the newer one.
    _currentState = newState;
    _stateMachine->ChangeState(EnumName(newState));
}

// Where the child is

int PathwayStateManager::CurrentIndex() const {
    const PlayerManager& player = *PlayerManager::Instance();
    Log::Info("[PathwayStateManager] Player Level Highest: {0}", player.GetPathwayHighest(CURRENT_LEVEL));
    Log::Info("[PathwayStateManager] Player Current: {0}", player.GetPathwayIndex(CURRENT_LEVEL));
    // A saved index of 9 in a level with 6 places gives 5. The inner max keeps the upper bound
    // from falling below 0 when there are no places; the index is then 0, and GetCurrentButton
    // returns null.
    return std::clamp(player.GetPathwayIndex(CURRENT_LEVEL), 0, std::max(_levelZone->ActivityCount() - 1, 0));
}

ActivityButton* PathwayStateManager::GetCurrentButton() const {
    return _levelZone->GetButtonForActivity(CurrentIndex());
}

void PathwayStateManager::ShowCurrentButtonPreview() const {
    ActivityButton* current = GetCurrentButton();
    _levelZone->ButtonManager().HideButtonPreviews(current);
    if (current) current->ShowSelected();
}

void PathwayStateManager::EndBehindLastPlace() const {
    if (!_arrowBtn) return;
    constexpr float toSign = 4.5f, toEdge = 5;  // of what the camera shows
    SceneObject& sign = _arrowBtn->Object();
    Vec3 place = sign.Position();
    // With the last place at x = 40 the sign stands at 44.5, and the camera's bounds end at 49.5.
    // So the buttons have to be placed before this is called.
    place.x = _levelZone->PlaceOf(float(_levelZone->ActivityCount() - 1)).x + toSign;
    sign.SetPosition(place);
    if (const auto rig = _camera->Get<CameraRig>()) rig->bounds.right = place.x + toEdge;
}

int PathwayStateManager::NewestIndex() const {
    // A highest of 8 in a level with 6 places gives 5; a level without places gives -1.
    return std::min(PlayerManager::Instance()->GetPathwayHighest(CURRENT_LEVEL), _levelZone->ActivityCount() - 1);
}

// What is saved there: how many places the level had when the child last came to it.
static std::string PlacesKey() { return Format("PathwayPlaces{0}", PathwayStateManager::CURRENT_LEVEL); }

void PathwayStateManager::ReturnToFormerEnd() const {
    // A finished activity is still to be counted, and HasEarnedNext needs the index of the place
    // where it was played.
    if (HubGlobals::ProceedToNextActivity()) return;
    // The number of places is written only when no step is due. Until the child has taken the new
    // place, the old number stays, and WasOnceTheEnd can still tell that the level has grown.
    if (WasOnceTheEnd(NewestIndex())) PlayerManager::Instance()->PathwaySetIndex(NewestIndex(), CURRENT_LEVEL);
    else SaveFile().Write(PlacesKey(), _levelZone->ActivityCount());
}

bool PathwayStateManager::HasEarnedNext() const {
    const int newest = NewestIndex();
    // Playing an older place again earns nothing: with the newest at 4 and the child at 2 this is
    // false.
    return (HubGlobals::ProceedToNextActivity() || WasOnceTheEnd(newest)) && CurrentIndex() >= newest;
}

// Whoever comes to that place later has to play it there, also when it has seen it elsewhere.
bool PathwayStateManager::WasOnceTheEnd(int place) const {
    const int count = _levelZone->ActivityCount();
    // Say the level had 6 places and now has 8, and the child's newest is 5. The numbers differ,
    // so it counts as a former end if 5 has been viewed and isn't new, while 6 is new. The first
    // check also makes sure that there is a place after this one to look at, and turns away the -1
    // of an empty level.
    if (place + 1 >= count || SaveFile().Read<int>(PlacesKey()) == count) return false;
    const ActivityConfig& played = _levelZone->GetButtonForActivity(place)->Activity();
    return played.Viewed() && !played.IsNew() && _levelZone->GetButtonForActivity(place + 1)->Activity().IsNew();
}

PathwayStateManager::Advance PathwayStateManager::TakeNextPlace() {
    Advance advance{};
    SaveFile().AtOnce([&] {
        advance = IncreaseCurrentIndex();
        HubGlobals::ResetActivityCompleted();
    });
    return advance;
}

PathwayStateManager::Advance PathwayStateManager::IncreaseCurrentIndex() {
    PlayerManager& player = *PlayerManager::Instance();
    // Of 6 places, index 4 still has a next one in this level. Index 5 leads to place 0 of the
    // next level, or of level 0 after the last.
    if (CurrentIndex() + 1 < _levelZone->ActivityCount()) {
        player.PathwayIncreaseIndex(CURRENT_LEVEL);
        return Advance::NextActivity;
    }
    const bool isLastLevel = CURRENT_LEVEL == LastLevel;
    const int next = isLastLevel ? 0 : CURRENT_LEVEL + 1;
    player.SetPathwayLevel(next);
    player.PathwaySetIndex(0, next);
    player.Save();
    return isLastLevel ? Advance::AllComplete : Advance::NextLevel;
}

void PathwayStateManager::FinishAdvance() {
    // Once TakeNextPlace has reset the flag this does nothing, so leaving after the unlocking has
    // begun doesn't advance the child twice.
    if (!HubGlobals::ProceedToNextActivity()) return;
    if (HasEarnedNext()) TakeNextPlace();
    else HubGlobals::ResetActivityCompleted();
}

// Ways out

void PathwayStateManager::ChangeLevel(int newLevel) {
    // If the level can't be loaded, nothing has been changed yet, and the child gets control back
    // here.
    if (!HubGlobals::LoadPathwayMenu(newLevel)) return ChangeState(State::User_Control);
    FinishAdvance();
    _stateMachine->Exit();
    // Has to follow FinishAdvance, which may itself set the level to the next one; the level that
    // the child chose must win.
    PlayerManager::Instance()->SetPathwayLevel(newLevel);
}

void PathwayStateManager::OnPathwayClick() {
    // In the other states the signpost does nothing, so it can't cut an unlocking short.
    if (_currentState == State::User_Control) ChangeLevel(_arrowBtnTargetLevel);
}

void PathwayStateManager::UE_BackToMenu() {
    if (!LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::hub_main_menu))) return;
    Leave();
}

void PathwayStateManager::UE_Stickerbook() {
    if (!LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::StickerBookActivity))) return;
    Leave();
}

// Called once the loading screen has accepted the change; a refused one leaves the states and the
// sound running.
void PathwayStateManager::Leave() {
    FinishAdvance();
    _stateMachine->Exit();
    AudioManager::Silence();
}

void PathwayStateManager::OpenVideo(ActivityConfig& config) {
    Start(EnableBackButton(false, 0));
    // Set before the change of state, because PathwayState_VideoPlayer reads it as soon as it is
    // enabled.
    _currentActivityConfig = config;
    ChangeState(State::Video_Player);
}

void PathwayStateManager::OpenStory(ActivityConfig& config) {
    // When the story isn't loaded, the sound goes on and the current activity stays what it was.
    if (!LoadStoryManager::Instance()->LoadStory(config, HubGlobals::MenuType::Pathway)) return;
    AudioManager::Silence();
    _currentActivityConfig = config;
}

void PathwayStateManager::OpenGame(ActivityConfig& config) {
    if (!LoadGameManager::Instance()->LoadGame(config, HubGlobals::MenuType::Pathway)) return;
    AudioManager::Silence();
    _currentActivityConfig = config;
}

void PathwayStateManager::TurnMusicVolumeOn(bool value) {
    AudioManager* audio = AudioManager::Instance();
    if (!audio) return;
    audio->StopAll(AudioGroup::VO);
    audio->StopAll(AudioGroup::SFX);
    // ToggleMusic flips the setting, so it is called only when the setting differs from what is
    // wanted.
    if (audio->MusicOn != value) audio->ToggleMusic();
}

Task<> PathwayStateManager::EnableBackButton(bool value, float delay) {
    co_await Seconds(delay);
    _backBtn->isInteractable = value;
}

}  // namespace Hub
