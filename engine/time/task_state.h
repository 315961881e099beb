#pragma once
#include <coroutine>
#include <exception>
#include <stdexcept>
#include <vector>

#include "engine/base/ref.h"

// The machinery behind Task: see task.h.
namespace Engine {

class TaskWait;

// What a task gets when the one that it waits for was ended before it was done. It passes through without a log line:
// so an end is passed on.
struct TaskEnded : std::runtime_error {
    TaskEnded() : std::runtime_error("the task was ended") {}
};

// What all holders of one task share. It outlives the coroutine's frame, so that its outcome can still be read.
class TaskState : public Referable {
public:
    enum class Stage { Ready, Running, Done, Failed, Ended };

    explicit TaskState(std::coroutine_handle<> frame = {}, Ref<const Referable> self = {})
        : _frame(frame), _self(std::move(self)) {}
    ~TaskState() override;

    Stage CurrentStage() const { return _stage; }
    bool IsOver() const { return _stage >= Stage::Done; }
    std::exception_ptr Failure();  // who has read it answers for it; an unread one is logged

    // Runs the coroutine until its first wait. With a parent it is a part of that task.
    void Begin(TaskState* parent = nullptr);
    void Resume(std::coroutine_handle<> at);
    // At its next wait when it, or a part of it, is running just now; else at once.
    void End();
    void EndWhole() { _parent ? _parent->EndWhole() : End(); }  // with all that it is a part of
    void Finish(std::exception_ptr failure);

    bool IsPartOf(const TaskState* parent) const { return _parent && _parent == parent; }
    bool IsAskedToEnd() const { return _isAskedToEnd; }

    void Hold() { ++_holders; }
    void Drop() {
        if (--_holders == 0) delete this;
    }

private:
    friend class TaskWait;

    // Calls `run` with this task and all that it is a part of marked as running.
    template <class Run>
    static void Within(TaskState* task, const Run& run);
    void Leave(Stage stage);
    void DestroyFrame();

    std::coroutine_handle<> _frame;
    Ref<const Referable> _self;  // the object whose method the coroutine is
    std::exception_ptr _failure;
    std::vector<TaskWait*> _waits;
    TaskState* _parent = nullptr;
    int _holders = 0;
    int _running = 0;
    Stage _stage = Stage::Ready;
    bool _isAskedToEnd = false;
    bool _isFailureKnown = false;
};

// A place in a coroutine that waits for another task. It lives in the waiting coroutine and lets go with it.
class TaskWait {
public:
    explicit TaskWait(TaskState& waited) : _waited(&waited) { _waited->Hold(); }
    TaskWait(const TaskWait&) = delete;
    TaskWait& operator=(const TaskWait&) = delete;
    ~TaskWait();

    // Begins the other task if nobody has.
    void Begin(TaskState& waiting, std::coroutine_handle<> at);
    // False when there is nothing to wait for: the other one is over.
    bool Register();
    void Unregister();
    bool IsOver() const { return _waited->IsOver(); }

protected:
    TaskState* _waited;

private:
    friend class TaskState;

    TaskState* _waiting = nullptr;
    std::coroutine_handle<> _at;
};

}  // namespace Engine
