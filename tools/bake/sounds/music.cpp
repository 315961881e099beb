#include <algorithm>
#include <cmath>

#include "tools/bake/bakery.h"
#include "tools/bake/command.h"
#include "tools/bake/files.h"
#include "tools/bake/packages.h"
#include "tools/bake/sounds/samples.h"
#include "tools/bake/sounds/sound.h"

namespace Bake {
namespace {

constexpr int Version = 3;        // count up when the same tune sounds different than before
constexpr double Loudness = -32;  // voices stand at least 12 above it

// The number after the last of these names in the text.
double LastNumber(const std::string& text, const std::string& name) {
    const std::size_t at = text.rfind(name);
    if (at == text.npos) throw std::runtime_error("the tune has no \"" + name + "\"");
    return std::stod(text.substr(at + name.size()));
}

// From the first beat to where the tune begins again: whole beats, since the file ends a little after the last one.
double SecondsOf(const std::string& midi, const Scratch& scratch) {
    const std::string events = scratch.Run({"mftext", midi});
    const double beat = LastNumber(events, "microseconds-per-MIDI-quarter-note=") / 1e6;
    return std::floor(LastNumber(events, "Time=") / LastNumber(events, "division=")) * beat;
}

// What still sounds after the last beat goes on over the first ones, so that nobody hears where the tune begins.
void CloseLoop(Samples& samples, double seconds) {
    const std::size_t length = std::size_t(std::llround(seconds * samples.rate)) * std::size_t(samples.channels);
    for (std::size_t i = length; i < samples.values.size(); ++i) samples.values[i % length] += samples.values[i];
    samples.values.resize(length);
}

// Throws what abc2midi has remarked on a line: an error, or a bar that is too long or too short.
void NameMistake(const Source& tune, const std::string& remarks) {
    constexpr std::string_view Place = " in line-char ";
    const std::size_t remark = remarks.find(Place);
    if (remark == remarks.npos) return;
    const std::string what = remarks.substr(remark + Place.size(), remarks.find('\n', remark) - remark - Place.size());
    throw std::runtime_error(tune.file + ":" + std::to_string(std::stoi(what)) + ": " +
                             what.substr(what.find(':') + 2));
}

Samples Play(const Source& tune) {
    const Scratch scratch;
    const std::string abc = scratch.File("tune.abc"), midi = scratch.File("tune.mid");
    WriteFile(abc, tune.text);
    std::string remarks;
    try {
        remarks = scratch.Run({"abc2midi", abc, "-o", midi});
    } catch (const std::runtime_error& failure) {  // some of its versions fail at a mistake, others only name it
        NameMistake(tune, failure.what());
        throw;
    }
    NameMistake(tune, remarks);
    const std::string font = DebianFile("fluidr3mono-gm-soundfont", "FluidR3Mono_GM.sf3").string();
    const double seconds = SecondsOf(midi, scratch);
    if (seconds == 0) throw std::runtime_error(tune.file + ":1: is shorter than a beat");
    // Of the font's instruments it unpacks only those that play.
    const std::string played =
        scratch.Run({"fluidsynth", "-ni", "-q", "-o", "synth.dynamic-sample-loading=1", "-r", "44100", "-g", "0.6",
                     "-O", "float", "-T", "raw", "-F", "/dev/stdout", font, midi});
    Samples samples = PrintedSamples(played, 2);
    CloseLoop(samples, seconds);
    return samples;
}

}  // namespace

std::vector<Sound> BakeMusic(Bakery& bakery) {
    std::vector<Sound> sounds;
    for (const Source* source : bakery.sources.In("music")) {
        const std::string key = "music/" + source->Key();
        sounds.push_back({key, source, Fingerprint(Version, key, source->text), {}});
    }
    bakery.ForEach(sounds, [&](Sound& sound) {
        if (sound.IsKept(bakery.output)) return;
        Samples samples = Play(*sound.source);
        samples.SetLoudness(Loudness);
        sound.Keep(bakery.output, samples, true);
    });
    return sounds;
}

}  // namespace Bake
