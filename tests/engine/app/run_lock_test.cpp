/*
 * Checks with real processes that one app at a time can hold the lock on the saves. A forked child
 * plays the second app and reports by its exit status or by stopping itself, while the parent
 * holds the first lock.
 */
#include "engine/app/run_lock.h"

#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <optional>

#include "tests/test_app.h"

namespace Engine {

TEST(RunLock, KeepsASecondAppAwayFromTheSavesAndIsCalledForward) {
    const TestApp app;
    const RunLock first;
    const pid_t second = fork();
    if (second == 0) {
        try {
            const RunLock lock;
            // _exit leaves the child at once, without running the cleanup that it has inherited
            // from the test program.
            _exit(0);
        } catch (const std::runtime_error&) {
            _exit(7);
        }
    }
    int status = 0;
    waitpid(second, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 7);
    // The refused app has left a call for the first one; taking it uses it up, so the second
    // question finds none.
    EXPECT_TRUE(RunLock::TakeCall());
    EXPECT_FALSE(RunLock::TakeCall());
}

// The first app ends just when the second one has found the saves in use: the second is watched call by call for that.
TEST(RunLock, IsHeldByAnAppThatStartsWhileAnotherEnds) {
    const TestApp app;
    std::optional<RunLock> first(std::in_place);
    const pid_t second = fork();
    if (second == 0) {
        // Where watching is forbidden the child ends instead of stopping, and the parent skips the
        // test.
        if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(0);
        std::raise(SIGSTOP);
        try {
            const RunLock lock;
            std::raise(SIGSTOP);
        } catch (const std::runtime_error&) {}
        _exit(0);
    }
    int status = 0;
    waitpid(second, &status, 0);
    if (!WIFSTOPPED(status)) GTEST_SKIP() << "no process may be watched here";
    // Marks stops at system calls with an extra bit, so they can't be taken for the SIGSTOP that
    // ends the loop.
    ptrace(PTRACE_SETOPTIONS, second, nullptr, PTRACE_O_TRACESYSGOOD);
    const auto hasFoundLock = [second] {
        __ptrace_syscall_info call{};
        ptrace(PTRACE_GET_SYSCALL_INFO, second, sizeof call, &call);
        return call.op == PTRACE_SYSCALL_INFO_EXIT && call.exit.rval == -EAGAIN;
    };
    do {
        // The lock is given up just after a call of the child was refused with EAGAIN, and before
        // the child goes on.
        if (hasFoundLock()) first.reset();
        ptrace(PTRACE_SYSCALL, second, nullptr, nullptr);
        waitpid(second, &status, 0);
    } while (WIFSTOPPED(status) && WSTOPSIG(status) != SIGSTOP);
    EXPECT_FALSE(first) << "the second app was never in its way";
    // The child is stopped with its lock still held, so this attempt must fail. If the child had
    // given up, it would have ended and the lock would be free.
    EXPECT_THROW(RunLock(), std::runtime_error) << "two apps run on the same saves";
    kill(second, SIGKILL);
    waitpid(second, &status, 0);
}

}  // namespace Engine
