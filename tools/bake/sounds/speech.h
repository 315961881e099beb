#pragma once
#include <string>
#include <vector>

#include "tools/bake/sounds/samples.h"

namespace Bake {

// Something to say: English, with single sounds between slashes: "I am /b ax/!"
struct Utterance {
    struct Mark {
        double start = 0, end = 0;  // seconds
        std::string label;          // a sound, "b", or a word, "=hello"
    };

    std::string text;
    double speed = 1;

    Samples samples;
    std::vector<Mark> marks;  // by start; a word before its first sound
};

// Throws std::runtime_error when there is no such sound between the slashes.
void CheckSounds(const std::string& text);

// Speaks all of them in one go, which is much faster than one by one.
void Speak(std::vector<Utterance*>& utterances);

}  // namespace Bake
