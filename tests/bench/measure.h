#pragma once
#include <functional>
#include <string>

#include "engine/app/app.h"

// What the app and the engine cost on this machine, the graphics library's share apart: on phones a chip does that.
namespace Bench {

// A cheap phone takes about five times as long as the machine that this was written on, and has 16 ms for a frame.
struct Limit {
    static constexpr double Frame = 3, LongestFrame = 6, FrameWhileLoading = 16;  // ms
    static constexpr double Wait = 2000;                                          // ms until the child can go on
    static constexpr double DrawCalls = 100, Allocations = 50, Megabytes = 300;
};

Engine::AppSettings Settings(const std::string& content, const std::string& firstScene);

double CpuSeconds();   // processor time of the main thread
double WallSeconds();  // as a child waits
double MemoryMegabytes();

// With a limit the line names it. A part of the topic before it begins with two spaces.
void Print(const char* what, double value, const char* unit, double limit = 0);
void PrintMemory(double bare);
void PrintWhatIsOver();  // all that has gone beyond its limit

// One frame. What the graphics library still has to do is done before the next one, as on a screen.
void Frame(Engine::App& app);

void MeasureFrames(Engine::App& app, const char* what, int count = 200, const std::function<void()>& before = {},
                   int skipped = 60);
// How long it takes until that is so, and the longest frame meanwhile.
void MeasureUntil(Engine::App& app, const char* what, const std::function<bool()>& isOver);

}  // namespace Bench
