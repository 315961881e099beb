/*
 * Puts a yes-or-no question to the user and passes the answer to the listeners of
 * Event_UserInteraction. Both answer buttons end in Answer, which also closes the window, while
 * the privacy page opens only once the gate reports a pass.
 */
#include "hub/parents/crashlytics_manager.h"

#include <stdexcept>

#include "engine/device/device.h"
#include "engine/time/wait.h"
#include "hub/popups/open_popup.h"

using namespace Engine;

static const Registered<CrashlyticsManager> registered;

void CrashlyticsManager::Describe(Fields& field) {
    FIELDS(field, _window, _parentGate, _privacyUrl, _privacyLink, _autoOn, _testMode);
    field.Method("Show", this, &CrashlyticsManager::Show);
    field.Method("UE_Agree", this, &CrashlyticsManager::UE_Agree);
    field.Method("UE_Decline", this, &CrashlyticsManager::UE_Decline);
    field.Method("UE_Privacy", this, &CrashlyticsManager::UE_Privacy);
}

void CrashlyticsManager::OnEnabled() {
    // Listeners have to be added before this is enabled, or the object switches itself off.
    Object().SetActive(!Event_UserInteraction.IsEmpty());
    _privacyLink->SetActive(!_privacyUrl.empty());
}

void CrashlyticsManager::OnFirstFrame() {
    if (!_autoOn && _testMode) Start(RaiseTestError());
}

Task<> CrashlyticsManager::RaiseTestError() {
    // The error is thrown a frame later, from within the task and not from OnFirstFrame.
    co_await NextFrame();
    throw std::runtime_error("TEST ERROR. Just testing.");
}

void CrashlyticsManager::Answer(bool agrees) {
    Event_UserInteraction.Raise(agrees);
    _window->TurnOff();
}

void CrashlyticsManager::UE_Privacy() {
    // One gate at a time: OnGateComplete clears the reference, so after a failed try the link
    // works again.
    if (_openGate) return;
    _openGate = Hub::OpenPopup<ParentGate2>("parentgate", _parentGate.Get());
    if (_openGate) _openGate->Event_Complete.Add(this, &CrashlyticsManager::OnGateComplete);
}

void CrashlyticsManager::OnGateComplete(bool hasPassed) {
    _openGate = nullptr;
    if (hasPassed) Device::OpenAddress(_privacyUrl);
}
