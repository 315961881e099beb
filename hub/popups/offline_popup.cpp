/*
 * Shows the notice that there is no connection, checks again on request and clears itself away.
 * Show wires the buttons, and a successful retry or a permitted close turns the window off. That
 * alone leads to Closed, which unhooks the buttons and has the object removed a second later.
 */
#include "hub/popups/offline_popup.h"

#include "core/audio/audio_manager.h"
#include "hub/device.h"
#include "hub/popups/open_popup.h"

namespace Hub {

using namespace Engine;

static const Registered<OfflinePopup> registered;

void OfflinePopup::Describe(Fields& field) {
    FIELDS(field, _modalOffline, _modalSpinningWheel, _btnOfflineRetry, _btnOfflineContinue, _btnClose, _vo);
    field.Method("UE_CloseWindow", this, &OfflinePopup::UE_CloseWindow);
}

void OfflinePopup::Open(const Template* source, bool preventClosing, SceneObject* canvas) {
    if (auto* popup = OpenPopup<OfflinePopup>("offlinepopupPrefab", source, canvas)) popup->Show(preventClosing);
}

void OfflinePopup::Show(bool preventClosing) {
    _preventClosing = preventClosing;
    _modalOffline->TurnOn();
    _modalOffline->onTurnedOff.Add(this, &OfflinePopup::Closed);
    _btnOfflineRetry->onClick.Add(this, &OfflinePopup::Retry);
    // When closing is prevented, the button is both hidden and left without a listener, and
    // UE_CloseWindow refuses as well.
    if (!preventClosing) _btnOfflineContinue->onClick.Add(_modalOffline.Get(), &Popup::TurnOff);
    _btnOfflineContinue->Object().SetActive(!preventClosing);
    if (_btnClose) _btnClose->SetActive(!preventClosing);
    Tidewell::Audio::AudioManager::Say(_vo);
}

void OfflinePopup::UE_CloseWindow() {
    if (!_preventClosing) _modalOffline->TurnOff();
}

void OfflinePopup::Retry() {
    _modalSpinningWheel->SetActive(true);
    // Another tap starts the half second anew, so several quick taps end in one check.
    CancelCalls(&OfflinePopup::Retried);
    CallLater(0.5f, &OfflinePopup::Retried);
}

void OfflinePopup::Retried() {
    _modalSpinningWheel->SetActive(false);
    // Without a connection only the wheel goes; the window stays for the next try.
    if (HubGlobals::CheckInternetConnection()) _modalOffline->TurnOff();
}

void OfflinePopup::Closed() {
    _modalOffline->onTurnedOff.RemoveAll();
    _btnOfflineRetry->onClick.RemoveAll();
    _btnOfflineContinue->onClick.RemoveAll();
    // The delayed call has to come even if the object is disabled by then, or it would never be
    // destroyed.
    CallLaterEvenDisabled(1, &OfflinePopup::Remove);
}

void OfflinePopup::Remove() {
    // Listeners are told while the object still exists.
    Event_Destroyed.Raise();
    Destroy(&Object());
}

}  // namespace Hub
