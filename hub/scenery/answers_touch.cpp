/*
 * Answers a touch with sound, animation and sparks, and lets things that lie on the touched one
 * answer too. OnPointerDown answers and then raises Event_Touched, to which those set to go along
 * have listened since they were enabled.
 */
#include "hub/scenery/answers_touch.h"

#include "core/audio/audio_manager.h"
#include "engine/draw/particles.h"
#include "engine/figure/animator.h"
#include "engine/input/pointer_event.h"

namespace Hub {

using namespace Engine;

static const Registered<AnswersTouch> registered;

void AnswersTouch::Describe(Fields& field) {
    field("sound", _sound);
    field("along", _isAlong);
}

void AnswersTouch::OnEnabled() {
    // The search starts at the parent, as from its own object it would find itself.
    auto below = _isAlong ? Object().Parent()->GetInParents<AnswersTouch>() : nullptr;
    if (below) Listen(below->Event_Touched, &AnswersTouch::Answer);
}

void AnswersTouch::OnPointerDown(PointerEvent& event) {
    if (!event.isAlone) return;
    Answer();
    Event_Touched.Raise();
}

void AnswersTouch::Answer() {
    Tidewell::Audio::AudioManager::Sound(_sound);
    if (auto animator = Get<Animator>()) animator->Play("touched");
    if (auto sparks = Object().GetInChildren<Particles>()) sparks->Play();
}

}  // namespace Hub
