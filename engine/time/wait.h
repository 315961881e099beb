#pragma once
#include <type_traits>
#include <vector>

#include "engine/time/clock.h"
#include "engine/time/task.h"

// What a task can wait for, beside other tasks:
//     co_await Seconds(0.5f);      co_await NextFrame();      co_await Until([this] { return _isReady; });
// A wait for time or for the next frame never ends within the frame in which it began.
namespace Engine {

enum class FrameStage { Routines, FixedStep, EndOfFrame };

// A place in a coroutine that waits for a moment of some frame. It lives in the coroutine and lets go with it.
class ClockWait {
public:
    ClockWait(const ClockWait&) = delete;
    ClockWait& operator=(const ClockWait&) = delete;
    virtual ~ClockWait();

    bool await_ready() const { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> at) {
        Suspend(*at.promise().state, at);
    }
    void await_resume() const {}

protected:
    explicit ClockWait(FrameStage stage) : _stage(stage) {}
    virtual bool IsOver() const { return true; }

private:
    friend class Waits;
    void Suspend(TaskState& waiting, std::coroutine_handle<> at);

    FrameStage _stage;
    long _beganIn = 0;  // which frame or, for the other stages, which run of its stage
    TaskState* _waiting = nullptr;
    std::coroutine_handle<> _at;
    ClockWait* _previous = nullptr;
    ClockWait* _next = nullptr;
};

struct NextFrame : ClockWait {
    NextFrame() : ClockWait(FrameStage::Routines) {}
};
// After layout and destruction, before drawing.
struct EndOfFrame : ClockWait {
    EndOfFrame() : ClockWait(FrameStage::EndOfFrame) {}
};
struct NextFixedStep : ClockWait {
    NextFixedStep() : ClockWait(FrameStage::FixedStep) {}
};

// A length of time on one of the clocks.
template <double (*Now)()>
class TimeWait : public ClockWait {
public:
    explicit TimeWait(double seconds) : ClockWait(FrameStage::Routines), _end(Now() + seconds) {}

private:
    bool IsOver() const override { return Now() + Clock::Tolerance >= _end; }
    double _end;
};
using Seconds = TimeWait<Clock::Now>;  // of game time
using UnscaledSeconds = TimeWait<Clock::Unscaled>;
using RealSeconds = TimeWait<Clock::Real>;

// Goes on at once when the condition holds already; else it is looked at once a frame.
template <class Condition>
Task<> Until(Condition condition) {
    static_assert(std::is_trivially_destructible_v<Condition>,
                  "g++ 12 destroys what a lambda inside a co_await has copied twice: capture references or pointers");
    while (!condition()) co_await NextFrame();
}

// Waits for all of them, or for the first to be over, which it names by its place. Tasks that nobody had begun are
// begun together; those that are still running when the wait ends are ended with it. A failure is thrown.
Task<> All(std::vector<Task<>> tasks);
Task<int> First(std::vector<Task<>> tasks);

// For these two: a task that is over after so many seconds of real time.
Task<> AfterRealSeconds(double seconds);

// For a task with a result: Task<> that is over when `task` is.
template <class T>
Task<> Ended(Task<T> task) {
    co_await task;
}

}  // namespace Engine
