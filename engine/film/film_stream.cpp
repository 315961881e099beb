/*
 * Keeps two queues, pictures and samples, between a decoding thread and the player. Run fills them
 * through Add, which puts the thread to rest when enough lies ready; TakeFrame and TakeSound empty
 * them and wake it again. Both sides own the Shared, so it outlives whichever lets go first. Its
 * mutex guards the queues and flags, and the one condition variable serves both directions: the
 * thread waits for room, others wait until it rests or is over.
 */
#include "engine/film/film_stream.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <exception>
#include <mutex>
#include <thread>

#include "engine/data/workers.h"
#include "engine/film/film_reader.h"

namespace Engine {
namespace {

constexpr std::size_t picturesAhead = 6;
constexpr std::size_t soundAhead = FilmStream::SoundRate;  // samples: half a second of both channels
// At 1920 by 1080 a picture takes about 8.3 MB, so 24 of them hold some 200 MB.
constexpr std::size_t mostPictures = 24;                   // in a film whose sound lags far behind
// 2,880,000 samples, which is 30 seconds of stereo.
constexpr std::size_t mostSound = 60 * soundAhead;         // in one whose pictures do

}  // namespace

struct FilmStream::Shared {
    // Atomic because the reader looks at it without the mutex while it waits for the net.
    std::atomic<bool> isWanted{true};
    mutable std::mutex mutex;
    std::condition_variable change;
    std::deque<FilmFrame> frames;
    std::deque<std::int16_t> sound;
    std::string problem;
    double length = 0;
    bool hasSound = false;
    bool isReady = false;    // as much as is read ahead is there
    bool isResting = false;  // until something is taken
    bool isOver = false;     // nothing more comes

    // Needs the mutex held. With 6 pictures but only 10,000 samples reading goes on, until the
    // sound reaches 48,000 or the pictures reach 24.
    bool HasEnough() const {
        if (frames.size() >= mostPictures || sound.size() >= mostSound) return true;
        return frames.size() >= picturesAhead && (!hasSound || sound.size() >= soundAhead);
    }

    void Run(const std::string& address) {
        std::string failure;
        try {
            FilmReader reader(address, isWanted);
            {
                // Set before the first Add, so that whoever sees isReady can rely on hasSound.
                const std::lock_guard lock(mutex);
                hasSound = reader.HasSound();
            }
            FilmFrame frame;
            std::vector<std::int16_t> samples;
            while (isWanted && reader.Read(frame, samples)) Add(frame, samples);
        } catch (const std::exception& error) {
            failure = error.what();
        }
        const std::lock_guard lock(mutex);
        problem = failure;
        // A film too short to fill the queues, or one that failed, becomes ready here; otherwise
        // the player would wait for it forever.
        isOver = isReady = true;
        change.notify_all();
    }

    void Add(FilmFrame& frame, const std::vector<std::int16_t>& samples) {
        std::unique_lock lock(mutex);
        // The reader clears the pixels before each piece, so empty ones mean that this piece is
        // sound.
        if (!frame.pixels.empty()) {
            length = std::max(length, frame.time);
            frames.push_back(std::move(frame));
        }
        sound.insert(sound.end(), samples.begin(), samples.end());
        if (!HasEnough()) return;
        isReady = isResting = true;
        change.notify_all();
        // The wait lets go of the mutex, so the queues can be emptied meanwhile.
        change.wait(lock, [this] { return !isWanted || !HasEnough(); });
        isResting = false;
    }
};

FilmStream::FilmStream(std::string address) : _shared(std::make_shared<Shared>()) {
    std::thread([shared = _shared, address = std::move(address)] { shared->Run(address); }).detach();
}

FilmStream::~FilmStream() {
    {
        // Although the flag is atomic, it changes under the mutex: otherwise the thread could test
        // it, miss the notification just before it sleeps, and rest forever.
        const std::lock_guard lock(_shared->mutex);
        _shared->isWanted = false;
    }
    _shared->change.notify_all();
    // Mostly it ends at once. One that waits for a silent server is left alone with what it holds.
    const auto end = [shared = _shared] {
        std::unique_lock lock(shared->mutex);
        shared->change.wait_for(lock, std::chrono::milliseconds(100), [&] { return shared->isOver; });
    };
    Workers::Run(end, {});
}

bool FilmStream::IsReady() const {
    const std::lock_guard lock(_shared->mutex);
    return _shared->isReady;
}

bool FilmStream::HasSound() const {
    const std::lock_guard lock(_shared->mutex);
    return _shared->hasSound;
}

bool FilmStream::HasPictures() const {
    const std::lock_guard lock(_shared->mutex);
    // True at the end as well, so that the clock can run on after the last picture was taken.
    return _shared->isOver || !_shared->frames.empty();
}

bool FilmStream::LacksSound() const {
    const std::lock_guard lock(_shared->mutex);
    // With 24 pictures waiting the thread rests and brings no more sound. The clock must then move
    // the film on, or neither side would ever continue.
    return _shared->sound.empty() && (_shared->isOver || _shared->frames.size() >= mostPictures);
}

bool FilmStream::IsAtEnd() const {
    const std::lock_guard lock(_shared->mutex);
    return _shared->isOver && _shared->frames.empty() && _shared->sound.empty();
}

double FilmStream::Length() const {
    const std::lock_guard lock(_shared->mutex);
    return _shared->length;
}

std::string FilmStream::Problem() const {
    const std::lock_guard lock(_shared->mutex);
    return _shared->problem;
}

std::optional<FilmFrame> FilmStream::TakeFrame(double time) {
    std::optional<FilmFrame> due;
    {
        const std::lock_guard lock(_shared->mutex);
        // With pictures at 0, 0.04, 0.08 and 0.12 seconds, a time of 0.1 gives the one at 0.08,
        // drops the two before it and leaves the last.
        while (!_shared->frames.empty() && _shared->frames.front().time <= time) {
            due = std::move(_shared->frames.front());
            _shared->frames.pop_front();
        }
    }
    if (due) _shared->change.notify_all();
    return due;
}

std::vector<std::int16_t> FilmStream::TakeSound(int frames) {
    std::vector<std::int16_t> taken;
    {
        const std::lock_guard lock(_shared->mutex);
        // A frame is two samples: 512 frames ask for 1024, and get 300 if no more are there.
        const auto end =
            _shared->sound.begin() + std::ptrdiff_t(std::min(2 * std::size_t(frames), _shared->sound.size()));
        taken.assign(_shared->sound.begin(), end);
        _shared->sound.erase(_shared->sound.begin(), end);
    }
    if (!taken.empty()) _shared->change.notify_all();
    return taken;
}

void FilmStream::WaitForDecoder() const {
    std::unique_lock lock(_shared->mutex);
    // isResting stays true after something was taken until the thread wakes, so HasEnough must
    // confirm that it has caught up.
    _shared->change.wait(lock, [this] { return _shared->isOver || (_shared->isResting && _shared->HasEnough()); });
}

}  // namespace Engine
