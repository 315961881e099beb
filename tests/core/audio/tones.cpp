/*
 * Writes square-wave sounds of a requested length as WAV files into a temporary folder of this
 * process and enters each among the app's sounds.
 */
#include "tests/core/audio/tones.h"

#include <sndfile.h>

#include <cmath>

namespace Engine {

Tones::Tones(TestApp& app)
    : _app(app), _folder(std::filesystem::temp_directory_path() / ("tones_" + std::to_string(getpid()))) {
    std::filesystem::create_directories(_folder);
}

void Tones::Add(const std::string& key, float seconds) {
    constexpr int rate = 8000;
    std::vector<float> samples(std::size_t(std::lround(seconds * rate)));
    // The sign flips every 10 samples, so a wave takes 20: 8000 / 20 = 400 Hz.
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = i / 10 % 2 ? 0.5f : -0.5f;
    const std::string file = _folder / (key + ".wav");
    SF_INFO info{0, rate, 1, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 0, 0};
    SNDFILE* written = sf_open(file.c_str(), SFM_WRITE, &info);
    sf_writef_float(written, samples.data(), sf_count_t(samples.size()));
    sf_close(written);
    _app.Put("sounds", key, Format(R"(["{0}", "{1}", {2}, false, []])", key, file, seconds));
}

}  // namespace Engine
