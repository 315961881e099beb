#include <algorithm>
#include <sstream>

#include "tools/bake/bakery.h"
#include "tools/bake/command.h"
#include "tools/bake/sounds/samples.h"
#include "tools/bake/sounds/sound.h"

namespace Bake {
namespace {

constexpr int Version = 3;        // count up when the same recipe gives another sound than before
constexpr double Loudness = -27;  // well below the voices that are heard at the same time

// sox makes a constant of a triangle or sawtooth that falls from A/B, and doesn't complain.
bool IsHeard(const Samples& layer) {
    return std::ranges::any_of(layer.values, [](float value) { return value > 0; }) &&
           std::ranges::any_of(layer.values, [](float value) { return value < 0; });
}

// Each line of a recipe is a layer, in the words of the program sox; all layers sound together.
Samples Synthesise(const Source& recipe) {
    const Scratch scratch;
    std::vector<Samples> layers;
    std::istringstream lines(recipe.text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        std::istringstream words(line.substr(0, line.find('#')));
        std::vector<std::string> command{"sox", "-R", "-n", "-r", "44100", "-c", "1", "-t", "f32", "-"};
        const std::size_t start = command.size();
        for (std::string word; words >> word;) command.push_back(word);
        if (command.size() == start) continue;
        try {
            layers.push_back(PrintedSamples(scratch.Run(command), 1));
            if (!IsHeard(layers.back())) throw std::runtime_error("isn't heard: a tone falls as A-B, not A/B");
        } catch (const std::exception& mistake) {
            throw std::runtime_error(recipe.file + ":" + std::to_string(number) + ": " + mistake.what());
        }
    }
    if (layers.empty()) throw std::runtime_error(recipe.file + ":1: has no layer");

    Samples mix = layers[0];
    for (std::size_t i = 1; i < layers.size(); ++i) {
        const Samples& layer = layers[i];
        mix.values.resize(std::max(mix.values.size(), layer.values.size()));
        for (std::size_t at = 0; at < layer.values.size(); ++at) mix.values[at] += layer.values[at];
    }
    return mix;
}

}  // namespace

std::vector<Sound> BakeEffects(Bakery& bakery) {
    std::vector<Sound> sounds;
    for (const Source* source : bakery.sources.In("sfx")) {
        const std::string key = "sfx/" + source->Key();
        sounds.push_back({key, source, Fingerprint(Version, key, source->text), {}});
    }
    bakery.ForEach(sounds, [&](Sound& sound) {
        if (sound.IsKept(bakery.output)) return;
        Samples samples = Synthesise(*sound.source);
        samples.Trim();
        samples.SetLoudness(Loudness);
        samples.Fade(0, 0.01);
        sound.Keep(bakery.output, samples);
    });
    return sounds;
}

}  // namespace Bake
