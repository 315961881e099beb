/*
 * Plays a clip from anywhere in the scene: the first call creates the one Speaker, and each clip
 * gets a task that waits out its delay.
 */
#include "tests/meadow/speaker.h"

#include "engine/sound/sound_clip.h"
#include "engine/time/wait.h"

namespace Meadow {

using namespace Engine;

static const Registered<Speaker> registered;

void Speaker::Play(SoundClip* clip, float delay) {
    if (!IsRegistered()) SceneObject::Create("Speaker").Add<Speaker>();
    if (clip) Instance()->Start(Instance()->PlayLater(clip, delay));
}

Task<> Speaker::PlayLater(Ref<SoundClip> clip, float delay) {
    if (delay > 0) co_await Seconds(delay);
    // Chosen after the delay, since a source that was free before it may be busy by now.
    SoundSource& source = FreeSource();
    source.clip = clip;
    source.Play();
}

SoundSource& Speaker::FreeSource() {
    for (const Ref<SoundSource>& source : _sources) {
        if (!source->IsPlaying()) return *source;
    }
    // The list grows only when all sources are playing, and they are used again later.
    return *_sources.emplace_back(Object().Add<SoundSource>());
}

}  // namespace Meadow
