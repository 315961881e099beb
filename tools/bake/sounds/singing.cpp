/*
 * Lays spoken sounds onto the notes of a tune and rebuilds the voice at their pitch. Sing reads
 * the tune, checks that there is one vowel for each note, measures the waves of the speech and
 * lets Arrange give each sound its new place. It then adds overlapping grains of the old samples
 * into a new buffer, spaced by the pitch of the note. The marks go through the same arrangement at
 * the end, so they still fit the samples. Arrange indexes notes by vowel, so it depends on that
 * count having been checked.
 */
#include "tools/bake/sounds/singing.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <set>
#include <stdexcept>
#include <vector>

#include "tools/bake/sounds/speech.h"

namespace Bake {
namespace {

struct Note {
    double start = 0, end = 0;  // seconds
    double pitch = 0;           // hertz
};

// A note is read in a fixed order: signs, letter, octave marks, digits, slashes. The loops that
// look ahead may reach tune[tune.size()], which is a null character for std::string and ends them.
std::vector<Note> ReadTune(const std::string& tune, double beat) {
    std::vector<Note> notes;
    double time = 0;
    for (std::size_t at = 0; at < tune.size();) {
        double semitones = 0;
        for (; tune[at] == '^' || tune[at] == '_'; ++at) semitones += tune[at] == '^' ? 1 : -1;
        const char name = tune[at++];
        // Spaces and bar lines take no time.
        if (name == ' ' || name == '|') continue;
        constexpr std::string_view names = "CDEFGABcdefgab";
        constexpr int heights[] = {0, 2, 4, 5, 7, 9, 11, 12, 14, 16, 17, 19, 21, 23};
        const std::size_t height = names.find(name);
        // A rest also has no height, but its height is never used as an index, since only real
        // notes are pushed below.
        if (name != 'z' && height == names.npos) {
            throw std::runtime_error(std::string("\"") + name + "\" is no note in \"" + tune + "\"");
        }
        for (; tune[at] == ',' || tune[at] == '\''; ++at) semitones += tune[at] == ',' ? -12 : 12;
        double beats = 0;
        for (; std::isdigit(tune[at]); ++at) beats = 10 * beats + (tune[at] - '0');
        // No number means one beat, so "z/" lasts half a beat and "G3/" one and a half.
        if (beats == 0) beats = 1;
        for (; tune[at] == '/'; ++at) beats /= 2;
        const double end = time + beats * beat;
        // 261.626 Hz is middle C and twelve semitones double it: "A" has height 9 and gets about
        // 440 Hz, "A," about 220 Hz. A rest only moves the time on, which leaves a gap between
        // notes.
        if (name != 'z') notes.push_back({time, end, 261.626 * std::pow(2, (semitones + heights[height]) / 12)});
        time = end;
    }
    return notes;
}

bool IsVowel(const std::string& sound) {
    static const std::set<std::string> vowels{"aa", "ae", "ah", "ao", "aw", "ax", "ay", "eh",
                                              "er", "ey", "ih", "iy", "ow", "oy", "uh", "uw"};
    return vowels.contains(sound);
}

// Whatever isn't listed counts as voiced, vowels included.
bool HasVoice(const std::string& sound) {
    static const std::set<std::string> others{"ch", "f", "hh", "k", "p", "s", "sh", "t", "th"};
    return !others.contains(sound);
}

// A sound, from where it was spoken to where it is sung.
struct Moved {
    double from, fromEnd, to, toEnd;
    bool hasVoice;
    std::size_t note;
};

// Vowels fill their notes. What lies between two of them keeps its length, up to a part of the time that there is.
std::vector<Moved> Arrange(const std::vector<Utterance::Mark>& sounds, const std::vector<Note>& notes) {
    std::vector<Moved> arranged;
    std::size_t next = 0;  // note
    double free = 0;       // the end of what is arranged
    for (std::size_t i = 0; i < sounds.size();) {
        // Gathers the run of consonants before the next vowel, with their spoken length; the run
        // may be empty.
        std::size_t vowel = i;
        double length = 0;
        for (; vowel < sounds.size() && !IsVowel(sounds[vowel].label); ++vowel) {
            length += sounds[vowel].end - sounds[vowel].start;
        }
        const bool isLast = vowel == sounds.size();
        const std::size_t before = next > 0 ? next - 1 : 0;
        const double room = isLast ? notes[before].end - free : notes[next].start - free;
        // The vowel before gives some of its time, or there is a rest.
        const double rest = isLast || next == 0 ? 0 : std::max(0.0, notes[next].start - notes[before].end);
        // Before the first note there is only the time since 0, so a tune without a rest at its
        // start squeezes its first consonants to nothing. Later they may take the rest and 45% of
        // the note before. With notes at 0 to 0.5 and from 0.5 on, that is 0.225 s: consonants of
        // 0.3 s are squeezed by 0.75 and start at 0.275.
        const double most = next == 0 ? room : std::max(rest + 0.45 * (notes[before].end - notes[before].start), 0.02);
        const double squeeze = length > most ? most / length : 1;
        double to = (isLast ? notes[before].end : notes[next].start) - length * squeeze;
        // The last one arranged is the vowel before. It ends where the consonants begin, but not
        // after its own note, so a long rest stays silent.
        if (!arranged.empty()) arranged.back().toEnd = std::min(to, notes[before].end);
        for (; i < vowel; ++i) {
            const double end = to + (sounds[i].end - sounds[i].start) * squeeze;
            // Consonants after the last vowel have no next note and stay with the last one.
            arranged.push_back(
                {sounds[i].start, sounds[i].end, to, end, HasVoice(sounds[i].label), std::min(next, notes.size() - 1)});
            to = end;
        }
        if (isLast) break;
        // The vowel gets its whole note for now; the next round shortens it if consonants follow.
        arranged.push_back({sounds[i].start, sounds[i].end, notes[next].start, notes[next].end, true, next});
        free = notes[next].end;
        ++next;
        ++i;
    }
    return arranged;
}

// How long a wave of the voice lasts around a place, in samples; 0 where there is none.
std::vector<int> FindWaves(const std::vector<float>& values, int rate, int step) {
    // Looks for voices between 90 and 400 Hz: at 16000 samples a second, waves of 40 to 177
    // samples.
    const int shortest = rate / 400, longest = rate / 90;
    std::vector<int> waves;
    for (int at = 0; at < int(values.size()); at += step) {
        // Moves the window back near the end, so that two of the longest waves and a shift still
        // fit into the samples.
        const int from = std::clamp(at - longest, 0, std::max(0, int(values.size()) - 3 * longest));
        int best = 0;
        // A place whose best likeness stays at or below this counts as having no voice.
        double bestLikeness = 0.55;
        for (int wave = shortest; wave <= longest && from + 2 * longest + wave < int(values.size()); ++wave) {
            // The tiny start values keep silence from dividing by zero.
            double product = 0, first = 1e-9, second = 1e-9;
            for (int i = from; i < from + 2 * longest; i += 2) {
                const double a = values[std::size_t(i)], b = values[std::size_t(i + wave)];
                product += a * b;
                first += a * a;
                second += b * b;
            }
            // A little less for long ones: twice the wave is as like as the wave itself.
            const double likeness = product / std::sqrt(first * second) * (1 - 0.1 * wave / longest);
            if (likeness > bestLikeness) {
                bestLikeness = likeness;
                best = wave;
            }
        }
        waves.push_back(best);
    }
    return waves;
}

}  // namespace

// The voice is taken apart into single waves, which are laid down again as close as the note wants them.
void Sing(Utterance& spoken, const std::string& tune, double beat, double faster) {
    // Playing faster shortens notes and raises their pitch, so both are changed the other way
    // first. With `faster` 1.25, a beat of 0.5 s is sung for 0.625 s, and 440 Hz is sung at 352
    // Hz.
    std::vector<Note> notes = ReadTune(tune, beat * faster);
    std::vector<Utterance::Mark> sounds;
    // Marks with "=" are words; they cover the same time as their sounds and would be arranged
    // twice.
    for (const Utterance::Mark& mark : spoken.marks) {
        if (!mark.label.starts_with('=')) sounds.push_back(mark);
    }
    const auto syllables = std::size_t(std::ranges::count_if(sounds, [](const auto& s) { return IsVowel(s.label); }));
    if (notes.empty() || syllables != notes.size()) {
        throw std::runtime_error("\"" + spoken.text + "\" has " + std::to_string(syllables) + " syllables for " +
                                 std::to_string(notes.size()) + " notes");
    }
    for (Note& note : notes) note.pitch /= faster;

    // Refers to the samples that are replaced below, so it must not be read after that.
    const std::vector<float>& from = spoken.samples.values;
    const int rate = spoken.samples.rate, step = rate / 200;
    const std::vector<int> waves = FindWaves(from, rate, step);
    // The extra tenth of a second lets the last grains fade out.
    std::vector<float> sung(std::size_t((notes.back().end + 0.1) * rate));
    const std::vector<Moved> arranged = Arrange(sounds, notes);
    for (const Moved& sound : arranged) {
        double at = sound.to * rate;
        while (at < sound.toEnd * rate) {
            // How far through the sung sound this grain is; the source is read equally far through
            // the spoken one. A longer note therefore repeats waves instead of stretching them.
            const double part = (at / rate - sound.to) / (sound.toEnd - sound.to);
            const double source = (sound.from + part * (sound.fromEnd - sound.from)) * rate;
            const int known = waves[std::min(waves.size() - 1, std::size_t(source) / std::size_t(step))];
            const bool isSung = sound.hasVoice && known > 0;
            // Without a voice, grains simply follow each other every 5 ms.
            const int wave = isSung ? known : rate / 200;
            // The middle of a grain lies on the loudest place of its wave, so that all waves begin alike.
            int middle = int(source);
            if (isSung) {
                for (int i = int(source) - wave / 2; i < int(source) + wave / 2; ++i) {
                    if (i >= 0 && i < int(from.size()) &&
                        (middle < 0 ||
                         from[std::size_t(i)] > from[std::size_t(std::clamp(middle, 0, int(from.size()) - 1))]))
                        middle = i;
                }
            }
            for (int i = -wave; i < wave; ++i) {
                const int a = middle + i, b = int(at) + i;
                if (a < 0 || b < 0 || a >= int(from.size()) || b >= int(sung.size())) continue;
                // A grain spans two waves, with full weight in its middle and none at its edges.
                // Grains exactly one wave apart add up to a weight of 1.
                const double weight = 0.5 + 0.5 * std::cos(std::numbers::pi * i / wave);
                sung[std::size_t(b)] += float(weight * from[std::size_t(a)]);
            }
            // Negative for consonants before the beat, so they don't quiver. A held note starts to
            // after a quarter of a second as it will be heard, by 0.8% up and down, 5.5 times a
            // second.
            const double age = at / rate - notes[sound.note].start;
            const double quiver =
                age > 0.25 * faster ? 1 + 0.008 * std::sin(2 * std::numbers::pi * 5.5 * age / faster) : 1;
            // This distance makes the pitch: at 16000 samples a second, waves of 100 samples laid
            // 80 apart rise from 160 to 200 Hz.
            at += isSung ? rate / (notes[sound.note].pitch * quiver) : wave;
        }
    }
    spoken.samples.values = std::move(sung);

    // Where each moment of the speech has gone.
    const auto moved = [&](double time) {
        // The first sound that ends at or after the time decides. A time in a pause before it is
        // clamped to its start.
        for (const Moved& sound : arranged) {
            if (time <= sound.fromEnd + 1e-6) {
                const double part = std::clamp((time - sound.from) / (sound.fromEnd - sound.from), 0.0, 1.0);
                return sound.to + part * (sound.toEnd - sound.to);
            }
        }
        return notes.back().end;
    };
    for (Utterance::Mark& mark : spoken.marks) {
        mark.end = moved(mark.end);
        // A start often equals the end of the sound before. The small step puts it into the sound
        // that begins there, while an end stays with the one that closes.
        mark.start = moved(mark.start + 1e-4);
    }
}

}  // namespace Bake
