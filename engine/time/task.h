#pragma once
#include <optional>
#include <utility>

#include "engine/time/task_state.h"

// Waiting is a coroutine. A function that returns a Task can wait with co_await, across frames or for other tasks:
//
//     Task<> Menu::Greet() {
//         co_await Seconds(0.5f);
//         co_await Speak("welcome");
//     }
//
// A task begins when somebody starts it, and belongs to the one who did:
//   component.Start(Greet())   runs until its first wait inside the call, and ends when the component is disabled;
//   co_await Greet()           is a part of the waiting task and ends with it;
//   Greet().Run()              belongs to nobody: it outlives scenes, can be stored, and awaited by several.
// However it was started, a method's task ends at the latest with the object whose method it is. Pass parameters by
// value, and make no coroutine of a lambda that captures: both would be gone after the first wait.
namespace Engine {

template <class T>
struct TypedTaskState;

template <class T = void>
class Task {
public:
    struct promise_type;

    Task() = default;
    explicit Task(TypedTaskState<T>* state) : _state(state) { _state->Hold(); }
    Task(const Task& other) : _state(other._state) {
        if (_state) _state->Hold();
    }
    Task(Task&& other) noexcept : _state(std::exchange(other._state, nullptr)) {}
    Task& operator=(Task other) noexcept {
        std::swap(_state, other._state);
        return *this;
    }
    ~Task() {
        if (_state) _state->Drop();
    }

    const Task& Run() const {
        State()->Begin();
        return *this;
    }
    void End() const {
        if (_state) _state->End();
    }

    explicit operator bool() const { return _state; }
    bool IsOver() const { return _state && _state->IsOver(); }  // done, failed or ended
    bool IsDone() const { return _state && _state->CurrentStage() == TaskState::Stage::Done; }
    std::exception_ptr Failure() const { return _state ? _state->Failure() : nullptr; }
    decltype(auto) Result() const { return State()->Result(); }  // of a task that is done

    struct Awaiter : TaskWait {
        using TaskWait::TaskWait;
        bool await_ready() const { return _waited->IsOver(); }
        template <class Promise>
        bool await_suspend(std::coroutine_handle<Promise> at) {
            Begin(*at.promise().state, at);
            return Register();
        }
        T await_resume();
    };
    Awaiter operator co_await() const { return Awaiter(*State()); }

    TypedTaskState<T>* State() const { return _state ? _state : throw EmptyReference(); }

private:
    TypedTaskState<T>* _state = nullptr;
};

template <class T>
struct TypedTaskState final : TaskState {
    using TaskState::TaskState;
    std::optional<T> value;
    T& Result() { return value.value(); }
};
template <>
struct TypedTaskState<void> final : TaskState {
    using TaskState::TaskState;
    void Result() {}
};

template <class T>
T Task<T>::Awaiter::await_resume() {
    if (_waited->CurrentStage() == TaskState::Stage::Ended) throw TaskEnded();
    if (auto failure = _waited->Failure()) std::rethrow_exception(failure);
    return static_cast<TypedTaskState<T>*>(_waited)->Result();
}

// A task that is completed by hand: by the answer of a server, by the end of a sound, by a test. Completing it twice
// does nothing.
template <class T = void>
class TaskSource {
public:
    TaskSource() : _task(new TypedTaskState<T>) {}

    Task<T> GetTask() const { return _task; }
    template <class... V>
    void Complete(V&&... value) const {
        if (_task.IsOver()) return;
        if constexpr (!std::is_void_v<T>) _task.State()->value.emplace(std::forward<V>(value)...);
        _task.State()->Finish(nullptr);
    }
    void Fail(std::exception_ptr failure) const { _task.State()->Finish(failure); }
    void End() const { _task.End(); }

private:
    Task<T> _task;
};

template <class... V>
auto DoneTask(V&&... value) {
    TaskSource<std::decay_t<V>...> source;
    source.Complete(std::forward<V>(value)...);
    return source.GetTask();
}

// What the compiler asks of a coroutine.
namespace Detail {
template <class T>
struct TaskReturn {
    TypedTaskState<T>* state = nullptr;
    template <class V>
    void return_value(V&& value) {
        state->value.emplace(std::forward<V>(value));
    }
};
template <>
struct TaskReturn<void> {
    TypedTaskState<void>* state = nullptr;
    void return_void() {}
};
}  // namespace Detail

template <class T>
struct Task<T>::promise_type : Detail::TaskReturn<T> {
    promise_type() = default;
    // Gets what the coroutine gets: first the object, when it is a method.
    template <class First, class... Others>
    explicit promise_type(First&& first, Others&&...) {
        if constexpr (std::is_convertible_v<decltype(&first), const Referable*>) self = &first;
    }

    struct Last {
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<promise_type> at) noexcept {
            at.promise().state->Finish(at.promise().failure);
        }
        void await_resume() noexcept {}
    };

    Task get_return_object() {
        this->state = new TypedTaskState<T>(std::coroutine_handle<promise_type>::from_promise(*this), std::move(self));
        return Task(this->state);
    }
    std::suspend_always initial_suspend() { return {}; }
    Last final_suspend() noexcept { return {}; }
    void unhandled_exception() { failure = std::current_exception(); }

    Ref<const Referable> self;
    std::exception_ptr failure;
};

}  // namespace Engine
