#include "hub/scenery/answers_touch.h"

#include "core/audio/audio_manager.h"
#include "engine/draw/particles.h"
#include "engine/figure/animator.h"

namespace Hub {

using namespace Engine;

static const Registered<AnswersTouch> registered;

void AnswersTouch::OnPointerDown(PointerEvent&) {
    Tidewell::Audio::AudioManager::Sound(_sound);
    if (auto animator = Get<Animator>()) animator->Play("touched");
    if (auto sparks = Object().GetInChildren<Particles>()) sparks->Play();
}

}  // namespace Hub
