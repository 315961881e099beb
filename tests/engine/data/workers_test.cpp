/*
 * Checks work done on other threads, whose results come back to the main thread as arrivals. An
 * arrival is delivered by a frame, in the order of asking, and is dropped if its owner is gone.
 * Failures travel along as an exception_ptr instead of ending the thread's work unseen.
 */
#include "engine/data/workers.h"

#include <chrono>
#include <thread>

#include "tests/test_app.h"

namespace Engine {
namespace {

struct Listener : Referable {
    std::vector<std::string> heard;
    void Hear(const std::string& what) { heard.push_back(what); }
};

void Sleep(int milliseconds) { std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); }

TEST(Workers, WhatArrivesTogetherComesInTheOrderAskedFor) {
    TestApp app;
    Listener listener;
    const auto run = [&](const char* name, int milliseconds) {
        // The number is copied into the work, which may still run on another thread after this
        // lambda has returned.
        Workers::Run([milliseconds] { Sleep(milliseconds); },
                     {&listener, [&listener, name](std::exception_ptr) { listener.Hear(name); }});
    };
    run("slow", 20);
    Workers::Post([&] { listener.Hear("post"); });
    run("quick", 0);
    Workers::WaitForAll();
    // WaitForAll waits for the work to end but delivers nothing; that is left to the frame.
    EXPECT_TRUE(listener.heard.empty());
    app.Frame();
    // The slow work ends last and still comes first, because order of asking decides.
    EXPECT_EQ(listener.heard, (std::vector<std::string>{"slow", "post", "quick"}));
}

TEST(Workers, AnArrivalNeverComesInTheFrameThatAskedForIt) {
    TestApp app;
    Listener listener;
    Workers::Post([&] {
        listener.Hear("first");
        Workers::Post([&] { listener.Hear("second"); });
        // Even an explicit delivery from inside an arrival must hold back what was just posted.
        // Otherwise an arrival that posts itself again would never let the frame end.
        Workers::DeliverArrivals();
    });
    app.Frame();
    EXPECT_EQ(listener.heard.size(), 1u);
    app.Frame();
    EXPECT_EQ(listener.heard.size(), 2u);
}

TEST(Workers, FailuresArriveAndDeadOwnersHearNothing) {
    TestApp app;
    Listener listener;
    auto gone = std::make_unique<Listener>();
    const auto fail = [] { throw std::runtime_error("torn page"); };
    Workers::Run(fail, {&listener, [&](std::exception_ptr failure) { listener.Hear(Log::MessageOf(failure)); }});
    Workers::Run(fail, {gone.get(), [&](std::exception_ptr) { listener.Hear("a ghost"); }});
    // The owner dies after asking and before the delivery, so its callback must not run, although
    // its work has failed like the other.
    gone.reset();
    Workers::WaitForAll();
    app.Frame();
    EXPECT_EQ(listener.heard, std::vector<std::string>{"torn page"});
}

}  // namespace
}  // namespace Engine
