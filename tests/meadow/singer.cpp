#include "tests/meadow/singer.h"

#include <array>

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

// The shape of the mouth for each speech sound of the voice.
std::string_view ShapeOf(std::string_view sound) {
    struct Shape {
        std::string_view picture, sounds;
    };
    constexpr std::array shapes{
        Shape{"mouth/ai", " aa ae ah ax ay aw "},
        Shape{"mouth/e", " eh ey ih iy er "},
        Shape{"mouth/o", " ao ow oy "},
        Shape{"mouth/u", " uh uw "},
        Shape{"mouth/wq", " w r "},
        Shape{"mouth/l", " l th dh "},
        Shape{"mouth/fv", " f v "},
        Shape{"mouth/mbp", " m b p "},
        Shape{"mouth/rest", " pau "},
    };
    for (const Shape& shape : shapes) {
        if (shape.sounds.find(" " + std::string(sound) + " ") != std::string_view::npos) return shape.picture;
    }
    return "mouth/etc";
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
        _lookedUntil = Clock::Now() + 1.5;
    } else if (Clock::Now() > _lookedUntil) {
        _figure->LookAway();
    }
}

void Singer::OnPointerDown(PointerEvent&) {
    if (_lines.empty()) return;
    _saying.End();
    _saying = Start(Say(_lines[_next++ % _lines.size()]));
    _figure->Play("hop");
}

Task<> Singer::Say(Ref<SoundClip> line) {
    _voice->clip = line;
    _voice->Play();
    while (_voice->IsPlaying()) {
        std::string_view shape = "mouth/rest";
        for (const SoundClip::Mark& mark : line->marks) {
            if (mark.label[0] != '=' && mark.start <= _voice->Position()) shape = ShapeOf(mark.label);
        }
        _figure->SetPicture(mouth, shape);
        co_await NextFrame();
    }
    _figure->ResetPicture(mouth);
}

}  // namespace Meadow
