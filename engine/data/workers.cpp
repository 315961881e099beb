/*
 * Runs work on a few threads and hands the results back to the main thread. A job with work goes
 * into _waiting, where a worker takes it, runs it and moves it to _arrivals; a job with only a
 * call goes there directly. DeliverArrivals then takes out the jobs of earlier frames and calls
 * them. One mutex guards both queues, and one condition variable wakes workers and waiters alike.
 */
#include "engine/data/workers.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

const std::thread::id mainThread = std::this_thread::get_id();

struct Job {
    std::function<void()> work;
    Callback<std::exception_ptr> arrive;
    std::function<void()> call;  // of a job without work
    std::exception_ptr failure;
    long frame = 0;  // in which the main thread has asked for it
    // Given under the lock in Add, so it keeps the order of asking though jobs may finish in
    // another.
    long number = 0;
};

class Pool {
public:
    ~Pool() { EndThreads(); }

    // The next work begins new ones.
    void EndThreads() {
        {
            std::lock_guard lock(_mutex);
            _isClosing = true;
        }
        _change.notify_all();
        for (std::thread& thread : _threads) thread.join();
        _threads.clear();
        _isClosing = false;
    }

    void Add(std::unique_ptr<Job> job) {
        // A job from another thread keeps frame 0 and is due in any frame above that; one that the
        // main thread adds in frame 7 is due from frame 8 on.
        if (std::this_thread::get_id() == mainThread) job->frame = Clock::Frame();
        {
            std::lock_guard lock(_mutex);
            job->number = ++_count;
            (job->work ? _waiting : _arrivals).push_back(std::move(job));
            while (!_waiting.empty() && _threads.size() < Size()) _threads.emplace_back([this] { Work(); });
        }
        // Wakes all, because a single wake-up could reach a thread in WaitForAll instead of a
        // worker.
        _change.notify_all();
    }

    // What was asked for before this frame, in that order.
    std::vector<std::unique_ptr<Job>> TakeArrivals(long frame) {
        std::lock_guard lock(_mutex);
        std::vector<std::unique_ptr<Job>> due;
        if (_arrivals.empty()) return due;
        const auto isEarly = [frame](const auto& job) { return job->frame < frame; };
        const auto late = std::stable_partition(_arrivals.begin(), _arrivals.end(), isEarly);
        due.assign(std::move_iterator(_arrivals.begin()), std::move_iterator(late));
        _arrivals.erase(_arrivals.begin(), late);
        std::sort(due.begin(), due.end(), [](const auto& a, const auto& b) { return a->number < b->number; });
        return due;
    }

    void WaitForAll() {
        std::unique_lock lock(_mutex);
        _change.wait(lock, [this] { return _waiting.empty() && _running == 0; });
    }

    void DropArrivals() {
        std::lock_guard lock(_mutex);
        _arrivals.clear();
    }

private:
    // hardware_concurrency gives 0 when it can't tell, which becomes 2; 16 becomes 4.
    static std::size_t Size() { return std::clamp(std::thread::hardware_concurrency(), 2u, 4u); }

    void Work() {
        std::unique_lock lock(_mutex);
        while (true) {
            _change.wait(lock, [this] { return _isClosing || !_waiting.empty(); });
            if (_isClosing) return;
            std::unique_ptr<Job> job = std::move(_waiting.front());
            _waiting.pop_front();
            ++_running;
            lock.unlock();
            // An exception that left the thread's function would end the program, so it travels
            // with the job.
            try {
                job->work();
            } catch (...) {
                job->failure = std::current_exception();
            }
            lock.lock();
            // The job is added before _running falls, under one lock: when WaitForAll returns,
            // finished work has already reached _arrivals.
            _arrivals.push_back(std::move(job));
            --_running;
            _change.notify_all();
        }
    }

    std::mutex _mutex;
    std::condition_variable _change;
    std::deque<std::unique_ptr<Job>> _waiting;
    std::deque<std::unique_ptr<Job>> _arrivals;
    std::vector<std::thread> _threads;
    int _running = 0;
    long _count = 0;
    bool _isClosing = false;
};

Pool pool;

const AtStart reset(&Workers::Close);

}  // namespace

void Workers::Run(std::function<void()> work, Callback<std::exception_ptr> arrive) {
    auto job = std::make_unique<Job>();
    job->work = std::move(work);
    job->arrive = std::move(arrive);
    pool.Add(std::move(job));
}

void Workers::Post(std::function<void()> call) {
    auto job = std::make_unique<Job>();
    job->call = std::move(call);
    pool.Add(std::move(job));
}

void Workers::DeliverArrivals() {
    // The lock is free again by now, so a callback may itself call Run or Post; what it adds
    // carries the current frame and waits for a later one.
    for (auto& waiting : pool.TakeArrivals(Clock::Frame())) {
        const auto job = std::move(waiting);  // frees what it brought before the next one is looked at
        Guarded("What follows the work of another thread", job->arrive.Owner().Get(), [&] {
            if (job->call) job->call();
            else job->arrive(job->failure);
        });
    }
}

void Workers::WaitForAll() { pool.WaitForAll(); }

// A thread that has drawn must end before the graphics library does: that one cleans up after it.
void Workers::Close() {
    // Waiting comes first, since workers that see _isClosing leave queued jobs undone; dropping
    // comes last, since work that finishes still adds arrivals.
    pool.WaitForAll();
    pool.EndThreads();
    pool.DropArrivals();
}

}  // namespace Engine
