#include "hub/boot/title.h"

#include "core/audio/audio_manager.h"
#include "engine/app/at_start.h"
#include "engine/time/tween.h"

namespace Hub {

using namespace Engine;

static const Registered<MenuVoIntro, TitleGlowEffect> registered;

bool MenuVoIntro::FIRST_PLAY = true;
static const AtStart reset([] { MenuVoIntro::FIRST_PLAY = true; });

void MenuVoIntro::Describe(Fields& field) {
    field("_voIntro01", _voIntro01);
    field("_voIntro02", _voIntro02);
}

void MenuVoIntro::OnFirstFrame() {
    auto* audio = Tidewell::Audio::AudioManager::Instance();
    if (!std::exchange(FIRST_PLAY, false) || !audio) return;
    std::vector<AssetReference> greeting{_voIntro01, _voIntro02};
    channel = audio->PlayVOChain(greeting, 0.5f);
    if (channel) _request = channel->Request();
}

void MenuVoIntro::OnDestroyed() {
    if (channel && channel->Request() == _request) channel->Stop();
}

void TitleGlowEffect::Describe(Fields& field) {
    field("_speed", _speed);
    field("_target", _target);
}

void TitleGlowEffect::OnEnabled() {
    auto* image = Get<Drawable>();
    if (!image) return;
    Tween::Alpha(image, _target, _speed).Ease(Ease::InOutCubic).ThereAndBack(Tween::Endless);
}

}  // namespace Hub
