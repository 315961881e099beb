#pragma once
#include <functional>
#include <string>

#include "engine/app/app.h"

// What the app and the engine cost on this machine, the graphics library's share apart: on phones a chip does that.
namespace Bench {

Engine::AppSettings Settings(const std::string& content, const std::string& firstScene);

double CpuSeconds();   // processor time of the main thread
double WallSeconds();  // as a child waits
double MemoryMegabytes();

void Print(const char* what, double value, const char* unit);

// One frame. What the graphics library still has to do is done before the next one, as on a screen.
void Frame(Engine::App& app);

void MeasureFrames(Engine::App& app, const char* what, int count = 200, const std::function<void()>& before = {},
                   int skipped = 60);
// How long it takes until that is so, and the longest frame meanwhile.
void MeasureUntil(Engine::App& app, const char* what, const std::function<bool()>& isOver);

}  // namespace Bench
