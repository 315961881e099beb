#pragma once
#include <string>
#include <vector>

#include "engine/data/json.h"
#include "tools/bake/fingerprint.h"

namespace Bake {

struct Bakery;
struct Samples;
struct Source;
class Output;

// A sound of the app, on its way from its author's text to its place in the index.
struct Sound {
    std::string key;  // "sfx/pop"
    const Source* source = nullptr;
    Fingerprint madeOf;
    Engine::Json entry;

    // Whether it was made before and is still there.
    bool IsKept(Output& output);

    void Keep(Output& output, const Samples& samples, bool isStreamed = false);

    // Streamed sounds are read while they play. Marks are what is said when: [start, end, "label"] in seconds.
    void Keep(Output& output, std::string_view ogg, double seconds, bool isStreamed, Engine::Json marks);
};

std::vector<Sound> BakeVoices(Bakery& bakery);
std::vector<Sound> BakeMusic(Bakery& bakery);
std::vector<Sound> BakeEffects(Bakery& bakery);

// All of them, listed in the index.
void BakeSounds(Bakery& bakery, Engine::Json& index);

}  // namespace Bake
