/*
 * Takes the time, memory and allocations of frames and prints each figure beside its limit. Frames
 * are timed in processor time with the graphics library's share subtracted, while waits are told
 * in wall time. Each figure goes through Print, which keeps the lines beyond a limit together with
 * their topic until PrintWhatIsOver lists them. That list and the current topic are shared by the
 * whole program.
 */
#include "tests/bench/measure.h"

#include <GLES3/gl3.h>
#include <time.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <string>
#include <string_view>

#include "engine/draw/renderer.h"
#include "tests/allocations.h"

namespace Bench {

using namespace Engine;

// Waiting and the work of other threads don't show in it. Just the difference of two readings from
// the same thread means something.
double CpuSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

double WallSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

double MemoryMegabytes() {
    std::ifstream file("/proc/self/statm");
    // The second number is what is really in memory, in pages of 4096 bytes: 25,000 pages are
    // 102.4 MB.
    long size = 0, resident = 0;
    file >> size >> resident;
    return double(resident) * 4096 / 1e6;
}

void Frame(App& app) {
    app.Frame();
    glFinish();
}

static std::string topic, over;

static void Begin(const char* what) {
    topic = std::string(what) + "\n";
    std::printf("%s", topic.c_str());
}

void Print(const char* what, double value, const char* unit, double limit) {
    const bool isPart = std::string_view(what).starts_with("  ");
    if (!isPart) topic = std::string(what) + "\n";
    char line[200];
    // Without a limit the shorter format leaves the last argument unused.
    std::snprintf(line, sizeof line, limit > 0 ? "%-72s %9.2f %-2s (at most %g)" : "%-72s %9.2f %s", what, value, unit,
                  limit);
    std::puts(line);
    // A value equal to its limit is kept, and a limit of 0 means none.
    if (limit <= 0 || value <= limit) return;
    // If two parts of a topic are over, the first brings the topic's line with it and the second
    // finds it empty.
    over += (isPart ? topic : "") + line + "\n";
    topic.clear();  // it is named once for all of its parts
}

void PrintMemory(double bare) {
    Print("  memory beside the graphics library's own", MemoryMegabytes() - bare, "MB", Limit::Megabytes);
}

void PrintWhatIsOver() {
    std::printf("\n%s\n%s", over.empty() ? "All limits are kept" : "Over the limit:", over.c_str());
}

void MeasureFrames(App& app, const char* what, int count, const std::function<void()>& before, int skipped) {
    for (int i = 0; i < skipped; ++i) Frame(app);
    double own = 0, graphics = 0, longest = 0;
    // What `before` allocates is counted with the frames, although its time isn't.
    const long allocated = Allocations();
    for (int i = 0; i < count; ++i) {
        if (before) before();
        const double start = CpuSeconds();
        app.Frame();
        const double seconds = CpuSeconds() - start;
        // A frame of 5 ms with 3 ms in the graphics library counts as 2 ms.
        longest = std::max(longest, seconds - Renderer::GlSeconds());
        own += seconds;
        graphics += Renderer::GlSeconds();
        glFinish();
    }
    Begin(what);
    Print("  a frame, without the graphics library", (own - graphics) / count * 1000, "ms", Limit::Frame);
    Print("  the longest of them", longest * 1000, "ms", Limit::LongestFrame);
    Print("  the graphics library", graphics / count * 1000, "ms");
    Print("  calls to draw", Renderer::DrawCalls(), "", Limit::DrawCalls);
    Print("  allocations in a frame", double(Allocations() - allocated) / count, "", Limit::Allocations);
}

AppSettings Settings(const std::string& content, const std::string& firstScene) {
    AppSettings settings;
    settings.title = "Bench";
    settings.content = content;
    settings.firstScene = firstScene;
    settings.hasWindow = false;
    return settings;
}

void MeasureUntil(App& app, const char* what, const std::function<bool()>& isOver) {
    double longest = 0;
    const double start = WallSeconds();
    // Asked before each frame: if it is so already, no frame runs.
    while (!isOver()) {
        const double began = CpuSeconds();
        app.Frame();
        longest = std::max(longest, CpuSeconds() - began - Renderer::GlSeconds());
        glFinish();
    }
    Print(what, (WallSeconds() - start) * 1000, "ms", Limit::Wait);
    Print("  the longest frame meanwhile, without the graphics library", longest * 1000, "ms",
          Limit::FrameWhileLoading);
}

}  // namespace Bench
