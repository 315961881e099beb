#include "engine/time/clock.h"

#include <algorithm>
#include <cmath>

#include "engine/base/at_start.h"
#include "engine/math/vec.h"
#include "engine/time/system_clock.h"

namespace Engine {
namespace {

constexpr double longestStep = 1.0 / 3;
constexpr double shortFrame = 1.0 / 30;  // what lies between the pictures of a slow computer is divided into such ones

struct State {
    double start = 0;       // of the app, on the source's clock
    double frameBegan = 0;  // likewise
    double now = 0, unscaled = 0;
    double delta = 0, unscaledDelta = 0;
    double steppedTo = 0;  // the game time that fixed steps have reached
    double pictureTime = 0;
    long frame = 0;
    float scale = 1;
    int targetFrameRate = 60;
};

State state;

std::shared_ptr<ClockSource>& Source() {
    static std::shared_ptr<ClockSource> source = SystemClock();
    return source;
}

void Restart() {
    state = {};
    state.start = state.frameBegan = Source()->Seconds();
}
const AtStart reset(Restart);

double SinceLastFrame(double now) { return std::clamp(now - state.frameBegan, 0.0, longestStep); }

}  // namespace

void Clock::Use(std::shared_ptr<ClockSource> source) {
    Source() = source ? std::move(source) : SystemClock();
    Restart();
}

int Clock::FramesDue() {
    state.pictureTime = SinceLastFrame(Source()->Seconds());
    return std::max(1, int(std::ceil(state.pictureTime / shortFrame - 0.5 - Tolerance)));
}

void Clock::BeginFrame(int due) {
    const double now = Source()->Seconds(), passed = SinceLastFrame(now);
    state.unscaledDelta = passed / due;
    state.delta = std::min(state.unscaledDelta * state.scale, longestStep);
    state.frameBegan = now - (passed - state.unscaledDelta);
    state.unscaled += state.unscaledDelta;
    state.now += state.delta;
    ++state.frame;
}

int Clock::TakeFixedSteps() {
    const int steps = int((state.now + Tolerance - state.steppedTo) / FixedStep);
    state.steppedTo += steps * double(FixedStep);
    return steps;
}

float Clock::PartOfStep() { return Clamp01(float((state.now - state.steppedTo) / FixedStep)); }

void Clock::WaitForNextFrame() { Source()->WaitUntil(state.frameBegan + 1.0 / state.targetFrameRate); }

double Clock::Now() { return state.now; }
double Clock::Unscaled() { return state.unscaled; }
double Clock::Real() { return Source()->Seconds() - state.start; }
float Clock::Delta() { return float(state.delta); }
float Clock::UnscaledDelta() { return float(state.unscaledDelta); }
long Clock::Frame() { return state.frame; }
double Clock::PictureTime() { return state.pictureTime; }

float Clock::Scale() { return state.scale; }
void Clock::SetScale(float scale) { state.scale = std::max(scale, 0.f); }
int Clock::TargetFrameRate() { return state.targetFrameRate; }
void Clock::SetTargetFrameRate(int framesPerSecond) { state.targetFrameRate = std::clamp(framesPerSecond, 1, 1000); }

DateTime Clock::UtcNow() { return Source()->Utc(); }
DateTime Clock::LocalNow() { return ToLocal(UtcNow()); }
DateTime Clock::ToLocal(DateTime utc) { return utc.PlusSeconds(Source()->UtcOffset(utc)); }

}  // namespace Engine
