/*
 * Turns the timed marks of a voice clip into mouth frames that fill the line from its start to its
 * end. A config that comes without frames builds them once it is enabled, from the first clip of
 * its audio; frames from its own text take precedence. GetFrame then serves them by index.
 */
#include "hub/characters/lip_sync/lip_sync_config.h"

#include <algorithm>
#include <array>

#include "core/audio/audio_config.h"
#include "engine/data/content.h"

namespace Tidewell::LipSync {

using namespace Engine;

static const Registered<LipSyncConfig> registered;

namespace {

struct Shape {
    LipSyncPhonetic phonetic;
    std::array<std::string_view, 6> sounds;
};
constexpr Shape shapes[] = {
    {LipSyncPhonetic::AI, {"aa", "ae", "ah", "ax", "ay", "aw"}},
    {LipSyncPhonetic::E, {"eh", "ey", "ih", "iy", "er"}},
    {LipSyncPhonetic::O, {"ao", "ow", "oy"}},
    {LipSyncPhonetic::U, {"uh", "uw"}},
    {LipSyncPhonetic::WQ, {"w", "r"}},
    {LipSyncPhonetic::L, {"l", "th", "dh"}},
    {LipSyncPhonetic::FV, {"f", "v"}},
    {LipSyncPhonetic::MBP, {"m", "b", "p"}},
    {LipSyncPhonetic::Rest, {"pau"}},
};

// A sound that is in no row, such as "s", gets the ETC shape.
LipSyncPhonetic PhoneticOf(std::string_view sound) {
    const auto* found = std::ranges::find_if(
        shapes, [&](const Shape& shape) { return std::ranges::find(shape.sounds, sound) != shape.sounds.end(); });
    return found == std::end(shapes) ? LipSyncPhonetic::ETC : found->phonetic;
}

}  // namespace

std::vector<LipSyncFrame> FramesOf(const SoundClip& line) {
    std::vector<LipSyncFrame> frames;
    const auto add = [&](float start, float end, LipSyncPhonetic phonetic, const std::string& word) {
        frames.push_back({.startTime = start, .endTime = end, .phonetic = phonetic, .word = word});
    };
    std::string word;
    float spokenUntil = 0;
    for (const SoundClip::Mark& mark : line.marks) {
        if (mark.label.starts_with('=')) {
            word = mark.label.substr(1);
            continue;
        }
        if (mark.start > spokenUntil) add(spokenUntil, mark.start, LipSyncPhonetic::Rest, {});
        add(mark.start, mark.end, PhoneticOf(mark.label), word);
        spokenUntil = mark.end;
    }
    if (spokenUntil < line.seconds) add(spokenUntil, line.seconds, LipSyncPhonetic::Rest, {});
    return frames;
}

void LipSyncFrame::Describe(Fields& field) {
    field("m_startFrame", startFrame);
    field("m_endFrame", endFrame);
    field("m_startTime", startTime);
    field("m_endTime", endTime);
    field("m_phonetic", phonetic);
    field("m_word", word);
}

bool LipSyncFrame::Contains(double seconds) const {
    // Both ends count, so a time on the border of two frames is in both, and a frame with swapped
    // times still works.
    return seconds >= std::min(startTime, endTime) && seconds <= std::max(startTime, endTime);
}

void LipSyncConfig::Describe(Fields& field) {
    FIELDS(field, m_lipsyncDataPath, m_audioConfigReference, m_fps, m_totalFrames, m_duration, m_copy, m_frames);
}

void LipSyncConfig::OnEnabled() {
    if (!m_frames.empty()) return;
    const auto* audio = Content::Find<Audio::AudioConfig>(m_audioConfigReference.Key());
    const SoundClip* line = audio && audio->TotalClips() > 0 ? audio->GetAudioClip(0) : nullptr;
    if (line) m_frames = FramesOf(*line);
}

const LipSyncFrame* LipSyncConfig::GetFrame(int id) const {
    // The id must not be negative, as only the upper end is checked.
    if (m_frames.empty()) return nullptr;
    return &m_frames[id < totalFrames() ? std::size_t(id) : 0];
}

}  // namespace Tidewell::LipSync
