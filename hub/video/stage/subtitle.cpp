/*
 * Shows a song's words line by line, in step with its voice. Each late update counts the marks
 * whose label begins with '=', one for each word, and compares the counts with the words in the
 * lines to find the line to show. Light then colours the words heard so far and lifts the latest
 * one.
 */
#include "hub/video/stage/subtitle.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/sound/sound_clip.h"

namespace Hub {

using namespace Engine;

static const Registered<Subtitle> registered;

static constexpr float HopSeconds = 0.3f, HopHeight = 0.2f;
static constexpr float EarlySeconds = 0.5f;  // a new line is there before it is sung

void Subtitle::Describe(Fields& field) {
    field("heard", _heard);
    field("band", _band);
}

void Subtitle::Follow(const SoundSource& voice, std::vector<std::string> lines) {
    _voice = voice;
    _lines = std::move(lines);
}

// Counts spaces, so words must be parted by single ones; a double space would shift the lines
// after it against the marks.
static int WordsIn(const std::string& line) { return 1 + int(std::ranges::count(line, ' ')); }

void Subtitle::OnLateUpdate() {
    if (!_voice || !_voice->IsPlaying()) return Show("");
    const double now = _voice->Position();
    int due = -1, heard = -1, landed = -1;  // the last words that are near, that were heard, and that have hopped
    double since = 0;
    for (const SoundClip::Mark& mark : _voice->clip->marks) {
        if (!mark.label.starts_with('=')) continue;
        if (mark.start <= now + EarlySeconds) ++due;
        if (mark.start <= now - HopSeconds) ++landed;
        if (mark.start > now) continue;
        ++heard;
        since = mark.start;
    }
    int first = 0;
    for (const std::string& line : _lines) {
        const int next = first + WordsIn(line);
        const bool isLast = &line == &_lines.back();
        // A line of four words from 0 on gives way once word 4 is near and word 3 has landed. The
        // last line stays.
        if (due < next || isLast || landed < next - 1) {
            Show(due < 0 ? "" : line);
            // Negative while the line waits for its first word, so no letter lights up.
            return Light(heard - first, float(now - since));
        }
        first = next;
    }
}

void Subtitle::Show(const std::string& line) {
    auto text = Get<Text>();
    if (text->text != line) text->text = line;
    if (_band) _band->SetActive(!line.empty());
}

void Subtitle::Light(int word, float age) {
    auto text = Get<Text>();
    if (text->IsChanged()) _hop = 0;  // its letters will be in their places again
    const float hop = age < HopSeconds ? HopHeight * std::sin(std::numbers::pi_v<float> * age / HopSeconds) : 0;
    const std::string& line = text->text;
    for (TextLetter& letter : text->Letters()) {
        const int of = int(std::count(line.begin(), line.begin() + letter.at, ' '));
        letter.color = of <= word ? std::optional(_heard) : std::nullopt;
        // Corners keep last frame's lift, so only the difference is added: from 0.2 to 0.15 is
        // -0.05.
        const float rise = (of == word ? hop : 0) - (of == _hopping ? _hop : 0);
        for (Vec2& corner : letter.corners) corner.y += rise;
    }
    _hopping = word;
    _hop = hop;
}

}  // namespace Hub
