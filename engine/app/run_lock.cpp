#include "engine/app/run_lock.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <filesystem>

#include "engine/device/user_files.h"

namespace Engine {

static volatile std::sig_atomic_t isCalled = 0;

// Without a folder that can be written there are no saves to guard either.
static int OpenLockFile() {
    try {
        std::filesystem::create_directories(UserFiles::Folder());
        return open((UserFiles::Folder() / ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    } catch (const std::exception&) {
        return -1;
    }
}

RunLock::RunLock() : _file(OpenLockFile()) {
    std::signal(SIGUSR1, [](int) { isCalled = 1; });
    struct flock lock{};
    do {
        lock = {};
        lock.l_type = F_WRLCK;
        if (_file < 0 || fcntl(_file, F_SETLK, &lock) == 0) return;
        if (errno != EACCES && errno != EAGAIN) return;  // a file system without locks
        if (fcntl(_file, F_GETLK, &lock) != 0) return;
    } while (lock.l_type == F_UNLCK);  // the other app has just ended
    close(_file);
    if (lock.l_pid > 0) kill(lock.l_pid, SIGUSR1);
    throw RunsAlready("The app is running already: its window comes forward");
}

RunLock::~RunLock() {
    if (_file >= 0) close(_file);
}

bool RunLock::TakeCall() {
    const bool wasCalled = isCalled;
    isCalled = 0;
    return wasCalled;
}

}  // namespace Engine
