#include "engine/app/run_lock.h"

#include <sys/wait.h>
#include <unistd.h>

#include "tests/test_app.h"

namespace Engine {

TEST(RunLock, KeepsASecondAppAwayFromTheSavesAndIsCalledForward) {
    const TestApp app;
    const RunLock first;
    const pid_t second = fork();
    if (second == 0) {
        try {
            const RunLock lock;
            _exit(0);
        } catch (const std::runtime_error&) {
            _exit(7);
        }
    }
    int status = 0;
    waitpid(second, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 7);
    EXPECT_TRUE(RunLock::TakeCall());
    EXPECT_FALSE(RunLock::TakeCall());
}

}  // namespace Engine
