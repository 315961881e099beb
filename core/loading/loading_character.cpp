#include "core/loading/loading_character.h"

#include "core/audio/audio_manager.h"
#include "engine/time/wait.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<LoadingCharacter> registered;

void LoadingCharacter::Describe(Fields& field) {
    FIELDS(field, _balloon, _balloonTargetY, _duration, _resetDelay, _sfx);
    field.Method("OnClick", this, &LoadingCharacter::OnClick);
}

void LoadingCharacter::OnCreated() {
    if (!_balloon) _balloon = Object();
    _startY = _balloon->LocalPosition().y;
    _startScale = _balloon->LocalScale();
}

// The overlay may go in the middle of a flight: the next one begins with a balloon that can be tapped.
void LoadingCharacter::OnDisabled() {
    _motion.Stop();
    _isMoving = false;
}

void LoadingCharacter::OnClick() {
    if (_isMoving) return;
    _isMoving = true;
    _motion.Complete();  // a new balloon that is still growing
    AudioManager::Sound(_sfx);
    _motion = Tween::LocalY(_balloon.Get(), _balloonTargetY, _duration)
                  .Ease(Ease::InCubic)
                  .Then(this, &LoadingCharacter::BalloonIsGone);
}

void LoadingCharacter::ResetBalloon() {
    Vec3 place = _balloon->LocalPosition();
    place.y = _startY;
    _balloon->SetLocalPosition(place);
    _balloon->SetLocalScale(_startScale);
}

Task<> LoadingCharacter::ResetBalloonAnimated() {
    co_await Seconds(_resetDelay);
    _isMoving = false;
    ResetBalloon();
    _balloon->SetLocalScale(0);
    _motion = Tween::Scale(_balloon.Get(), _startScale, 0.5f).Ease(Ease::OutBack);
}
