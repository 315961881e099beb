/*
 * Runs a visit to a level as a chain of states. Setup builds the places and puts the camera at the
 * child's; Unlock_Activity celebrates and opens the next place if one was earned, then gives way
 * to User_Control, where the child pans and opens activities. A film leads through Video_Player
 * back to Unlock_Activity. The states share no data of their own: the place, the current activity
 * and the change of state go through PathwayStateManager, while the finished activity is flagged
 * in HubGlobals.
 */
#include "hub/pathway/pathway_states.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/camera/pan_and_zoom.h"
#include "engine/device/save_file.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "hub/analytics_helper.h"

namespace Hub {

using namespace Engine;
using Player::PlayerManager;
using Tidewell::Audio::AudioManager;
using State = PathwayStateManager::State;

static const Registered<PathwayState_Setup, PathwayState_UnlockActivity, PathwayState_UnlockCharacter,
                        PathwayState_UserControl, PathwayState_VideoPlayer>
    registered;

static bool HAS_HEARD_INTRO = false;  // once in a run of the app
static const AtStart reset([] { HAS_HEARD_INTRO = false; });

static void LetPan(const PathwayStateManager& pathway, bool isOn) {
    if (auto pan = pathway.GetCamera().Get<PanAndZoom>()) pan->SetEnabled(isOn);
}

// From where the camera shows a place in its middle, or as near to it as the land goes on.
static Vec3 StandFor(const PathwayStateManager& pathway, const ActivityButton& place) {
    const Camera& camera = pathway.GetCamera();
    Vec2 middle{place.Object().Position().x, 0};
    // The bounds may move the view off the place near the ends of the land. The camera's own z is
    // kept below, so only the view shifts, not the depth.
    if (const auto rig = camera.Get<CameraRig>()) middle = rig->bounds.Hold(middle, camera.ViewSize());
    return {middle.x, middle.y, camera.Object().Position().z};
}

// Setup

void PathwayState_Setup::Describe(Fields& field) { FIELDS(field, _voIntro, _voDelay); }

void PathwayState_Setup::OnEnabled() {
    // Init raises the event before it returns, so listening has to come first, or OnReady would
    // not be called.
    Listen(Pathway().LevelZone().Event_Ready, &PathwayState_Setup::OnReady);
    Pathway().LevelZone().Init();
}

void PathwayState_Setup::OnReady() {
    LetPan(Pathway(), false);
    // The order matters: this sets the camera bounds that StandFor keeps to, and ReturnToFormerEnd
    // may change which button is the current one. Both have to be done before the camera is
    // placed.
    Pathway().EndBehindLastPlace();
    Pathway().ReturnToFormerEnd();
    if (const ActivityButton* current = Pathway().GetCurrentButton()) {
        Pathway().GetCamera().Object().SetPosition(StandFor(Pathway(), *current));
    }
    PlayIntro();
    Pathway().ChangeState(State::Unlock_Activity);
}

void PathwayState_Setup::PlayIntro() {
    // The exchange marks the intro as heard on the first call, even if this level has no lines for
    // it.
    if (std::exchange(HAS_HEARD_INTRO, true) || _voIntro.empty()) return;
    std::vector<AssetReference> lines = _voIntro;
    if (auto audio = AudioManager::Instance()) audio->PlayVOChain(lines, _voDelay);
}

// The next place opens

void PathwayState_UnlockActivity::Describe(Fields& field) {
    FIELDS(field, _sfxActivityCompleted, _sfxActivityUnlocked, _voPositive, _voLevelComplete, _voGameComplete,
           _pauseBeforeShowingComplete, _pauseWhileRewardingStar, _pauseBeforeMovingToNext, _pauseBeforeUnlockingNext,
           _pauseBeforeChangingState, _rewardParticles, _feast, _sfxFeast, _stickerButton);
}

void PathwayState_UnlockActivity::OnEnabled() {
    if (Pathway().HasEarnedNext()) {
        Start(UnlockNextActivity());
        return;
    }
    // The activity was played at an older place. Its flag is dropped, or it would count as earned
    // once the child stands at its newest place.
    if (HubGlobals::ProceedToNextActivity()) HubGlobals::ResetActivityCompleted();
    Pathway().ChangeState(State::User_Control);
}

Task<> PathwayState_UnlockActivity::UnlockNextActivity() {
    co_await Seconds(_pauseBeforeShowingComplete);
    // Fetched before TakeNextPlace; afterwards GetCurrentButton may give the next place instead of
    // the played one.
    ActivityButton* played = Pathway().GetCurrentButton();
    played->ShowCompletedWithParticles();
    AudioManager::Sound(_sfxActivityCompleted);
    // Has to be asked before TakeNextPlace, which resets what is known of the finished activity.
    if (HubGlobals::IsActivityComplete()) {
        ShowRewardParticles(played->Object().Position());
        co_await Seconds(_pauseWhileRewardingStar);
    }
    // From here on the child has the next place, even if it leaves at once.
    const PathwayStateManager::Advance advance = Pathway().TakeNextPlace();
    co_await Seconds(_pauseBeforeMovingToNext);

    AnalyticsHelper* analytics = AnalyticsHelper::Instance();
    switch (advance) {
        case PathwayStateManager::Advance::AllComplete:
            if (analytics) analytics->LogPathwayAllCompleted();
            co_await Praise(_voGameComplete);
            Pathway().ChangeLevel(0);
            break;
        case PathwayStateManager::Advance::NextLevel:
            co_await Seconds(1);
            if (analytics) analytics->LogPathwayLevelCompleted();
            co_await Praise(_voLevelComplete);
            // CURRENT_LEVEL is still that of the open scene, as TakeNextPlace has moved only the
            // saved level. ChangeLevel finds nothing left to settle, and gives the child control
            // if the level doesn't open.
            Pathway().ChangeLevel(PathwayStateManager::CURRENT_LEVEL + 1);
            break;
        case PathwayStateManager::Advance::NextActivity: co_await GoToNext(); break;
    }
}

// Goes on however the lines end: the next level has to open.
Task<> PathwayState_UnlockActivity::Praise(const AssetReference& line) const {
    const double begin = Clock::Now();
    if (_feast) _feast->SetActive(true);
    AudioManager::Sound(_sfxFeast);
    co_await AudioManager::Speak(_voPositive);
    co_await AudioManager::Speak(line);
    // If the lines end 3 seconds after the beginning, this waits 4 more; if they end after 8, it
    // still waits 1.5.
    co_await Seconds(float(std::max(1.5, begin + 7 - Clock::Now())));  // long enough for a feast without its lines
}

Task<> PathwayState_UnlockActivity::GoToNext() {
    SceneObject& camera = Pathway().GetCamera().Object();
    // Nothing waits for the camera's half second: the pause below runs at the same time. The
    // current button is already the new place here.
    Tween::Position(&camera, StandFor(Pathway(), *Pathway().GetCurrentButton()), 0.5f).Ease(Ease::OutQuad);
    co_await Seconds(_pauseBeforeUnlockingNext);
    Pathway().GetCurrentButton()->ShowActiveWithParticles();
    AudioManager::Sound(_sfxActivityUnlocked);
    co_await Seconds(_pauseBeforeChangingState);
    Pathway().ChangeState(State::User_Control);
}

// A star flies from the place into the sticker book.
void PathwayState_UnlockActivity::ShowRewardParticles(Vec3 from) {
    if (!_rewardParticles) return;
    SceneObject* star = &SceneObject::Create(*_rewardParticles);
    star->SetPosition(from - Vec3(0, 0.2f));
    star->SetLocalScale(0);
    const Vec3 book = _stickerButton->Position();
    // The star grows from 0.2 to 0.6 seconds and flies from 0.7 to 1.5. When it arrives, the
    // sticker button swells to 1.3 and back, and then the star is destroyed. The caller's pause is
    // set separately and doesn't wait for this.
    Tween::Scale(star, 1, 0.4f).Ease(Ease::OutBack).Delay(0.2f);
    Tween::Position(star, {book.x, book.y, 0}, 0.8f).Ease(Ease::InQuad).Delay(0.7f).Then(this, [this, star] {
        Tween::Scale(_stickerButton.Get(), {1.3f, 1.3f, 1}, 0.2f).Ease(Ease::OutQuad).ThereAndBack().Then(star, [star] {
            Destroy(star);
        });
    });
}

// The child has control

void PathwayState_UserControl::OnEnabled() {
    PathwayButtonManager& buttons = Pathway().LevelZone().ButtonManager();
    Listen(buttons.Event_OpenActivity, &PathwayState_UserControl::OnOpenActivity);
    // From now on an opened preview moves the child's saved place.
    buttons.followsTaps = true;
    Pathway().ShowCurrentButtonPreview();
    LetPan(Pathway(), true);
}

void PathwayState_UserControl::OnDisabled() {
    PathwayButtonManager& buttons = Pathway().LevelZone().ButtonManager();
    // Outside this state a tapped preview must not move the saved place, as UnlockNextActivity
    // still reads it after its pauses and would advance from the wrong one.
    buttons.followsTaps = false;
    LetPan(Pathway(), false);
}

void PathwayState_UserControl::OnOpenActivity(ActivityConfig& config) {
    // The child may have come here past its own level.
    PlayerManager& player = *PlayerManager::Instance();
    player.SetPathwayLevel(PathwayStateManager::CURRENT_LEVEL);
    // OrderId is the button's index, given in InitializeButton. Saved before the activity opens,
    // it lets HasEarnedNext compare the place that was really played with the newest.
    player.PathwaySetIndex(config.OrderId(), PathwayStateManager::CURRENT_LEVEL);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogPathwayActivity();
    switch (config.GameType()) {
        case HubGlobals::ActivityType::Video:
        case HubGlobals::ActivityType::Song: return Pathway().OpenVideo(config);
        case HubGlobals::ActivityType::Story: return Pathway().OpenStory(config);
        case HubGlobals::ActivityType::Game: return Pathway().OpenGame(config);
    }
    // Every case above returns, so this is reached only by a type that has none.
    Log::Error("[PathwayButtonManager] OnButtonClickLaunch: No activity set in switch statement.");
}

// Films and songs

void PathwayState_VideoPlayer::OnEnabled() {
    ActivityConfig& config = *Pathway().CurrentActivityConfig();
    Listen(_videoPlayer->Event_VideoExit, &PathwayState_VideoPlayer::OnVideoExit);
    // Read before the music is turned off below, so that OnDisabled can restore the child's own
    // setting. Without an audio manager it counts as on.
    _hadMusic = !AudioManager::Instance() || AudioManager::Instance()->MusicOn;
    PathwayStateManager::TurnMusicVolumeOn(false);
    if (config.GameType() == HubGlobals::ActivityType::Song) _videoPlayer->OpenSong(config);
    else _videoPlayer->OpenVideo(config);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogVideoStarted(config.Name());
}

// Also when nobody has closed the film: a letter that was tapped just before it may lead the child away.
void PathwayState_VideoPlayer::OnDisabled() { PathwayStateManager::TurnMusicVolumeOn(_hadMusic); }

void PathwayState_VideoPlayer::OnVideoExit() {
    const ActivityConfig& config = *Pathway().CurrentActivityConfig();
    const bool isCompleted = _videoPlayer->HasPlayedToEnd();
    if (isCompleted) HubGlobals::ActivityCompleted();
    // The step forward and the letters are written in one go. Both happen however the film ended;
    // only ActivityCompleted above depends on its having played to the end.
    SaveFile().AtOnce([&config] {
        HubGlobals::ForceProceedToNextActivity();
        for (const std::string& letter : config.FeaturedLetters()) PlayerManager::Instance()->UnlockLetter(letter);
    });
    // Started on the pathway and not on this state, since the state is left below while the second
    // of delay is still running.
    Pathway().Start(Pathway().EnableBackButton(true, 1));
    if (auto analytics = AnalyticsHelper::Instance()) {
        analytics->LogVideoFinished(std::string(config.DataAsset::Name()), isCompleted);
    }
    // Unlock_Activity finds the flag set above and decides whether this place earns the next one.
    Pathway().ChangeState(State::Unlock_Activity);
}

}  // namespace Hub
