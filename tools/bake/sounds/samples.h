#pragma once
#include <string>
#include <vector>

namespace Bake {

// A sound while it is worked on. The values of all channels follow each other, from -1 to 1.
struct Samples {
    int rate = 0, channels = 1;
    std::vector<float> values;

    std::size_t Length() const { return values.size() / std::size_t(channels); }
    double Seconds() const { return double(Length()) / rate; }

    // Cuts silence off both ends. Returns how many seconds went from the start.
    double Trim();

    // Makes the loud parts as loud as asked, as a mean level in decibels below the loudest possible, and never clips.
    void SetLoudness(double decibels);

    void Fade(double in, double out);  // seconds

    void Cut(double start, double end);  // keeps what lies between these seconds

    // Makes speech last longer or shorter at the same pitch. For one channel.
    void Stretch(double seconds);
};

Samples ReadSamples(const std::string& file);
std::string EncodeOgg(const Samples& samples);

}  // namespace Bake
