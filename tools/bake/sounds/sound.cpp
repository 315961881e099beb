/*
 * Stores finished sounds as Ogg files named by key and fingerprint, and gathers their entries for
 * the index. Keep remembers an entry under its fingerprint, and IsKept can bring it back.
 */
#include "tools/bake/sounds/sound.h"

#include "tools/bake/bakery.h"
#include "tools/bake/sounds/samples.h"

using Engine::Json;

namespace Bake {

bool Sound::IsKept(Output& output) {
    const auto notes = output.Recall(madeOf);
    // Item 1 is the file name, so this depends on the order in which Keep fills the entry.
    if (!notes || !output.Has(notes->items[1].text)) return false;
    entry = *notes;
    return true;
}

void Sound::Keep(Output& output, const Samples& samples, bool isStreamed) {
    Keep(output, EncodeOgg(samples), samples.Seconds(), isStreamed, Json::List());
}

void Sound::Keep(Output& output, std::string_view ogg, double seconds, bool isStreamed, Json marks) {
    const std::string file = "sounds/" + key + "-" + madeOf.Text() + ".ogg";
    output.Write(file, ogg);
    entry = Json::List();
    entry.Add(key);
    entry.Add(file);
    entry.Add(float(seconds));
    entry.Add(isStreamed);
    entry.Add(std::move(marks));
    output.Remember(madeOf, entry);
}

void BakeSounds(Bakery& bakery, Json& index) {
    Json sounds = Json::List();
    for (const auto bake : {BakeVoices, BakeMusic, BakeEffects}) {
        // Moves the entries out, in the order voices, music, effects.
        for (Sound& sound : bake(bakery)) sounds.Add(std::move(sound.entry));
    }
    index.Set("sounds", std::move(sounds));
}

}  // namespace Bake
