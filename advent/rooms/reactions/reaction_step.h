#pragma once
#include "core/voruziv/audio/audio_config.h"
#include "engine/math/ease.h"
#include "engine/scene/object.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventReactionKind {
    Show,           // the target, from this moment on
    Hide,           // likewise
    SwapStage,      // crossfades from the target to path[0]
    PopIn,          // the target grows from nothing, to `value` or its own size
    Punch,          // its size jumps: by `value`, or by `amount` on every axis
    Shake,          // by `amount` degrees
    ScaleTo,        // `value`
    SpinLoop,       // a turn takes the duration; like all loops it goes on until the reaction is stopped
    ColourFill,     // the target and all on it fade in
    MoveAlong,      // the objects of `path`, turning about, with hops as high as `amount`
    Particles,      // a burst of the template `particles`, at the target or at the room's middle
    Vo,             // says `audio`
    Sfx,            // plays `audio`
    ShakeLoop,      // a shake takes the duration
    Spin,           // one full turn
    FrameFade,      // all AdventTwoFrameFades on and below the target go to their second look
    FrameFadeLoop,  // they go there and back, at their own pace
    FrameRoom,      // the camera goes back to the whole room
    SwayLoop,       // swings like a bauble, by `amount` degrees; one way takes the duration
    SwapPicture,    // a FrameFade by another name
};

// One thing that happens when a child has done something, with its time in the whole reaction:
//     { "kind": "PopIn", "target": "/Props/Star", "atSeconds": 0.2 }
struct AdventReactionStep {
    AdventReactionKind kind = AdventReactionKind::Show;
    Engine::Ref<Engine::SceneObject> target{};
    float atSeconds = 0;
    float durationSeconds = 0;  // 0: as long as usual for its kind
    Engine::Ease ease = Engine::Ease::Default;
    Engine::Vec3 value{};
    float amount = 0;
    std::vector<Engine::Ref<Engine::SceneObject>> path{};
    Tidewell::VorUziv::Audio::AudioConfigAssetReference audio{};
    Engine::Ref<Engine::Template> particles{};

    bool IsLoop() const;
    bool IsCallback() const;  // happens in one moment
    bool Lasts() const;       // its target looks different afterwards
    bool FramesRoom() const { return kind == AdventReactionKind::FrameRoom; }

    // Which fields its kind reads, for tools that write steps.
    bool UsesTarget() const;
    bool UsesDuration() const;
    bool UsesEase() const;
    bool UsesValue() const;
    bool UsesAmount() const;
    bool UsesPath() const;
    bool UsesAudio() const;

    std::string Text() const;
    void Describe(Engine::Fields& field);
};

}  // namespace TC::World::Game::AdventCalendar
