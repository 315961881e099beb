#include "engine/time/wait.h"

#include <algorithm>
#include <array>
#include <deque>

#include "engine/time/waits.h"

namespace Engine {
namespace {

struct Queue {
    ClockWait* first = nullptr;
    ClockWait* last = nullptr;
    ClockWait* next = nullptr;  // the one that is looked at after the present one
    long runs = 0;
};
std::array<Queue, 3> queues;

// What is over at the next run of its stage may still begin and end in one frame; a wait for the next frame may not.
long Now(FrameStage stage) { return stage == FrameStage::Routines ? Clock::Frame() : queues[int(stage)].runs; }

}  // namespace

void Waits::Add(ClockWait& wait) {
    Queue& queue = queues[int(wait._stage)];
    wait._previous = queue.last;
    (queue.last ? queue.last->_next : queue.first) = &wait;
    queue.last = &wait;
}

void Waits::Remove(ClockWait& wait) {
    Queue& queue = queues[int(wait._stage)];
    if (queue.next == &wait) queue.next = wait._next;
    (wait._previous ? wait._previous->_next : queue.first) = wait._next;
    (wait._next ? wait._next->_previous : queue.last) = wait._previous;
    wait._previous = wait._next = nullptr;
}

void Waits::Resume(FrameStage stage) {
    Queue& queue = queues[int(stage)];
    ++queue.runs;
    for (ClockWait* wait = queue.first; wait; wait = queue.next) {
        queue.next = wait->_next;
        if (wait->_beganIn == Now(stage)) break;  // it and all behind it began just now
        if (!wait->IsOver()) continue;
        TaskState& task = *std::exchange(wait->_waiting, nullptr);
        Remove(*wait);
        task.Resume(wait->_at);
    }
    queue.next = nullptr;
}

void Waits::EndAll() {
    for (Queue& queue : queues) {
        while (queue.first) queue.first->_waiting->EndWhole();
    }
}

ClockWait::~ClockWait() {
    if (_waiting) Waits::Remove(*this);
}

void ClockWait::Suspend(TaskState& waiting, std::coroutine_handle<> at) {
    _waiting = &waiting;
    _at = at;
    _beganIn = Now(_stage);
    Waits::Add(*this);
}

namespace {

// Several tasks that one task waits for. Those that nobody had begun are its parts, and end when it lets go of them.
struct Group {
    explicit Group(const std::vector<Task<>>& tasks) {
        for (const Task<>& task : tasks) waits.emplace_back(*task.State());
    }
    std::deque<TaskWait> waits;
};

struct BeginAll {
    Group& group;
    bool await_ready() const { return false; }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise> at) {
        for (TaskWait& wait : group.waits) wait.Begin(*at.promise().state, at);
        return false;
    }
    void await_resume() const {}
};

// Wakes once; the others no longer find anybody to wake when the group is gone.
struct FirstOver {
    Group& group;
    bool await_ready() const {
        return std::any_of(group.waits.begin(), group.waits.end(), [](const TaskWait& w) { return w.IsOver(); });
    }
    void await_suspend(std::coroutine_handle<>) {
        for (TaskWait& wait : group.waits) wait.Register();
    }
    void await_resume() const {
        for (TaskWait& wait : group.waits) wait.Unregister();
    }
};

}  // namespace

Task<int> First(std::vector<Task<>> tasks) {
    if (tasks.empty()) co_return -1;
    Group group(tasks);
    co_await BeginAll{group};
    co_await FirstOver{group};
    const auto first = std::find_if(tasks.begin(), tasks.end(), [](const Task<>& task) { return task.IsOver(); });
    co_await *first;  // throws its failure
    co_return int(first - tasks.begin());
}

Task<> All(std::vector<Task<>> tasks) {
    Group group(tasks);
    co_await BeginAll{group};
    for (const Task<>& task : tasks) co_await task;
}

Task<> AfterRealSeconds(double seconds) { co_await RealSeconds(seconds); }

}  // namespace Engine
