/*
 * Runs a trailer window from its entry to its removal. The panel grows in and then starts the
 * film, while the store button stays locked until its delay is over. A click on that button opens
 * a parent gate, and only a right answer raises Event_OpenURL; opening the store is left to the
 * listener. Closing tells listeners first, then shrinks the window and destroys its object.
 */
#include "hub/spare/video/video_trailer.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/tween/tween.h"
#include "hub/popups/open_popup.h"
#include "hub/popups/parent_gate.h"

namespace Hub {

using namespace Engine;

static const Registered<VideoTrailer> registered;

void VideoTrailer::Describe(Fields& field) {
    FIELDS(field, modalBlock, panel, transitionDuration, hiddenBuyButton, hiddenBuyButtonDelay, uiVideoPlayer,
           parentGatePrefab);
    field.Method("OnClick_Close", this, &VideoTrailer::OnClick_Close);
    field.Method("OnClick_OpenStoreLink", this, &VideoTrailer::OnClick_OpenStoreLink);
}

void VideoTrailer::OnCreated() {
    // Keeps the alpha that the block was set up with as the goal for TweenIn, and starts it from
    // clear.
    bgAlpha = std::exchange(modalBlock->color.a, 0);
    panel->SetLocalScale(0);
}

void VideoTrailer::OnFirstFrame() {
    TweenIn();
    hiddenBuyButton->isInteractable = false;
    CallLater(hiddenBuyButtonDelay, &VideoTrailer::EnableButtons);
}

void VideoTrailer::EnableButtons() {
    Log::Info("Enable buttons");
    hiddenBuyButton->isInteractable = true;
}

void VideoTrailer::TweenIn() {
    Tween::Alpha(modalBlock.Get(), bgAlpha, transitionDuration).Ease(Ease::OutSine);
    Tween::Scale(panel.Get(), 1, transitionDuration)
        .Ease(Ease::OutBack)
        .Then(uiVideoPlayer.Get(), &UIVideoPlayer::Play);
}

void VideoTrailer::OnClick_Close() {
    Event_Closed.Raise();
    TweenOut();
}

void VideoTrailer::TweenOut() {
    // If the window is closed while it still opens, the tweens of TweenIn would pull against those
    // below.
    Tween::StopAll(panel.Get());
    Tween::StopAll(modalBlock.Get());
    Tween::Alpha(modalBlock.Get(), 0, transitionDuration / 2).Ease(Ease::InSine);
    Tween::Scale(panel.Get(), 0, transitionDuration / 2).Ease(Ease::InSine).Then(this, [this] { Destroy(&Object()); });
}

// The way to the store

void VideoTrailer::OnClick_OpenStoreLink() {
    // A second click replaces the gate, so that two are never listened to at once.
    RemoveParentGate();
    parentGate = OpenPopup<ParentGate>("parent gate", parentGatePrefab.Get());
    if (!parentGate) return;
    _gateAnswer.To(parentGate->Event_Success, this, &VideoTrailer::OnGateSuccess);
    _gateAnswer.To(parentGate->Event_Close, this, &VideoTrailer::RemoveParentGate);
    parentGate->Show();
}

void VideoTrailer::OnGateSuccess(bool isGrownUp) {
    // A wrong answer leaves the gate and its listeners in place.
    if (!isGrownUp) return;
    Log::Info("TRAILER - OPEN URL");
    Event_OpenURL.Raise();
    RemoveParentGate();
}

// It is still seen for a moment, so that the last digit can be.
void VideoTrailer::RemoveParentGate() {
    if (!parentGate) return;
    // Ended at once, so that the gate can't answer again while it is still seen.
    _gateAnswer.End();
    SceneObject* gate = &parentGate->Object();
    parentGate = nullptr;
    // The empty tween is only a timer of 0.4 seconds. It belongs to the gate and not to this
    // window, because OnDestroyed comes here too and the gate must still be removed then.
    Tween::Value(gate, 0, 1, 0.4f, [](float) {}).Then(gate, [gate] { Destroy(gate); });
}

}  // namespace Hub
