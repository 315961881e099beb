#pragma once
#include <string_view>

#include "engine/sound/sound_clip.h"

namespace Hub {

// The picture of a letter character's mouth for a moment of a spoken line: "mouth/ai".
std::string_view MouthShapeAt(const Engine::SoundClip& line, double seconds);

}  // namespace Hub
