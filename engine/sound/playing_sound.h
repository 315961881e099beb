#pragma once
#include <cstdint>
#include <memory>
#include <optional>

#include "engine/data/resident.h"
#include "engine/sound/sound_samples.h"

namespace Engine {

class SoundClip;
class SoundQueue;
class SoundSource;

// A sound that a source has begun and that isn't over yet. Only while it moves on does it hold a place in the output;
// while it is paused, or waits for its samples, it just knows where it stands.
class PlayingSound : public Referable {
public:
    PlayingSound(SoundSource& source, SoundClip& clip);
    ~PlayingSound() override;

    bool IsPaused() const { return _isPaused; }
    void SetPaused(bool isPaused);
    double Position() const;  // seconds
    void SetPosition(double seconds);
    void End();

    // Called by the mixer.
    void Update();                // keeps it going
    void MoveOn(double seconds);  // instead, as long as nobody can hear it
    bool IsOver() const;
    void Rest();  // gives up its place in the output; the next update goes on from here
    bool HoldsPlace() const { return bool(_queue); }
    double Start() const { return _start; }  // when its first sample was heard, or would have been
    const SoundSource* Source() const { return _source.Get(); }
    const SoundClip* Clip() const { return _clip.Get(); }

private:
    void Begin();
    void Feed();
    void Tune();

    Ref<SoundSource> _source;
    Ref<SoundClip> _clip;
    Use _use;
    std::optional<SoundReader> _reader;
    std::unique_ptr<SoundQueue> _queue;
    std::int64_t _fed = 0;    // the frame up to which the queue was filled; goes on counting from round to round
    std::int64_t _round = 0;  // which one is heard
    double _position = 0, _start = 0;
    bool _isPaused = false;
    bool _isOver = false;
    bool _hasWarned = false;
};

}  // namespace Engine
