#pragma once
#include <vector>

#include "engine/scene/singleton.h"
#include "engine/sound/sound_source.h"

namespace Meadow {

// Plays the short sounds of the meadow, several at once.
class Speaker : public Engine::SceneSingleton<Speaker> {
public:
    static void Play(Engine::SoundClip* clip, float delay = 0);

private:
    Engine::Task<> PlayLater(Engine::Ref<Engine::SoundClip> clip, float delay);
    Engine::SoundSource& FreeSource();

    std::vector<Engine::Ref<Engine::SoundSource>> _sources;
};

}  // namespace Meadow
