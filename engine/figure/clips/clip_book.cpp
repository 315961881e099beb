/*
 * Reads a book of clips together with the states that play them. Content makes a book from its
 * JSON, but the parsing waits for the first Read, which also adds states for clips that have none
 * and reports links that lead nowhere. Find looks only at what Read has filled in, so Read has to
 * come first.
 */
#include "engine/figure/clips/clip_book.h"

#include <algorithm>
#include <memory>

#include "engine/data/content.h"
#include "engine/scene/text/json_fields.h"

namespace Engine {
namespace {

// The comma runs AddKind while the globals are set up; the value itself only serves to make that
// happen.
[[maybe_unused]] const bool isKnown =
    (Content::AddKind(ClipBook::Folder, [](const Json& text) { return std::make_unique<ClipBook>(text); }), true);

}  // namespace

void ClipBook::State::Describe(Fields& field) { FIELDS(field, clip, then); }

void ClipBook::Read() {
    // The flag is set before the parsing, so later calls return at once.
    if (std::exchange(_isRead, true)) return;
    JsonReader reader(_text, {Content::FileOf(Folder, Key())});
    reader("clips", clips);
    reader("states", states);
    for (const Clip& clip : clips.clips) {
        const bool isNamed =
            std::any_of(states.begin(), states.end(), [&](const auto& s) { return s.second.clip == clip.name; });
        // A clip "hop" that no state plays gets a state "hop" with nothing after it, unless
        // another state has that name already.
        if (!isNamed && !Find(clip.name)) states.push_back({clip.name, {clip.name, {}}});
    }
    for (const auto& [name, state] : states) {
        // Only reported: the state stays, and an animator that enters it plays no clip.
        if (!state.clip.empty() && !clips.Find(state.clip))
            reader.Mistake("the state \"" + name + "\" wants the clip \"" + state.clip + "\", which isn't there");
        if (!state.then.empty() && !Find(state.then))
            reader.Mistake("after \"" + name + "\" there is no state \"" + state.then + "\"");
    }
}

const ClipBook::State* ClipBook::Find(std::string_view state) const {
    const auto found = std::find_if(states.begin(), states.end(), [&](const auto& s) { return s.first == state; });
    return found == states.end() ? nullptr : &found->second;
}

}  // namespace Engine
