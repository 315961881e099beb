/*
 * Writes an MP4 file of red pictures and a sine tone into the temporary folder and removes it in
 * the end. Its address leads there from the films of the content, so Content::Folder() must
 * already be the one that the test uses.
 */
#include "tests/short_film.h"

#include <unistd.h>

#include <cmath>
#include <filesystem>
#include <vector>

#include "engine/data/content.h"
#include "engine/draw/pixels.h"
#include "tools/film/film_writer.h"

namespace fs = std::filesystem;

namespace Engine {

ShortFilm::ShortFilm(int width, int height, int pictures)
    : _file((fs::temp_directory_path() / ("short_film_" + std::to_string(getpid()))).string()) {
    FilmMaker::FilmWriter writer(_file + ".mp4", width, height);
    Pixels red(width, height);
    for (std::size_t i = 0; i < red.bytes.size(); i += 4) red.bytes[i] = red.bytes[i + 3] = 255;
    // 3840 samples go with each picture: 1/25 of a second at 48000 a second, in two channels.
    std::vector<float> tone(2 * 48000 / 25);
    for (std::size_t i = 0; i < tone.size(); ++i) tone[i] = 0.5f * std::sin(float(i) * 0.03f);
    for (int i = 0; i < pictures; ++i) {
        writer.Add(red);
        writer.Add(tone);
    }
    writer.Finish();
    // The address climbs out of this folder with "..", which the system resolves only if the
    // folder exists.
    fs::create_directories(Content::Folder() + "/films");
    // Without ".mp4". With the content in /app/content it is "films/../../../tmp/short_film_7".
    address = "films/" + fs::relative(_file, fs::path(Content::Folder()) / "films").string();
}

ShortFilm::~ShortFilm() { fs::remove(_file + ".mp4"); }

}  // namespace Engine
