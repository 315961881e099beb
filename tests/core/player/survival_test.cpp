/*
 * Proves that progress survives a process killed at an arbitrary moment and a disk that takes no
 * more bytes. A forked child advances the pathway in a loop and sends each step through a pipe;
 * the parent reads a few, kills the child and holds the next one to the last report. The second
 * test makes saving fail inside its own process by limiting the size of files.
 */
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>

#include "core/player/player_manager.h"
#include "engine/math/random.h"
#include "tests/test_app.h"

using namespace Engine;

namespace Player {
namespace {

PlayerManager& Begin() {
    AtStart::RunAll();
    return SceneObject::Create("PlayerManager").Add<PlayerManager>();
}

// A process of its own that plays the app without a screen: it moves on along the pathway as fast as it can, and
// reports every step once that is saved.
class Child {
public:
    Child() {
        if (pipe(_ends) != 0 || (_process = fork()) < 0) throw std::runtime_error("No process can be started");
        if (_process == 0) Play();
        // Only the parent gets here, since Play never returns. It must give up its copy of the
        // write end, or the reads in Kill would wait forever instead of meeting the end of the
        // pipe once the child is dead.
        close(_ends[1]);
        _found = _saved = Read().value_or(-1);
    }
    ~Child() {
        Kill();
        close(_ends[0]);
    }

    void WaitForSteps(int count) {
        for (; count > 0; --count) _saved = Read().value_or(_saved);
    }
    void Kill() {
        if (!_process) return;
        // Steps still in the pipe were reported before the kill, so they count as saved and are
        // read to the end.
        kill(_process, SIGKILL);
        while (const auto step = Read()) _saved = *step;
        int status = 0;
        waitpid(std::exchange(_process, 0), &status, 0);
        EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "it has ended by itself";
    }

    int Found() const { return _found; }  // at its start
    int Saved() const { return _saved; }  // by its last report

private:
    [[noreturn]] void Play() const {
        close(_ends[0]);
        try {
            PlayerManager& player = Begin();
            for (;; player.PathwayIncreaseIndex(0)) {
                const int step = player.GetPathwayIndex(0);
                if (write(_ends[1], &step, sizeof step) != sizeof step) break;
            }
        } catch (...) {}
        // _exit skips the exit handlers and the flushing of buffers that the fork has copied from
        // the test's process.
        _exit(1);
    }
    std::optional<int> Read() const {
        int step;
        return read(_ends[0], &step, sizeof step) == sizeof step ? std::optional(step) : std::nullopt;
    }

    int _ends[2];
    pid_t _process;
    int _found, _saved;
};

TEST(Survival, WhatWasSavedOutlivesEveryKill) {
    TestApp app;
    Random random(7);
    int saved = 0;
    for (int round = 0; round < 300; ++round) {
        Child child;
        // Not an exact match: a child killed after saving step 6 but before reporting it leaves 5
        // as the last report, and the next child finds 6.
        ASSERT_GE(child.Found(), saved) << "in round " << round;
        child.WaitForSteps(random.Range(0, 3));
        usleep(useconds_t(random.Range(0, 2000)));  // anywhere in the next one
        child.Kill();
        saved = child.Saved();
    }
    EXPECT_GE(Begin().GetPathwayIndex(0), saved);
}

// A limit on the size of files stands for a disk without any room.
TEST(Survival, AFullDiskCostsNothing) {
    TestApp app;
    Begin().UnlockLetter("a");
    rlimit usual;
    getrlimit(RLIMIT_FSIZE, &usual);
    // The hard limit stays as it was, so that the soft one can be raised again below.
    const rlimit full{10, usual.rlim_max};
    // By default SIGXFSZ ends the process; when it is ignored, the write fails with an error
    // instead.
    const auto oldHandler = std::signal(SIGXFSZ, SIG_IGN);

    setrlimit(RLIMIT_FSIZE, &full);
    PlayerManager& player = *PlayerManager::Instance();
    app.ExpectError("Writing profile_data_0 in the save file save has failed");
    player.UnlockLetter("b");
    EXPECT_TRUE(player.IsLetterUnlocked("b")) << "the child goes on playing";
    DestroyNow(&player.Object());
    PlayerManager& next = Begin();
    EXPECT_TRUE(next.IsLetterUnlocked("a")) << "the old file is whole";

    next.UnlockLetter("c");
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, oldHandler);
    next.UnlockLetter("d");
    DestroyNow(&next.Object());
    EXPECT_TRUE(Begin().IsLetterUnlocked("c")) << "saved as soon as there was room";
}

}  // namespace
}  // namespace Player
