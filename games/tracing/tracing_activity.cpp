/*
 * Loads what is needed to trace a letter, starts the first state, and keeps what the states share:
 * the character, the dots and the spoken lines. A load goes from LoadAssetReference through Loaded
 * to Ready, which enters StateIntro. So config() may be used only after Loaded has stored it, and
 * letterling only after Meet.
 */
#include "games/tracing/tracing_activity.h"

#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "hub/characters/asset_manager.h"
#include "hub/launch/load_game_manager.h"

namespace Tracing {

using namespace Engine;
using Duruzivovaz::Character::Character2D;

static const Registered<TracingActivity> registered;

void TracingActivity::Describe(Fields& field) {
    GameRoot::Describe(field);
    FIELDS(field, m_overlayImage, m_tracingContainer);
    field.Method("UE_OnBack", this, &TracingActivity::BackToMenu);
}

void TracingActivity::OnCreated() {
    m_overlayImage->Object().SetActive(true);
    m_tracingContainer->SetActive(false);
}

void TracingActivity::Meet(Character2D& character) {
    letterling = character;
    LetAnswer(character);
}

// Whoever speaks gives way to the letter's sound. The games' states say their lines again.
void TracingActivity::LetAnswer(Character2D& character) {
    character.Event_Click.Add(&character, [](Character2D* tapped) {
        tapped->Speak(true);
        tapped->PlayReactionRight();
    });
}

// Loading

void TracingActivity::LoadTracingConfig() {
    m_letterlingID = Hub::LoadGameManager::Instance()->Character;
    Log::Info("m_letterlingID={0}", m_letterlingID);
    LoadAssetReference(AssetManager::Instance()->GetTraceActionAssetReference(m_letterlingID));
}

void TracingActivity::LoadRandomTracingConfig() {
    // An empty key tells Ready to take the name of the loaded asset instead.
    m_letterlingID.clear();
    LoadAssetReference(AssetManager::Instance()->GetRandomTraceActionAssetReference());
}

void TracingActivity::LoadAssetReference(const AssetReference& reference) {
    if (!reference.IsValid()) {
        Log::Error(this, "[TracingActivity] Unable to find Asset Referecnce for: {0}", m_letterlingID);
        return;
    }
    m_traceActionLoadHandle = Load<TraceObjectConfig>(this, reference);
    m_traceActionLoadHandle.Then(this, &TracingActivity::Loaded);
}

void TracingActivity::Loaded(LoadHandle load) {
    if (load.Status() != LoadStatus::Succeeded) return;
    m_tracingConfig = load.Get<TraceObjectConfig>();
    Ready();
}

void TracingActivity::Ready() {
    if (m_letterlingID.empty()) m_letterlingID = m_tracingConfig->Name();
    // The intro begins under the overlay and sets its camera while the fade is still running. The
    // overlay is switched off when it has faded.
    GoTo("StateIntro");
    Tween::Alpha(m_overlayImage.Get(), 0, 0.2f).Then(this, &TracingActivity::HideOverlayImage);
}

// The play

void TracingActivity::HideShownDots() const {
    for (const Ref<TraceDot>& dot : dots) {
        // The other states are left out, as OnHide starts from full size: a dot not yet revealed,
        // or already popped, would flash up.
        if (dot->State() == TraceDot::eState::Active || dot->State() == TraceDot::eState::Revealed) dot->OnHide();
    }
}

// The line comes by value, because the coroutine goes on after the caller's reference may be gone.
// An invalid line ends at once, so optional lines need no check by the caller.
Task<> TracingActivity::Say(AssetReference line) {
    if (!line.IsValid()) co_return;
    letterling->Speak(false);
    letterling->PlayVO(line);
    co_await Until([this] { return !letterling->lipSyncController()->IsSpeaking(); });
}

// No coroutine itself: it hands on the task of Say, which has its own copy of the line.
Task<> TracingActivity::SayName() {
    const bool hasName = config().LetterlingNameAudio().IsValid();
    return Say(hasName ? config().LetterlingNameAudio() : config().DuruzivovaZoundAudio());
}

}  // namespace Tracing
