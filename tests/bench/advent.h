#pragma once
#include "tests/bench/measure.h"

// The scenes of the advent. `bare` is the memory before there was any content.
namespace Bench {

void MeasureRoom(Engine::App& app, const std::string& scene, double bare);
void MeasureWholeHouse(Engine::App& app, double bare);
void MeasureCalendar(Engine::App& app, double bare);

}  // namespace Bench
