#include "hub/scenery/friend.h"

#include "core/audio/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"
#include "hub/characters/mouth_shape.h"

namespace Hub {

using namespace Engine;
using namespace Tidewell::Audio;

static const Registered<Friend> registered;

static constexpr auto mouth = "mouth_1";

void Friend::Describe(Fields& field) {
    field("lines", _lines);
    field("arrivesAfter", _arrivesAfter);
}

void Friend::OnEnabled() {
    _figure = Get<Figure>();
    if (_arrivesAfter > 0) Start(Arrive());
}

Task<> Friend::Arrive() {
    _figure->SetEnabled(false);
    co_await Seconds(_arrivesAfter);
    _figure->SetEnabled(true);
    _figure->Play("pop-in");
    for (const char* clip : {"wave-in", "wave-loop", "wave-loop", "wave-loop", "wave-out"}) _figure->Append(clip);
}

void Friend::OnUpdate() {
    const Camera* camera = Camera::Main();
    if (camera && Input::IsPointerHeld()) {
        _figure->LookAt(camera->ToWorld(Input::PointerPosition()));
        _looksUntil = Clock::Now() + 1.5;
    } else if (Clock::Now() > _looksUntil) {
        _figure->LookAway();
    }
}

void Friend::OnPointerDown(PointerEvent&) {
    _figure->Play("hop");
    if (_lines.empty() || !AudioManager::Instance()) return;
    _saying.End();
    _saying = Start(Say(_lines[_next++ % _lines.size()]));
}

// Its mouth follows its own line alone: the channel may speak for somebody else afterwards, or refuse this line.
Task<> Friend::Say(AssetReference line) {
    const Ref<AudioChannel> channel = AudioManager::Instance()->PlayVO(line);
    const int request = channel ? channel->Request() : 0;
    while (channel && channel->key() == line.Key() && channel->Request() == request && !channel->isAvailable()) {
        if (channel->isPlaying()) {
            _figure->SetPicture(mouth, MouthShapeAt(*channel->audioSource()->clip, channel->time()));
        }
        co_await NextFrame();
    }
    _figure->ResetPicture(mouth);
}

}  // namespace Hub
