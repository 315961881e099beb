/*
 * Lives one frame from input to picture: arrivals come first, then physics in fixed steps,
 * updates, tweens and layout, with drawing and sound near the end. Each stage finds what the
 * earlier ones left, so the order matters. An unseen frame passes through the same stages.
 */
#include "engine/app/app.h"
#include "engine/app/window.h"
#include "engine/data/loads.h"
#include "engine/data/memory.h"
#include "engine/data/workers.h"
#include "engine/draw/renderer.h"
#include "engine/draw/view_plane.h"
#include "engine/figure/animators.h"
#include "engine/input/hasty_taps.h"
#include "engine/input/touches.h"
#include "engine/physics/bodies.h"
#include "engine/physics/contacts.h"
#include "engine/scene/calls.h"
#include "engine/scene/life.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound_mixer.h"
#include "engine/time/clock.h"
#include "engine/time/waits.h"
#include "engine/tween/tweens.h"
#include "engine/ui/layout.h"

namespace Engine {

// The order of everything that happens in a frame. The engine's README explains what the app may rely on.
void App::Frame(bool isSeen, int due) {
    Clock::BeginFrame(due);

    // A quit or pause taken here doesn't cut this frame short: Picture and Run look at it
    // afterwards.
    TakeSystemEvents();
    Touches::Dispatch(due);
    Workers::DeliverArrivals();
    Loads::Deliver();
    if (Scenes::Change()) {
        Touches::ForgetWaitingTaps();
        HastyTaps::Outdate();
    }

    Life::RunFirstFrames();
    Bodies::ReturnToLastStep();
    // None, one or several steps: a count of 2 runs the body for 2 and 1.
    for (int step = Clock::TakeFixedSteps(); step > 0; --step) {
        Life::RunFixedStep();
        Bodies::Step();
        Contacts::Update();
        Waits::Resume(FrameStage::FixedStep);
    }
    Bodies::ShowBetweenSteps();
    Life::RunUpdates();
    Waits::Resume(FrameStage::Routines);
    Calls::Run();

    Animators::Update();
    Tweens::Update();
    Tweens::BeginNew();
    Layout::FollowCameras();
    Life::RunLateUpdates();
    Life::TellSeen(&IsInView);

    Life::DestroyWaiting();
    Layout::Update();
    Waits::Resume(FrameStage::EndOfFrame);
    // What has just resumed may have begun tweens or changed the layout, so both get another turn
    // before drawing.
    Tweens::BeginNew();
    Layout::Update();

    Renderer::Draw(isSeen);
    SoundMixer::Update();
    Life::FreeMemory();
    Memory::Update();
}

}  // namespace Engine
