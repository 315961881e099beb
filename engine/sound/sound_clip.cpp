/*
 * Builds sound clips from their entries in the content index. The maker is handed to Content while
 * static objects are initialized, so no other code has to call it; an incomplete entry ends in an
 * exception.
 */
#include "engine/sound/sound_clip.h"

#include <filesystem>
#include <stdexcept>

#include "engine/data/content.h"
#include "engine/data/json.h"

namespace Engine {
namespace {

// ["sfx/pop", "sounds/sfx/pop.ogg", SECONDS, STREAMED, [[START, END, "label"], ...]]
std::unique_ptr<Asset> MakeClip(const Json& source) {
    const std::vector<Json>& parts = source.items;
    // Checked before the parts are taken by number below.
    if (parts.size() != 5) throw std::runtime_error("its entry in the index is not complete");
    auto clip = std::make_unique<SoundClip>();
    clip->file = std::filesystem::path(Content::Folder()) / parts[1].text;
    clip->seconds = float(parts[2].real);
    clip->isStreamed = parts[3].integer;
    for (const Json& mark : parts[4].items) {
        if (mark.items.size() != 3) throw std::runtime_error("one of its marks is not complete");
        clip->marks.push_back({float(mark.items[0].real), float(mark.items[1].real), mark.items[2].text});
    }
    return clip;
}

// The comma turns the call into a value, so that initializing this constant does the registering.
[[maybe_unused]] const bool isKnown = (Content::AddKind(SoundClip::Folder, MakeClip), true);

}  // namespace
}  // namespace Engine
