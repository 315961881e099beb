/*
 * Offers the presses of four test buttons to the engine by name. The play button keeps the channel
 * of its sound, which decides whether the next press starts or stops it; the others act on a whole
 * group or on the scene.
 */
#include "core/spare/audio_manager_test_buttons.h"

namespace Tidewell::Audio {

using namespace Engine;

static const Registered<AudioManagerTestPlayButton, AudioManagerTestStopButton, AudioManagerTestFadeOutButton,
                        AudioManagerTestReloadSceneButton>
    registered;

void AudioManagerTestPlayButton::Describe(Fields& field) {
    FIELDS(field, reference, group, delay, image);
    field.Method("Press", this, &AudioManagerTestPlayButton::Press);
}

void AudioManagerTestPlayButton::Press() {
    // Neither the channel nor the colour is reset here: that is left to OnComplete.
    if (_channel) return _channel->Stop();
    AudioManager& audio = *AudioManager::Instance();
    if (group == AudioGroup::MUSIC) _channel = audio.PlayMusic(reference, delay);
    else if (group == AudioGroup::VO) _channel = audio.PlayVO(reference, delay);
    else _channel = audio.PlaySFX(reference, delay);
    // Without a channel there is no end to wait for, so the image stays as it is and the next
    // press tries again.
    if (!_channel) return;
    Listen(_channel->EventComplete, &AudioManagerTestPlayButton::OnComplete);
    image->color = {0, 1, 0, 1};
}

void AudioManagerTestPlayButton::OnComplete() {
    _channel = nullptr;
    image->color = Color::White;
}

void AudioManagerTestStopButton::Describe(Fields& field) {
    FIELDS(field, group);
    field.Method("Press", this, &AudioManagerTestStopButton::Press);
}

void AudioManagerTestFadeOutButton::Describe(Fields& field) {
    FIELDS(field, group);
    field.Method("Press", this, &AudioManagerTestFadeOutButton::Press);
}

void AudioManagerTestReloadSceneButton::Describe(Fields& field) {
    field.Method("Press", this, &AudioManagerTestReloadSceneButton::Press);
}

void AudioManagerTestReloadSceneButton::Press() {
    // The flag is cleared before the scene loads, so a second press in the meantime does nothing.
    if (std::exchange(_canReload, false)) Scenes::Load(Scenes::Active()->Name());
}

}  // namespace Tidewell::Audio
