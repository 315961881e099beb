#include "engine/app/memory.h"

#include <malloc.h>

#include "engine/data/workers.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

constexpr long FramesUntilPicturesLeave = 180;
long dueFrame = -1;

}  // namespace

// Pictures and sounds come and go in large pieces, which are returned at once. What a frame needs for itself is
// smaller: to return that as well costs it milliseconds.
void Memory::SetUp() {
    dueFrame = -1;
#ifdef M_MMAP_THRESHOLD
    mallopt(M_MMAP_THRESHOLD, 1024 * 1024);
    mallopt(M_TRIM_THRESHOLD, 16 * 1024 * 1024);  // the first setting has ended the library's own guess
#endif
}

void Memory::ExpectLeftovers() { dueFrame = Clock::Frame() + FramesUntilPicturesLeave; }

// Small pieces leave gaps between those that stay.
void Memory::Update() {
    if (dueFrame < 0 || Clock::Frame() < dueFrame) return;
    dueFrame = -1;
#ifdef M_MMAP_THRESHOLD
    Workers::Run([] { malloc_trim(0); }, {});
#endif
}

}  // namespace Engine
