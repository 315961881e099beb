/*
 * Puts a random clip behind the last one on track 0 whenever that is over, and runs the blink
 * beside it as a task.
 */
#include "engine/figure/idler.h"

#include <algorithm>

#include "engine/figure/figure.h"
#include "engine/math/random.h"
#include "engine/time/wait.h"

namespace Engine {
namespace {

const Registered<Idler> registered;

}  // namespace

void Idler::Describe(Fields& field) {
    field("clips", _clips);
    field("blink", _blink);
    field("pause", _pause);
}

void Idler::OnEnabled() {
    _figure = Get<Figure>();
    if (!_figure) return;
    if (!_blink.empty()) Start(Blink());
    const bool isIdle = std::find(_clips.begin(), _clips.end(), _figure->Playing()) != _clips.end();
    if (_clips.empty() || !(isIdle || _figure->IsOver())) return;
    _figure->Play(_clips.front());
    // Skips a random stretch of the clip; the calls that the clip has in that stretch are made all
    // the same.
    _figure->Update(Random::Shared().Range(0.f, _figure->ClipLength(_clips.front()).value_or(0)));
}

void Idler::OnUpdate() {
    if (!_figure || _clips.empty() || !_figure->IsOver()) return;
    _figure->Append(_clips[Random::Shared().Range(0, int(_clips.size()))]);
}

// The track belongs to the blink: whatever else plays there is replaced and cleared. _figure is
// checked again after each wait.
Task<> Idler::Blink() {
    while (_figure) {
        co_await Seconds(Random::Shared().Range(_pause.x, _pause.y));
        if (!_figure) break;
        _figure->Play(_blink, BlinkTrack);
        co_await Seconds(_figure->ClipLength(_blink).value_or(0));
        if (_figure) _figure->Clear(BlinkTrack);
    }
}

}  // namespace Engine
