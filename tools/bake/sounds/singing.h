#pragma once
#include <string>

namespace Bake {

struct Utterance;

// Turns what was spoken into song. `tune` is written like the music: "z/ G A B2 | d3 z" gives each syllable a note, and
// the rests between them its breath. A note without a number lasts one beat. Consonants come before their note, so that
// its vowel is on the beat. `faster` is how much faster the samples will be played afterwards.
// Throws std::runtime_error when there are more syllables than notes, or fewer.
void Sing(Utterance& spoken, const std::string& tune, double beat, double faster);

}  // namespace Bake
