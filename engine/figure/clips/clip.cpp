/*
 * Turns the text of clips into keyed curves and calls, and finds the value of a curve at a time.
 * Describe reads the raw texts and Add makes a clip of each, while ReadKey also settles what kind
 * of channel a curve moves. Channels and words are shared by the clips of a set and are only
 * appended to here, so the indices that curves and keys hold stay valid. A mistake in the text is
 * reported to the Fields and drops just that curve or call.
 */
#include "engine/figure/clips/clip.h"

#include <algorithm>

#include "engine/scene/fields.h"
#include "engine/text/enum_name.h"
#include "engine/text/parse.h"

namespace Engine {
namespace {

// Gives the size of the list when the name isn't in it.
template <class List>
int IndexOf(const List& list, std::string_view name) {
    return int(std::find_if(list.begin(), list.end(), [&](const auto& item) { return item.name == name; }) -
               list.begin());
}

// "0.3: what" in its two parts.
bool SplitAtTime(std::string_view text, float& time, std::string_view& what) {
    const auto colon = text.find(':');
    const auto number = ParseFloat(text.substr(0, colon));
    if (colon == text.npos || !number) return false;
    time = *number;
    what = Trimmed(text.substr(colon + 1));
    return !what.empty();
}

}  // namespace

// Needs at least one key, which ReadKeys makes sure of. Before the first key its value holds,
// after the last key that one's. With "0: 1, 0.5: 2 Linear", a time of 0.25 is half of the way and
// gives 1.5.
Vec4 Curve::At(float time) const {
    // A key at exactly this time counts as passed, so jumps happen on their key and the division
    // below is never by zero.
    const auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
    if (next == keys.begin()) return next->value;
    const Key& last = *(next - 1);
    if (next == keys.end() || next->ease == Ease::Custom) return last.value;
    return Lerp(last.value, next->value, Eased(next->ease, (time - last.time) / (next->time - last.time)));
}

bool Curve::HasBegun(float time) const { return keys[0].ease != Ease::Custom || time >= keys[0].time; }

// The text of one clip as written; the -1 stands for what wasn't given, so that a plain 0 can be
// asked for.
struct ClipSet::ClipText {
    float seconds = -1;
    bool loops = false;
    float blend = -1;
    std::vector<std::pair<std::string, std::string>> curves;
    std::string calls;

    void Describe(Fields& field) { FIELDS(field, seconds, loops, blend, curves, calls); }
};

void ClipSet::Describe(Fields& field) {
    std::vector<std::pair<std::string, ClipText>> texts;
    field.Value(texts);
    for (const auto& [name, text] : texts) Add(name, text, field);
}

void ClipSet::Add(const std::string& name, const ClipText& text, Fields& field) {
    // The set's blend is copied now: changing it later doesn't reach clips that were already
    // added.
    Clip clip{name, text.seconds, text.loops, text.blend < 0 ? blend : text.blend, {}, {}};
    float lastKey = 0;
    for (const auto& [target, keys] : text.curves) {
        Curve curve{IndexOf(channels, target), {}};
        // A new target got the index one past the end, which is the place that this fills.
        if (curve.channel == int(channels.size())) channels.push_back({target});
        if (!ReadKeys(keys, curve)) {
            field.Mistake("\"" + name + "\" moves \"" + target + "\" by \"" + keys +
                          "\", but keys look like \"0: 1, 0.5: 2 OutQuad\"");
            continue;
        }
        // Key times rise strictly, so the last key is the latest.
        lastKey = std::max(lastKey, curve.keys.back().time);
        clip.curves.push_back(std::move(curve));
    }
    for (const std::string_view call : Split(text.calls, ',')) {
        float time = 0;
        std::string_view method;
        if (SplitAtTime(call, time, method)) clip.calls.push_back({time, std::string(method)});
        else field.Mistake("\"" + name + "\" calls \"" + std::string(call) + "\", but calls look like \"0.5: Landed\"");
        // Calls count for the length too: with the last key at 0.5 and a call at 0.8 the clip
        // lasts 0.8 seconds, unless its text gives the length.
        lastKey = std::max(lastKey, time);
    }
    if (clip.seconds < 0) clip.seconds = lastKey;
    clips.push_back(std::move(clip));
}

bool ClipSet::ReadKeys(std::string_view text, Curve& curve) {
    for (const std::string_view key : Split(text, ',')) {
        if (!ReadKey(key, curve)) return false;
    }
    return !curve.keys.empty();
}

bool ClipSet::ReadKey(std::string_view text, Curve& curve) {
    Curve::Key key{0, {}, Ease::InOutSine};
    std::string_view what;
    if (!SplitAtTime(text, key.time, what)) return false;
    // Times have to rise, since Curve::At searches the keys in order and divides by the time
    // between two of them.
    if (!curve.keys.empty() && key.time <= curve.keys.back().time) return false;

    std::vector<std::string_view> parts = Split(what, ' ');
    // A single part is always taken as the value, even if it is spelled like an ease.
    if (const auto ease = parts.size() > 1 ? EnumFromName<Ease>(parts.back()) : std::nullopt) {
        key.ease = *ease;
        parts.pop_back();
    }
    float numbers[4] = {};
    std::size_t count = 0;
    for (; count < parts.size() && count < 4; ++count) {
        const auto number = ParseFloat(parts[count]);
        if (!number) break;
        numbers[count] = *number;
    }
    if (count == parts.size()) {
        if (count == 1) numbers[1] = numbers[2] = numbers[3] = numbers[0];  // "scale: 2" means all directions
        if (count == 2 && channels[curve.channel].name.ends_with("scale")) numbers[2] = 1;  // nothing is without depth
        key.value = {numbers[0], numbers[1], numbers[2], numbers[3]};
    } else if (parts.size() > 1) {
        // More than four numbers end here, and so does a word followed by anything but an ease.
        return false;
    } else if (const auto color = ParseColor(parts[0])) {
        key.value = {color->r, color->g, color->b, color->a};
    } else {
        const auto isOn = ParseBool(parts[0]);
        // The kind belongs to the channel and so holds for this target in every clip of the set.
        channels[curve.channel].kind = isOn ? Channel::Kind::Switch : Channel::Kind::Words;
        key.ease = Ease::Custom;
        key.value.x = isOn ? float(*isOn) : WordIndex(parts[0]);
    }
    curve.keys.push_back(key);
    return true;
}

// Equal words share an index: "open", "shut", "open" give 0, 1, 0.
float ClipSet::WordIndex(std::string_view word) {
    const auto known = std::find(words.begin(), words.end(), word);
    if (known == words.end()) words.emplace_back(word);
    return float(std::find(words.begin(), words.end(), word) - words.begin());
}

// Points into `clips`, so it holds only until that list grows or is moved.
const Clip* ClipSet::Find(std::string_view name) const {
    const int index = IndexOf(clips, name);
    return index < int(clips.size()) ? &clips[index] : nullptr;
}

}  // namespace Engine
