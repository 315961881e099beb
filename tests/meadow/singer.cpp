/*
 * Turns the figure's gaze to a held pointer and lets a tap start the next spoken line. The line
 * runs as a task beside OnUpdate: each frame it picks a mouth picture from the marks of the clip
 * and the position of the voice, until the sound is over.
 */
#include "tests/meadow/singer.h"

#include "engine/draw/camera.h"
#include "engine/figure/figure.h"
#include "engine/input/input.h"
#include "engine/sound/sound_source.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace Meadow {

using namespace Engine;

static const Registered<Singer> registered;

namespace {

constexpr auto mouth = "mouth_1";

// Wide open for the vowels of the voice, half open for its other sounds.
std::string_view ShapeOf(std::string_view sound) {
    const bool isVowel = std::string_view("aeiou").find(sound[0]) != std::string_view::npos;
    return isVowel ? "mouth/ai" : "mouth/etc";
}

}  // namespace

void Singer::Describe(Fields& field) { field("lines", _lines); }

void Singer::OnCreated() {
    _figure = Get<Figure>();
    _voice = Object().Add<SoundSource>();
}

void Singer::OnUpdate() {
    const Camera* camera = Camera::Main();
    if (Input::IsPointerHeld() && camera) {
        _figure->LookAt(camera->ToWorld(Input::PointerPosition()));
        // Renewed in each frame of the touch, so the gaze stays for 1.5 seconds after the last
        // one.
        _lookedUntil = Clock::Now() + 1.5;
    } else if (Clock::Now() > _lookedUntil) {
        _figure->LookAway();
    }
}

void Singer::OnPointerDown(PointerEvent&) {
    if (_lines.empty()) return;
    // The former line has to end first, or two tasks would set the same mouth.
    _saying.End();
    _saying = Start(Say(_lines[_next++ % _lines.size()]));
    _figure->Play("hop");
}

Task<> Singer::Say(Ref<SoundClip> line) {
    _voice->clip = line;
    _voice->Play();
    while (_voice->IsPlaying()) {
        std::string_view shape = "mouth/rest";
        // The last mark that has begun wins, so the marks must be in order of time. With \"m\" at
        // 0 and \"a\" at 0.2, position 0.3 gives the open mouth.
        for (const SoundClip::Mark& mark : line->marks) {
            if (mark.label[0] != '=' && mark.start <= _voice->Position()) shape = ShapeOf(mark.label);
        }
        _figure->SetPicture(mouth, shape);
        co_await NextFrame();
    }
    _figure->ResetPicture(mouth);
}

}  // namespace Meadow
