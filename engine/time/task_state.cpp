#include "engine/time/task_state.h"

#include <algorithm>

#include "engine/base/log.h"

namespace Engine {

TaskState::~TaskState() {
    DestroyFrame();
    if (_failure && !_isFailureKnown) Log::Unhandled("A task has failed", _failure, _self.Get());
}

std::exception_ptr TaskState::Failure() {
    _isFailureKnown = true;
    return _failure;
}

void TaskState::Begin(TaskState* parent) {
    if (_stage != Stage::Ready || !_frame) return;
    _stage = Stage::Running;
    _parent = parent;
    Hold();  // until it leaves the stage
    Resume(_frame);
}

void TaskState::Resume(std::coroutine_handle<> at) {
    if (_self.IsGone() || _isAskedToEnd) return End();
    Within(this, [at] { at.resume(); });
}

template <class Run>
void TaskState::Within(TaskState* task, const Run& run) {
    if (!task) return run();
    task->Hold();
    ++task->_running;
    Within(task->_parent, run);
    --task->_running;
    if (task->_running == 0) {
        if (task->_isAskedToEnd) task->End();
        if (task->IsOver()) task->DestroyFrame();
    }
    task->Drop();
}

void TaskState::End() {
    if (IsOver()) return;
    _isAskedToEnd = true;
    if (_running > 0) return;
    Hold();
    DestroyFrame();
    Leave(Stage::Ended);
    Drop();
}

void TaskState::Finish(std::exception_ptr failure) {
    if (IsOver()) return;
    Stage stage = Stage::Done;
    if (failure) try {
            std::rethrow_exception(failure);
        } catch (const TaskEnded&) {
            stage = Stage::Ended;
        } catch (...) {
            stage = Stage::Failed;
            _failure = failure;
        }
    Hold();
    Leave(stage);
    Drop();
}

void TaskState::Leave(Stage stage) {
    const bool wasRunning = _stage == Stage::Running;
    _stage = stage;
    _parent = nullptr;
    while (!_waits.empty()) {
        const TaskWait* wait = _waits.front();
        _waits.erase(_waits.begin());
        wait->_waiting->Resume(wait->_at);
    }
    if (wasRunning) Drop();
}

void TaskState::DestroyFrame() {
    if (_frame) std::exchange(_frame, {}).destroy();
}

TaskWait::~TaskWait() {
    Unregister();
    if (_waited->IsPartOf(_waiting)) _waited->End();
    _waited->Drop();
}

void TaskWait::Begin(TaskState& waiting, std::coroutine_handle<> at) {
    _waiting = &waiting;
    _at = at;
    _waited->Begin(&waiting);
}

bool TaskWait::Register() {
    if (_waited->IsOver() && !_waiting->IsAskedToEnd()) return false;
    _waited->_waits.push_back(this);
    return true;
}

void TaskWait::Unregister() { std::erase(_waited->_waits, this); }

}  // namespace Engine
