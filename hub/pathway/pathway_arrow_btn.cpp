/*
 * Plays the signpost's sound and raises Event_Click when UE_OnClick is called, which Describe
 * offers by name; the listener decides where it leads.
 */
#include "hub/pathway/pathway_arrow_btn.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"

using namespace Engine;

static const Registered<PathwayArrowBtn> registered;

void PathwayArrowBtn::Describe(Fields& field) {
    FIELDS(field, _sfx);
    field.Method("UE_OnClick", this, &PathwayArrowBtn::UE_OnClick);
}

void PathwayArrowBtn::UE_OnClick() {
    Log::Info("CLICK");
    Tidewell::Audio::AudioManager::Sound(_sfx);
    Event_Click.Raise();
}
