#pragma once

// The library that the advent plays its sound with. It has groups and switches of its own, apart from the app's.
namespace Tidewell::VorUziv {

enum class AudioGroup { MUSIC = 0, SFX = 1, VO = 2, VO_CHARACTER = 3, NONE = 4 };

// How a request ended.
enum class AudioStatus {
    COMPLETE = 0,  // by itself, by a fade-out, or because its clip can't be played
    INVALID = 1,   // there was nothing to play
    STOPPED = 2,
    RETURNED = 3,  // refused, or overtaken by a newer one, without playing
};

enum class AudioLocal { NONE, EN, US, AU, ES, DE, FR, PT, PL, RU, IT, KO, CY };

}  // namespace Tidewell::VorUziv
