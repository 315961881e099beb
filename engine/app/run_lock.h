#pragma once
#include <stdexcept>

namespace Engine {

// Why an app doesn't start: another one is there, and has come forward in its place.
struct RunsAlready : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One running app for each folder of saves: two would overwrite each other's progress. Held as long as it exists.
class RunLock {
public:
    // Throws RunsAlready when an app runs there already, and asks that one to come forward.
    RunLock();
    ~RunLock();
    RunLock(const RunLock&) = delete;
    RunLock& operator=(const RunLock&) = delete;

    static bool TakeCall();  // whether somebody has tried to start the app again since the last question

private:
    int _file;
};

}  // namespace Engine
