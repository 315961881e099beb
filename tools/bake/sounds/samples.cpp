/*
 * Shapes sounds as plain floats and converts them to and from what is stored. PrintedSamples takes
 * in raw output of a program, the methods of Samples change it in place, and EncodeOgg makes an
 * Ogg Vorbis file of it in memory. ReadRecording goes the other way for finished files: it keeps
 * their bytes as they are, reads length and notes from them, and refuses one without a proper end.
 */
#include "tools/bake/sounds/samples.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <numeric>
#include <stdexcept>

#include "tools/bake/files.h"

namespace Bake {
namespace {

constexpr float Highest = 0.84f;  // leaves room for what encoding adds

using SoundFile = std::unique_ptr<SNDFILE, int (*)(SNDFILE*)>;

// Takes over the file, which is closed with the result. Without a file there is no handle to ask,
// so the error comes from the library's global state.
SoundFile Opened(SNDFILE* file, const std::string& name) {
    if (!file) throw std::runtime_error(name + ": " + sf_strerror(nullptr));
    return {file, sf_close};
}

// Writes to the end of a text: a file on a full disk would lose its own end.
SF_VIRTUAL_IO InMemory() {
    // The user data of libsndfile is the string itself. Its position is always its size: seeking
    // changes nothing, and each write appends.
    constexpr sf_vio_tell size = [](void* file) { return sf_count_t(static_cast<std::string*>(file)->size()); };
    constexpr sf_vio_seek stay = [](sf_count_t, int, void* file) { return size(file); };
    constexpr sf_vio_read nothing = [](void*, sf_count_t, void*) { return sf_count_t(0); };
    constexpr sf_vio_write add = [](const void* bytes, sf_count_t count, void* file) {
        static_cast<std::string*>(file)->append(static_cast<const char*>(bytes), std::size_t(count));
        return count;
    };
    return {size, stay, nothing, add, size};
}

// The last page of an Ogg file says that it is the last, and how long it is: a file that was cut off ends otherwise.
bool HasEnd(std::string_view ogg) {
    constexpr std::size_t flags = 5, count = 26, head = 27;
    const std::size_t last = ogg.rfind("OggS");
    if (last == ogg.npos || ogg.size() < last + head) return false;
    // The byte at count says how many lengths follow the head; their sum is the size of the
    // content. The check above keeps that byte within the text.
    const std::string_view page = ogg.substr(last), lengths = page.substr(head, std::uint8_t(page[count]));
    const auto add = [](std::size_t sum, char length) { return sum + std::uint8_t(length); };
    // Lengths of 255 and 10 make 27 + 2 + 265 = 294 bytes. They are read as unsigned, since a char
    // may be negative.
    const std::size_t whole = std::accumulate(lengths.begin(), lengths.end(), head + lengths.size(), add);
    return page[flags] & 4 && page.size() >= whole;
}

float PeakOf(const std::vector<float>& values) {
    float peak = 0;
    for (const float value : values) peak = std::max(peak, std::abs(value));
    return peak;
}

}  // namespace

// Silence is measured against the sound's own peak, so a quiet sound isn't cut more than a loud
// one.
void Samples::Trim() {
    const float silence = PeakOf(values) * 0.006f;
    const auto isHeard = [silence](float value) { return std::abs(value) > silence; };
    // A hundredth of a second, counted in values: 882 for two channels at 44100. Four times as
    // much is kept after the end.
    const std::size_t room = std::size_t(rate / 100 * channels);  // a soft start isn't cut into
    const std::size_t first = std::size_t(std::ranges::find_if(values, isHeard) - values.begin());
    const std::size_t last = std::size_t(values.rend() - std::find_if(values.rbegin(), values.rend(), isHeard));
    // Rounded down to a whole frame, or the channels would change places: in stereo, 1001 - 882 =
    // 119 becomes 118.
    const std::size_t begin = (first > room ? first - room : 0) / std::size_t(channels) * std::size_t(channels);
    const std::size_t end = std::min(values.size(), last + 4 * room);
    // In a long sound of nothing but silence, first is the size and last is 0, so it stays as it
    // is.
    if (begin >= end) return;
    // The end goes first, as cutting the beginning would shift it.
    values.erase(values.begin() + std::ptrdiff_t(end), values.end());
    values.erase(values.begin(), values.begin() + std::ptrdiff_t(begin));
}

void Samples::SetLoudness(double decibels) {
    // The mean of the louder half of all twentieths of a second: pauses and long tails don't count. An ear collects for
    // a fifth of a second, so what is shorter has to be stronger.
    constexpr std::size_t FifthOfASecond = 4;
    const std::size_t part = std::size_t(rate / 20 * channels);
    std::vector<double> energies;
    for (std::size_t start = 0; start < values.size(); start += part) {
        const std::size_t end = std::min(values.size(), start + part);
        double energy = 0;
        for (std::size_t i = start; i < end; ++i) energy += double(values[i]) * values[i];
        // Divided by a full part even if the last one is shorter, so a short rest counts as
        // quieter.
        energies.push_back(energy / double(part));
    }
    std::ranges::sort(energies, std::greater());
    // A sound of a single part gets three zeros beside it. Its mean falls to a quarter, which
    // doubles the gain.
    energies.resize(std::max(FifthOfASecond, (energies.size() + 1) / 2));
    double mean = 0;
    for (const double energy : energies) mean += energy / double(energies.size());
    // Silence has no level to raise, and the division below would be by zero.
    if (mean <= 0) return;

    const float wanted = float(std::pow(10, decibels / 20) / std::sqrt(mean));
    // For -20 decibels, a level of 0.05 asks for a gain of 2. With a peak of 0.6 only 0.84 / 0.6 =
    // 1.4 is given, so such a sound ends up softer than asked.
    const float gain = std::min(wanted, Highest / PeakOf(values));
    for (float& value : values) value *= gain;
}

// Both fades rise from 0 at the outermost frame towards 1 inside; the one at the end counts its
// frames backwards. A hundredth of a second at 44100 is 441 frames, and 0 seconds change nothing.
void Samples::Fade(double in, double out) {
    const std::size_t length = Length();
    const auto fade = [&](double seconds, auto frameAt) {
        const std::size_t count = std::min(length, std::size_t(seconds * rate));
        for (std::size_t i = 0; i < count; ++i) {
            for (int channel = 0; channel < channels; ++channel) {
                values[frameAt(i) * std::size_t(channels) + std::size_t(channel)] *= float(i) / float(count);
            }
        }
    };
    fade(in, [](std::size_t i) { return i; });
    fade(out, [length](std::size_t i) { return length - 1 - i; });
}

Samples PrintedSamples(std::string_view printed, int channels) {
    Samples samples{44100, channels, std::vector<float>(printed.size() / sizeof(float))};
    // Copied, not cast, as the text needn't be aligned for floats. Bytes left over at the end that
    // don't fill a float are dropped.
    std::memcpy(samples.values.data(), printed.data(), samples.values.size() * sizeof(float));
    return samples;
}

std::string EncodeOgg(const Samples& samples) {
    std::string ogg;
    SF_VIRTUAL_IO memory = InMemory();
    SF_INFO info{};
    info.samplerate = samples.rate;
    info.channels = samples.channels;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    {
        // Closing writes the last of the file, so the text is complete only after this block. It
        // and the callbacks have to outlive the handle.
        const SoundFile opened = Opened(sf_open_virtual(&memory, SFM_WRITE, &info, &ogg), "A sound");
        double quality = 0.5;
        // Has to come before the first samples are written.
        sf_command(opened.get(), SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
        constexpr std::size_t Block = 4096;  // the encoder keeps a whole block on its stack
        // 10000 frames go in as 4096, 4096 and 1808.
        for (std::size_t at = 0; at < samples.Length(); at += Block) {
            const std::size_t count = std::min(Block, samples.Length() - at);
            sf_writef_float(opened.get(), &samples.values[at * std::size_t(samples.channels)], sf_count_t(count));
        }
    }
    return ogg;
}

Recording ReadRecording(const std::string& file) {
    SF_INFO info{};
    const SoundFile opened = Opened(sf_open(file.c_str(), SFM_READ, &info), file);
    std::string ogg = ReadFile(file);
    if (!HasEnd(ogg)) throw std::runtime_error(file + ": the recording is cut off");
    // A note that the file doesn't have becomes an empty text. The title holds the fingerprint,
    // the comment the marks.
    const auto text = [&](int kind) {
        const char* found = sf_get_string(opened.get(), kind);
        return std::string(found ? found : "");
    };
    return {std::move(ogg), double(info.frames) / info.samplerate, text(SF_STR_TITLE), text(SF_STR_COMMENT)};
}

}  // namespace Bake
