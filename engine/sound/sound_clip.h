#pragma once
#include <string>
#include <vector>

#include "engine/data/resident.h"
#include "engine/sound/loaded_sound.h"

namespace Engine {

// A sound of the content. Its length and marks are known at once; its samples come when somebody plays or loads it.
class SoundClip : public HeavyAsset {
public:
    static constexpr std::string_view Folder = "sounds";

    // A moment in a spoken line: a speech sound ("b") or a whole word ("=ball").
    struct Mark {
        float start = 0, end = 0;
        std::string label;
    };

    LoadedSound* GetResident() override { return &_loaded; }

    float seconds = 0;
    std::string file;
    bool isStreamed = false;  // long: decoded while it plays
    std::vector<Mark> marks;

private:
    LoadedSound _loaded{*this};
};

}  // namespace Engine
