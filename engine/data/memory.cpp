#include "engine/data/memory.h"

#include <malloc.h>

#include "engine/data/workers.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

constexpr long FramesUntilObjectsAreGone = 10, FramesUntilPicturesAreGone = 180;
long lastGone = -1000;  // the frame in which a scene has gone

}  // namespace

// Pictures and sounds come and go in large pieces, which are returned at once. What a frame needs for itself is
// smaller: to return that as well costs it milliseconds.
void Memory::SetUp() {
    lastGone = -1000;
#ifdef M_MMAP_THRESHOLD
    mallopt(M_MMAP_THRESHOLD, 1024 * 1024);
    mallopt(M_TRIM_THRESHOLD, 16 * 1024 * 1024);  // the first setting has ended the library's own guess
    mallopt(M_ARENA_MAX, 2);                      // else each thread keeps one of its own
#endif
}

void Memory::ExpectLeftovers() { lastGone = Clock::Frame(); }

// Small pieces leave gaps between those that stay.
void Memory::Update() {
    const long since = Clock::Frame() - lastGone;
    if (since != FramesUntilObjectsAreGone && since != FramesUntilPicturesAreGone) return;
#ifdef M_MMAP_THRESHOLD
    Workers::Run([] { malloc_trim(0); }, {});
#endif
}

}  // namespace Engine
