#include <algorithm>
#include <cmath>

#include "tools/bake/bakery.h"
#include "tools/bake/sounds/singing.h"
#include "tools/bake/sounds/sound.h"
#include "tools/bake/sounds/speech.h"

using Engine::Json;

namespace Bake {
namespace {

constexpr int Version = 1;  // count up when the same line sounds different than before
constexpr double Loudness = -19;

// A line of somebody's voice. A pitch above the grown-up's own makes the speaker smaller, one below it bigger: sound
// and size of the mouth change together, as they do in nature.
struct Line {
    Sound sound;
    Utterance utterance;
    double pitch = 0;    // semitones
    std::string part;    // the only word that stays of it; empty: all
    double seconds = 0;  // that this word lasts; 0: as it was spoken
    std::string tune;    // that it is sung to; empty: it is spoken
    double beat = 0.5;   // seconds
    double pause = 0;    // seconds of silence that belong to it, at its end
};

// { "pitch": 4, "speed": 0.9, "lines": { "hello": "Hello!", "sound": { "say": "/b ax/", "speed": 0.7 } } }
// or a single line, named like the text: { "pitch": 4, "say": "Hello!" }
// A line that is sung has a tune: { "say": "Hello!", "sing": "G c2", "beat": 0.5 }
void ReadLines(const Source& source, Mistakes& mistakes, std::vector<Line>& lines) {
    const Json speaker = Json::Parse(source.text, source.file);
    const double pitch = speaker["pitch"].real, speed = speaker.Find("speed") ? speaker["speed"].real : 1;
    const auto add = [&](const Json& entry, std::string key) {
        Line line;
        line.pitch = pitch;
        line.utterance.text = entry.kind == Json::Kind::Object ? entry["say"].text : entry.text;
        line.utterance.speed = entry.Find("speed") ? entry["speed"].real : speed;
        line.part = entry["part"].text;
        line.seconds = entry["seconds"].real;
        line.tune = entry["sing"].text;
        line.pause = entry["pause"].real;
        if (const Json* beat = entry.Find("beat")) line.beat = beat->real;
        line.sound.key = std::move(key);
        line.sound.source = &source;
        line.sound.madeOf =
            Fingerprint(Version, line.sound.key, speaker["pitch"].Write(), entry.Write(), speaker["speed"].Write());
        try {
            if (line.utterance.text.empty()) throw std::runtime_error("\"" + line.sound.key + "\" says nothing");
            if (line.utterance.speed <= 0) throw std::runtime_error("a speed is more than 0");
            CheckSounds(line.utterance.text);
            lines.push_back(std::move(line));
        } catch (const std::exception& mistake) {
            mistakes.Add(source.file, entry.line, mistake.what());
        }
    };
    const std::string key = "voice/" + source.Key();
    if (speaker.Find("say")) add(speaker, key);
    for (const Json& entry : speaker["lines"].items) add(entry, key + "/" + entry.name);
}

// A sound by itself has the best voice where it was spoken within a sentence.
void KeepPart(Line& line, double faster) {
    Utterance& spoken = line.utterance;
    const auto part = std::ranges::find(spoken.marks, "=" + line.part, &Utterance::Mark::label);
    if (part == spoken.marks.end()) {
        throw std::runtime_error(line.sound.source->file + ":1: \"" + spoken.text + "\" doesn't say \"" + line.part +
                                 "\"");
    }
    const double start = part->start, end = part->end;
    const double seconds = line.seconds > 0 ? line.seconds * faster : end - start;
    const double times = seconds / (end - start);
    std::erase_if(spoken.marks, [&](const Utterance::Mark& mark) { return mark.start < start || mark.end > end; });
    for (Utterance::Mark& mark : spoken.marks) {
        mark.start = (mark.start - start) * times;
        mark.end = (mark.end - start) * times;
    }
    spoken.samples.Cut(start, end);
    spoken.samples.Stretch(seconds);
}

void SingLine(Line& line, double faster) {
    try {
        Sing(line.utterance, line.tune, line.beat, faster);
    } catch (const std::exception& mistake) {
        throw std::runtime_error(line.sound.source->file + ":1: " + mistake.what());
    }
}

float Milliseconds(double seconds) { return float(std::round(seconds * 1000) / 1000); }

void Finish(Line& line, Output& output) {
    Utterance& spoken = line.utterance;
    const double faster = std::pow(2, line.pitch / 12);
    if (!line.part.empty()) KeepPart(line, faster);
    if (!line.tune.empty()) SingLine(line, faster);
    spoken.samples.rate = int(std::lround(spoken.samples.rate * faster));
    const double cut = line.tune.empty() ? spoken.samples.Trim() : 0;  // a song keeps its time
    spoken.samples.SetLoudness(Loudness);
    spoken.samples.Fade(0.005, 0.03);

    Json marks = Json::List();
    const double length = spoken.samples.Seconds();
    for (const Utterance::Mark& spokenMark : spoken.marks) {
        Json mark = Json::List();
        for (const double time : {spokenMark.start, spokenMark.end}) {
            mark.Add(Milliseconds(std::clamp(time / faster - cut, 0.0, length)));
        }
        mark.Add(spokenMark.label);
        marks.Add(std::move(mark));
    }
    spoken.samples.values.resize(spoken.samples.values.size() + std::size_t(line.pause * spoken.samples.rate));
    line.sound.Keep(output, spoken.samples, false, std::move(marks));
}

}  // namespace

std::vector<Sound> BakeVoices(Bakery& bakery) {
    std::vector<Line> lines;
    for (const Source* source : bakery.sources.In("voices")) {
        bakery.Try([&] { ReadLines(*source, bakery.mistakes, lines); });
    }

    // The speech program takes a moment to start, so each run says many lines.
    constexpr std::size_t LinesPerRun = 25;
    std::vector<std::vector<Line*>> runs;
    for (Line& line : lines) {
        if (line.sound.IsKept(bakery.output)) continue;
        if (runs.empty() || runs.back().size() == LinesPerRun) runs.emplace_back();
        runs.back().push_back(&line);
    }
    bakery.ForEach(runs, [&](std::vector<Line*>& run) {
        std::vector<Utterance*> utterances;
        for (Line* line : run) {
            utterances.push_back(&line->utterance);
            line->utterance.speed /= std::pow(2, line->pitch / 12);  // a higher pitch comes from playing faster
        }
        Speak(utterances);
        for (Line* line : run) Finish(*line, bakery.output);
    });

    std::vector<Sound> sounds;
    for (Line& line : lines) sounds.push_back(std::move(line.sound));
    return sounds;
}

}  // namespace Bake
