/*
 * Plays one activity room over and over, without the rest of the house. Play() leads: it loads the
 * pictures, sets up the frame, then in each round makes a fresh room, starts the task, reveals the
 * scene, moves the camera and waits for the flag that Finish() sets. ShowFrame() has to come
 * before LiftAboveFrame() and Reveal(), which use _blur without a check. The camera methods share
 * _isFramedByFocus, so that a change of the screen's size brings back the view that was chosen
 * last.
 */
#include "advent/house/room_alone.h"

#include "advent/house/day/task_activity.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/camera/camera_intro.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/frame/region_layout.h"
#include "advent/presentation/frame/room_frame.h"
#include "advent/presentation/frame/room_on_screen.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/letterbox/region_letterbox.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/presentation/white_fade.h"
#include "advent/rooms/activity_camera_focus.h"
#include "advent/rooms/items/house_item.h"
#include "engine/data/content.h"
#include "engine/data/loading.h"
#include "engine/data/log.h"
#include "engine/draw/sorting_group.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"
#include "hub/hub_globals.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventRoomAlone> registered;

void AdventRoomAlone::Describe(Fields& field) {
    field("slug", _slug);
    field("task", _task);
    field("promptPlayer", _promptPlayer);
    field("place", _place);
    field("effects", _effects);
    field("region", _region);
    field("blurSettings", _blurSettings);
    field("shadow", _shadow);
    field("whiteFade", _whiteFade);
    field("revealSeconds", _revealSeconds);
    field("pauseSeconds", _pauseSeconds);
    field.Method("Leave", this, &AdventRoomAlone::Leave);
}

// Both listeners are there before Play() starts. The screen can change while the pictures still
// load, which is why ScreenChanged() copes with having no room.
void AdventRoomAlone::OnFirstFrame() {
    AdventStage::Of(*this).cameraControl->ScreenSizeChanged.Add(this, &AdventRoomAlone::ScreenChanged);
    _task->Event_Finished.Add(this, &AdventRoomAlone::Finish);
    Start(Play());
}

void AdventRoomAlone::Leave() { Hub::HubGlobals::BackToMenu(false); }

Task<> AdventRoomAlone::Play() {
    const auto* activity = Content::Find<AdventActivity>("advent/activities/so-advent-activity-" + _slug);
    // All of its pictures are here before it is shown, also those that appear later.
    const LoadHandle pictures = Load<Template>(this, AssetReference("Activity-" + _slug));
    co_await pictures.WhenDone();
    ShowFrame();
    // Goes on until a room can't be made. Each round gets a new room, so nothing that was moved or
    // solved in the last one is left over.
    while (MakeRoom()) {
        // Cleared before Begin() and not just before the wait: if the task finishes during the
        // reveal or the camera's move, Until() still sees it.
        _isFinished = false;
        // The sorting group sits on the room's own object, which is new in each round, so it has
        // to be added again.
        LiftAboveFrame();
        _task->Begin(*_room, activity);
        co_await Reveal();
        co_await ShowRoom();
        // Without an activity record the room is played all the same, and the player keeps the
        // prompt it had, if it had one.
        if (activity) _promptPlayer->SetPrompt(activity->VoPrompt());
        if (_promptPlayer->HasPrompt()) _promptPlayer->PlayPrompt();
        co_await Until([this] { return _isFinished; });
        // The finished room stays in view for this pause. Only then does the task end, and the
        // room itself goes at the start of the next MakeRoom().
        co_await Seconds(_pauseSeconds);
        _task->End();
    }
    // Reached only when MakeRoom() has failed. If that was in the first round, Reveal() never ran
    // and the white would still be up.
    _whiteFade->SetClear();
}

bool AdventRoomAlone::MakeRoom() {
    // The old room goes at once, so that two rooms never stand in the same place.
    if (_room) DestroyNow(&_room->Object());
    const std::string key = "Activity-" + _slug;
    const auto* source = Content::Find<Template>(key);
    if (!source) {
        Log::Warning(this, "[Advent] There is no room {0} yet: nothing can be played", key);
        return false;
    }
    SceneObject& made = SceneObject::Create(*source, _place.Get());
    _room = made.Get<AdventActivityRoom>();
    // The object is of no use without its room component. It is removed again, and as _room is
    // null by now, Room() gives null as well.
    if (!_room) {
        Log::Warning(this, "[Advent] {0} has no AdventActivityRoom on its root: nothing can be played", key);
        Destroy(&made);
        return false;
    }
    const float scale = AdventStage::Of(*this).cameraControl->WorldScale();
    const Vec2 middle = AdventRoomOnScreen::BlockInRoom(key, AdventRegionHeight::DEFAULT_HEIGHT).Center();
    made.SetLocalScale(AdventWorldScale::SpawnScale(made.LocalScale(), _place->Scale(), scale));
    // Puts the middle of the room's block on the scene's origin, where View() expects it. With a
    // middle of (2, 1) and a scale of 1.5 the room goes to (-3, -1.5). The depth is that of
    // _place.
    made.SetPosition(Vec3(-middle * scale, _place->Position().z));
    AdventWorldScale::ScaleParticles(&made, scale);
    // Through this function the room can ask for the camera to go back to the whole block. It
    // holds a bare pointer to this component, so it must not be called once the component is gone.
    _room->Setup(
        {.EffectsRoot = _effects, .FrameRoom = [this](float seconds, Ease ease) { return FrameRoom(seconds, ease); }});
    return true;
}

// The frame around the room

void AdventRoomAlone::ShowFrame() {
    _region->SetDayNumber(AdventRoomOnScreen::DayOf("Activity-" + _slug));
    const auto style = [this](const AdventHouseRegion& region) {
        return AdventLetterboxBlurPlan::ResolveStyle(AdventLetterboxStyleOverride::UseShared, _blurSettings->Style(),
                                                     region.DayNumber(),
                                                     AdventRegionLetterbox::Usable(region.Letterbox()),
                                                     AdventRegionLetterbox::Usable(region.LetterboxBlurred()));
    };
    const auto hiddenRoots = [this] {
        const bool isLifted = _room->Get<SortingGroup>();
        AdventLetterboxBlur::HiddenRoots roots{_effects, AdventStage::Of(*this).helpHand->Object()};
        if (AdventLetterboxBlurPlan::HidesPlayedRoom(_blurSettings->IncludePlayedRoom(), isLifted)) {
            roots.emplace_back(_room->Object());
        }
        return roots;
    };
    const Camera& camera = AdventStage::Of(*this).cameraControl->GameCamera();
    // Made whether or not the blurred frame is chosen, since LiftAboveFrame(), Reveal() and
    // OnUpdate() ask it about its state in each case.
    _blur = std::make_unique<AdventLetterboxBlur>(_blurSettings.Get(), &camera, Object(), hiddenRoots);
    const auto* frame = AdventLetterboxBlur::ShowFrames({&_region, 1}, _region.Get(), style, _shadow.Get());
    // The blur is started only if the frame that was picked is the region's blurred one.
    if (frame && frame == _region->LetterboxBlurred()) _blur->Show(*_region, false, Clock::Unscaled());
}

// The room stays sharp, and is drawn above the blurred house.
void AdventRoomAlone::LiftAboveFrame() {
    const AdventRegionLetterbox* frame = _blur->Frame();
    // LiftsActivity() must refuse when there is no frame, because the frame's pieces are read
    // right after it.
    if (!AdventLetterboxBlurPlan::LiftsActivity(_blurSettings->ActivityAboveBlur(), frame, true)) return;
    std::vector<int> orders;
    for (const auto& piece : frame->Pieces()) orders.push_back(piece->order);
    auto& group = _room->Object().Add<SortingGroup>();
    // Orders only compare within one sorting layer, so the room joins that of the letterbox and
    // takes an order worked out from those of the frame's pieces.
    group.layer = AdventRegionLetterbox::SORTING_LAYER;
    group.order = AdventLetterboxBlurPlan::ActivityAboveOrder(orders);
}

// All is white until the house around the room can be seen.
Task<> AdventRoomAlone::Reveal() {
    // Whether the white takes touches is read as the sign that it still covers the scene.
    if (!_whiteFade->CanvasGroup()->takesTouches) co_return;  // it can be seen already
    _blur->Arm();
    const double start = Clock::Unscaled();
    // Waits for the blur, but is also given the time passed and the longest wait allowed. The
    // clock is unscaled, so a slowed game doesn't draw this out.
    co_await Until([this, start] {
        return !AdventLetterboxBlurPlan::HoldsReveal(_blur->Frame(), _blur->IsRevealReady(), Clock::Unscaled() - start,
                                                     _blurSettings->RevealWaitSeconds());
    });
    // Not waited for: ShowRoom() begins while the white is still fading.
    _whiteFade->FadeOut(_revealSeconds);
}

void AdventRoomAlone::OnUpdate() {
    // Updates can come before ShowFrame() has made the blur, as the pictures are loaded first.
    if (_blur) _blur->Tick(Clock::Unscaled(), AdventStage::Of(*this).dragHandler->IsDragging(), false);
}

// The camera

Box AdventRoomAlone::View(const AdventActivityCameraFocus* focus) const {
    const AdventCameraControl& camera = *AdventStage::Of(*this).cameraControl;
    // Without a focus the view is the whole block, scaled like the room and centred on the origin,
    // where MakeRoom() has put it.
    const Vec2 size = AdventRegionHeight::Size(AdventRegionHeight::DEFAULT_HEIGHT) * camera.WorldScale();
    const Box block = focus ? focus->WorldRect() : Box::Around({}, size);
    return AdventRoomFrame::View(block, camera.GameCamera().Aspect());
}

// Some rooms are shown whole before the camera comes closer; nothing can be touched until it is there.
Task<> AdventRoomAlone::ShowRoom() {
    CameraRig& rig = AdventStage::Of(*this).cameraControl->Rig();
    const auto focus = _room->Object().GetInChildren<AdventActivityCameraFocus>();
    _isFramedByFocus = focus;
    if (focus && focus->IntroFromRoom()) {
        const Box from = View(nullptr), to = View(focus);
        const float hold = focus->IntroHoldSeconds(), zoom = focus->IntroZoomSeconds();
        const Ease ease = focus->IntroEase();
        _room->HoldInput();
        // The limits must hold both the first and the last view, or the camera could be stopped on
        // its way between them.
        AdventCameraFit::SetBoundaries(rig, AdventCameraIntro::Envelope(from, to));
        const double start = Clock::Unscaled();
        // The time is measured from the start and not added up frame by frame, so after a slow
        // frame the zoom jumps ahead and doesn't last longer.
        for (float now = 0; !AdventCameraIntro::HasLanded(now, hold, zoom); now = float(Clock::Unscaled() - start)) {
            rig.Show(AdventCameraIntro::ViewAt(from, to, AdventCameraIntro::ZoomFraction(now, hold, zoom, ease)));
            co_await NextFrame();
        }
        _room->ReleaseInput();
    }
    // The loop above ends without showing its last view, so this sets the camera exactly on its
    // goal. Rooms without an intro come straight here.
    AdventCameraFit::ApplyView(rig, View(focus));
    // Comes after the view is set, because the sizes depend on how much the camera shows.
    SizePressAreas();
}

Tween AdventRoomAlone::FrameRoom(float seconds, Ease ease) {
    CameraRig& rig = AdventStage::Of(*this).cameraControl->Rig();
    const Box from = rig.View(), to = View(nullptr);
    // When there is nowhere to go the caller gets an empty tween.
    if (!AdventCameraOutro::Moves(from, to)) return {};
    // From here on ScreenChanged() frames the whole block and no longer the focus.
    _isFramedByFocus = false;
    const auto show = [&rig, from, to, ease](float progress) {
        AdventCameraFit::SetBoundaries(rig, AdventCameraIntro::Envelope(from, to));
        rig.Show(AdventCameraOutro::ViewAt(from, to, progress, ease));
        if (AdventCameraOutro::HasLanded(progress)) AdventCameraFit::ApplyView(rig, to);
    };
    // The tween itself runs evenly because ViewAt() applies the ease; easing here too would do it
    // twice. The lower limit keeps a length of zero or less from reaching the tween.
    return Tween::Value(&rig, 0, 1, std::max(seconds, 0.01f), show).Ease(Ease::Linear);
}

void AdventRoomAlone::ScreenChanged() {
    if (!_room) return;
    _task->RestartHints();
    const auto focus = _isFramedByFocus ? _room->Object().GetInChildren<AdventActivityCameraFocus>() : nullptr;
    AdventCameraFit::ApplyView(AdventStage::Of(*this).cameraControl->Rig(), View(focus));
    SizePressAreas();
}

// On a small screen what can be touched reaches further than its picture, but never into its neighbours.
void AdventRoomAlone::SizePressAreas() {
    // Turns the smallest comfortable size from centimetres into world units, by way of the
    // screen's density and the camera's present height. A closer camera therefore needs smaller
    // areas in the world.
    const AdventStage& stage = AdventStage::Of(*this);
    const AdventCameraControl& camera = *stage.cameraControl;
    const float pixels = AdventTapTargets::PixelsPerUnit(camera.GameCamera().PixelSize().y, camera.CurrentHalfHeight());
    const float smallest = AdventTapTargets::CentimetresToWorld(stage.Settings().MinTapTargetCm,
                                                                AdventInteractionSettings::ScreenDpi(), pixels);
    const std::vector<AdventHouseItem*> bodies = _room->TapSizedBodies();
    std::vector<Box> drawn;
    for (const AdventHouseItem* body : bodies) drawn.push_back(body->DrawnWorldRect());
    // All boxes are handed over together, as the room for one depends on the others. The sizes are
    // matched to the bodies by index, so both lists must keep the same order.
    const std::vector<Vec2> sizes = AdventTapTargets::SizesAround(drawn, {}, _room->TapAreaWalls(), smallest);
    for (std::size_t i = 0; i < bodies.size(); ++i) bodies[i]->SetTapSize(sizes[i]);
}

}  // namespace TC::World::Game::AdventCalendar
