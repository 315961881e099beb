/*
 * Gives the title scene its spoken greeting and its pulsing glow. The greeting depends on a flag
 * that outlives the scene, so a return to the title stays quiet.
 */
#include "hub/boot/title.h"

#include "core/audio/audio_manager.h"
#include "engine/base/at_start.h"
#include "engine/draw/drawable.h"

namespace Hub {

using namespace Engine;

static const Registered<MenuVoIntro, TitleGlowEffect> registered;

static bool FIRST_PLAY = true;
static const AtStart reset([] { FIRST_PLAY = true; });

void MenuVoIntro::Describe(Fields& field) { FIELDS(field, _voIntro01, _voIntro02); }

void MenuVoIntro::OnFirstFrame() {
    auto audio = Tidewell::Audio::AudioManager::Instance();
    // The exchange stands first, so the flag is used up even without an audio manager and no later
    // visit makes up for it.
    if (!std::exchange(FIRST_PLAY, false) || !audio) return;
    std::vector<AssetReference> greeting{_voIntro01, _voIntro02};
    audio->PlayVOChain(greeting, 0.5f);
}

void MenuVoIntro::OnDestroyed() {
    auto audio = Tidewell::Audio::AudioManager::Instance();
    for (const AssetReference& line : {_voIntro01, _voIntro02}) {
        if (audio && line.IsValid()) audio->Stop(line.Key());
    }
}

void TitleGlowEffect::Describe(Fields& field) { FIELDS(field, _speed, _target); }

void TitleGlowEffect::OnEnabled() {
    auto image = Get<Drawable>();
    // Enabling again keeps a living tween, since two would pull at the same alpha.
    if (!image || _glow.IsAlive()) return;
    _glow = Tween::Alpha(image, _target, _speed).Ease(Ease::InOutCubic).ThereAndBack(Tween::Endless);
}

}  // namespace Hub
