#pragma once
#include <vector>

#include "engine/base/event.h"
#include "engine/figure/clips/clip.h"

namespace Engine {

class SceneObject;

// Plays clips on several tracks and says where each channel stands. Where two tracks move the same channel the higher
// one counts; what no clip moves is at rest. Every change of a track blends from what was shown before.
//
// A call that a clip makes, or the one for its end, may change any track, also its own.
class Mixer {
public:
    // `rest`: where each channel is when nothing moves it.
    void Use(const ClipSet& clips, std::vector<Vec4> rest);

    // In place of all that the track holds. `whenOver` is called at the end of each round, and not at all when the
    // track is changed before.
    void Play(int track, const Clip& clip, bool loops, Callback<> whenOver = {});
    // From a moment of the clip, blending for so many seconds. Without a clip everything goes to rest.
    void PlayFrom(int track, const Clip* clip, float moment, float blend, Callback<> whenOver);
    // Behind what the track holds: when its last clip, or the round that it is in, is over. At once on an empty track.
    void Append(int track, const Clip& clip, bool loops, Callback<> whenOver = {});
    void Clear(int track);

    const Clip* Playing(int track) const;  // also one that has arrived at its end and stays there
    bool IsOver(int track) const;          // nothing on this track moves any more

    void Advance(float seconds, const SceneObject& object);  // whose components have the methods that clips call

    Vec4 operator[](int channel) const { return _shown[channel].value; }
    bool IsMoved(int channel) const { return _shown[channel].isMoved; }  // by a clip, or just on its way to rest

private:
    struct Part {
        const Clip* clip;
        bool loops;
        Callback<> whenOver;
        float time = 0;
        float calledUpTo = -1;  // of its calls
        bool isOver = false;
    };
    struct Track {
        std::vector<Part> parts;  // the one that plays, then those that wait
        int changes = 0;          // by code
    };
    struct Shown {
        Vec4 value, from, target;
        float blend = 0, blendLeft = 0;
        bool isNew = false;       // the change that it blends from
        bool isSettling = false;  // hasn't shown yet where the last change leads
        bool isMoved = false;
    };

    Track& At(int track);
    void Blend(const Clip* before, const Clip* after, float seconds);
    void AdvanceTrack(int track, float seconds, const SceneObject& object);
    bool MakeCalls(int track, const SceneObject& object);
    void Mix();

    const ClipSet* _clips = nullptr;
    std::vector<Vec4> _rest;
    std::vector<Shown> _shown;
    std::vector<Track> _tracks;
};

}  // namespace Engine
