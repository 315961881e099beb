/*
 * Moves the clips of each track forward and works out one value for each channel from them. Use
 * comes first, since Blend and Mix reach by channel number into what it sets up. Play, PlayFrom,
 * Append and Clear change the tracks and note where a blend starts; the shown values follow at the
 * next Advance, which steps track by track and then mixes. The counter of changes tells a running
 * step that a callback has replaced what it was working on.
 */
#include "engine/figure/clips/mixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/log.h"
#include "engine/scene/text/json_fields.h"

namespace Engine {
namespace {

constexpr float tolerance = 1e-5f;  // sums of frames miss the end by a little

}  // namespace

void Mixer::Use(const ClipSet& clips, std::vector<Vec4> rest) {
    _clips = &clips;
    _rest = std::move(rest);
    _shown.clear();
    for (const Vec4& value : _rest) _shown.push_back({value, value, value});
    // The old parts point to clips of the former set. Raising the counter also ends a step that is
    // under way on the track.
    for (Track& track : _tracks) {
        track.parts.clear();
        ++track.changes;
    }
}

Mixer::Track& Mixer::At(int track) {
    if (track >= int(_tracks.size())) _tracks.resize(track + 1);
    return _tracks[track];
}

void Mixer::Play(int track, const Clip& clip, bool loops, Callback<> whenOver) {
    Clear(track);
    Append(track, clip, loops, std::move(whenOver));
}

void Mixer::PlayFrom(int track, const Clip* clip, float moment, float blend, Callback<> whenOver) {
    Blend(Playing(track), clip, blend);
    Track& changed = At(track);
    changed.parts.clear();
    // calledUpTo lies just before the moment, so a call exactly there is still made, while earlier
    // ones are left out.
    if (clip) changed.parts.push_back({clip, clip->loops, std::move(whenOver), moment, moment - tolerance});
    ++changed.changes;
}

void Mixer::Append(int track, const Clip& clip, bool loops, Callback<> whenOver) {
    Track& changed = At(track);
    // A track that holds something blends later, when AdvanceTrack comes to the new part. The
    // counter stays as it is, so a callback that appends doesn't break off the step.
    if (changed.parts.empty()) Blend(nullptr, &clip, clip.blend);
    changed.parts.push_back({&clip, loops, std::move(whenOver)});
}

void Mixer::Clear(int track) {
    Track& changed = At(track);
    // Play blends again right after this: channels of both clips then take the blend of the new
    // one, the others keep that of the old one.
    if (!changed.parts.empty()) Blend(changed.parts[0].clip, nullptr, changed.parts[0].clip->blend);
    changed.parts.clear();
    ++changed.changes;
}

const Clip* Mixer::Playing(int track) const {
    const bool isEmpty = track >= int(_tracks.size()) || _tracks[track].parts.empty();
    return isEmpty ? nullptr : _tracks[track].parts[0].clip;
}

bool Mixer::IsOver(int track) const { return !Playing(track) || _tracks[track].parts[0].isOver; }

// From here on, what these clips move comes softly from where it is now.
void Mixer::Blend(const Clip* before, const Clip* after, float seconds) {
    for (const Clip* clip : {before, after}) {
        if (!clip) continue;
        for (const Curve& curve : clip->curves) {
            Shown& shown = _shown[curve.channel];
            shown.from = shown.value;
            shown.blend = shown.blendLeft = seconds;
            shown.isSettling = shown.isNew = true;
        }
    }
}

void Mixer::Advance(float seconds, const SceneObject& object) {
    // Before the tracks, so that a blend which starts during this step still has its whole time.
    for (Shown& shown : _shown) shown.blendLeft = std::max(0.f, shown.blendLeft - seconds);
    for (int track = 0; track < int(_tracks.size()); ++track) AdvanceTrack(track, seconds, object);
    Mix();
}

void Mixer::AdvanceTrack(int track, float seconds, const SceneObject& object) {
    const int changes = _tracks[track].changes;
    while (!_tracks[track].parts.empty()) {
        if (Part& part = _tracks[track].parts[0]; !part.isOver) {
            const float from = part.time, length = part.clip->seconds;
            const bool ends = from + seconds + tolerance >= length;
            // With 0.1 seconds to go from 0.35 in a clip of 0.4, the time becomes 0.4 and 0.05 is
            // left for what follows.
            part.time = ends ? length : from + seconds;
            seconds = std::max(0.f, seconds - (part.time - from));
            if (!MakeCalls(track, object) || !ends) return;

            Part& ended = _tracks[track].parts[0];  // a call may have put another one behind it
            ended.isOver = true;
            // A copy, as the callback may clear the parts and with them the one that holds it.
            const Callback<> whenOver = ended.whenOver;
            Guarded("The end of a clip", whenOver.Owner().Get(), whenOver);
            if (_tracks[track].changes != changes) return;
        }
        std::vector<Part>& parts = _tracks[track].parts;
        const bool isStill = parts[0].clip->seconds <= tolerance;
        if (parts.size() > 1) {
            Blend(parts[0].clip, parts[1].clip, parts[1].clip->blend);
            parts.erase(parts.begin());
        } else {
            if (!parts[0].loops) return;
            parts[0].time = 0;
            parts[0].calledUpTo = -1;
            parts[0].isOver = false;
        }
        if (isStill) return;  // it has its frame: poses that follow each other would never come to an end
    }
}

// Makes the calls that the clip has come to. False when one of them has changed the track: then nothing more of this
// clip counts.
bool Mixer::MakeCalls(int track, const SceneObject& object) {
    const int changes = _tracks[track].changes;
    const Clip& clip = *_tracks[track].parts[0].clip;
    const float to = _tracks[track].parts[0].time + tolerance;
    // A call falls into just one step of a round: after a step to 0.5 the next one starts at 0.5
    // plus the tolerance. Noted before the calls are made, as these may do away with the part.
    const float from = std::exchange(_tracks[track].parts[0].calledUpTo, to);
    for (const Clip::Call& call : clip.calls) {
        if (call.time <= from || call.time > to) continue;
        const auto method = FindMethod(object, call.method);
        if (method && *method->takes == typeid(void())) {
            Guarded("A call of a clip", &object, std::any_cast<Callback<>>(method->callback));
        } else {
            Log::Error(&object,
                       "{0}: the clip \"{1}\" calls {2}, but no component there has such a method: nothing happens",
                       object.Path(), clip.name, call.method);
        }
        if (_tracks[track].changes != changes) return false;
    }
    return true;
}

void Mixer::Mix() {
    for (std::size_t i = 0; i < _shown.size(); ++i) {
        Shown& shown = _shown[i];
        // Counts as moved once more after the blend has run out, so that the last step onto the
        // target is seen too.
        shown.isMoved = shown.isSettling;
        shown.isSettling = shown.blendLeft > 0;
        shown.target = _rest[i];
    }
    // Tracks go upwards and overwrite, so the highest one whose curve has begun counts.
    for (const Track& track : _tracks) {
        if (track.parts.empty()) continue;
        for (const Curve& curve : track.parts[0].clip->curves) {
            if (!curve.HasBegun(track.parts[0].time)) continue;
            _shown[curve.channel].target = curve.At(track.parts[0].time);
            _shown[curve.channel].isMoved = true;
        }
    }
    for (std::size_t i = 0; i < _shown.size(); ++i) {
        Shown& shown = _shown[i];
        const ClipSet::Channel& channel = _clips->channels[i];
        if (std::exchange(shown.isNew, false) && channel.name.ends_with("angle")) {  // nobody turns back a whole turn
            // From 350 to 10: the remainder of 340 is -20, so it starts at -10 and turns by 20
            // degrees.
            shown.from.x = shown.target.x + std::remainder(shown.from.x - shown.target.x, 360.f);
        }
        // Other kinds than numbers change at once. A blendLeft above 0 also means that the
        // division by blend is possible.
        const bool isBlending = shown.blendLeft > 0 && channel.kind == ClipSet::Channel::Kind::Numbers;
        shown.value = shown.target;
        if (isBlending) {
            shown.value = Lerp(shown.from, shown.target, Eased(Ease::InOutSine, 1 - shown.blendLeft / shown.blend));
        }
    }
}

}  // namespace Engine
