#pragma once
#include <memory>

#include "engine/math/date_time.h"

namespace Engine {

// Where time comes from. Tests put one of their own in its place.
class ClockSource {
public:
    virtual ~ClockSource() = default;
    virtual double Seconds() = 0;  // real time since some fixed moment; goes on while the system sleeps
    virtual DateTime Utc() = 0;
    virtual double UtcOffset(DateTime utc) = 0;  // seconds that the device's zone is ahead of UTC at that moment
    virtual void WaitUntil(double seconds) = 0;
};

// The clocks of the app. Within one frame, game time and unscaled time stand still; they never advance by more than a
// third of a second at once. All are in seconds since the app's start.
class Clock {
public:
    static double Now();  // game time: runs at Scale()
    static double Unscaled();
    static double Real();  // also runs inside a frame, and while the system sleeps
    static float Delta();  // what game time has advanced by in this frame
    static float UnscaledDelta();
    static long Frame();          // counts up from 1
    static double PictureTime();  // between the last two pictures; on a slow computer several frames lie there

    static constexpr float FixedStep = 0.02f;
    // Moments that lie less than this apart are the same one: sums of frames miss round numbers by a little.
    static constexpr double Tolerance = 1e-6;

    static float PartOfStep();  // how far this frame lies between the last fixed step and the next one: 0 to 1

    static float Scale();
    static void SetScale(float scale);
    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    static DateTime UtcNow();
    static DateTime LocalNow();
    static DateTime ToLocal(DateTime utc);

    static void Use(std::shared_ptr<ClockSource> source);  // null: the system's clock

private:
    friend class App;
    static int FramesDue();           // until the next picture
    static void BeginFrame(int due);  // the first of so many
    static int TakeFixedSteps();      // how many are due in this frame
    static void WaitForNextFrame();
};

}  // namespace Engine
