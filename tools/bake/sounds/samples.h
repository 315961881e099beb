#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Bake {

// A sound while it is worked on. The values of all channels follow each other, from -1 to 1.
struct Samples {
    int rate = 0, channels = 1;
    std::vector<float> values;

    std::size_t Length() const { return values.size() / std::size_t(channels); }
    double Seconds() const { return double(Length()) / rate; }

    void Trim();  // cuts silence off both ends

    // Makes the loud parts as loud as asked, as a mean level in decibels below the loudest possible, and never clips.
    void SetLoudness(double decibels);

    void Fade(double in, double out);  // seconds
};

// The sound that a program has printed: 44100 floats a second for each channel. In a file on a full disk its end would
// be missing, and neither sox nor fluidsynth reports that.
Samples PrintedSamples(std::string_view printed, int channels);

std::string EncodeOgg(const Samples& samples);

// A line as the studio recorded it, with what it notes in the file.
struct Recording {
    std::string ogg;
    double seconds = 0;
    std::string madeOf;  // the fingerprint of its line
    std::string marks;   // JSON
};
Recording ReadRecording(const std::string& file);

}  // namespace Bake
