#pragma once
#include <memory>

#include "engine/data/resident.h"

namespace Engine {

class SoundClip;
struct SoundSamples;

// The samples of a clip while somebody uses it. The last ones that nobody uses any more stay for a while: a child taps
// the same thing again.
class LoadedSound : public Resident {
public:
    explicit LoadedSound(const SoundClip& clip) : _clip(clip) {}

    bool IsHere() const override { return bool(_samples); }
    void Fetch() override;
    void Drop() override;

    void FetchNow();  // here when the call returns, at the price of a stall
    const std::shared_ptr<const SoundSamples>& Samples() const { return _samples; }

private:
    void Take(std::shared_ptr<const SoundSamples> samples, std::exception_ptr failure);

    const SoundClip& _clip;
    std::shared_ptr<const SoundSamples> _samples;
    bool _isOnItsWay = false;
    bool _isUsed = false;
};

}  // namespace Engine
