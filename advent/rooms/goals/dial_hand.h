#pragma once
#include <limits>
#include <optional>

#include "advent/presentation/touch/drop_target.h"
#include "core/voruziv/audio/audio_config.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace Engine {
class Particles;
}

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;
class AdventDraggable;

// The hand of a dial, turning about its object's place. It follows the finger around, jumps from hour to hour and
// ticks.
class AdventDialHand : public Engine::Component, public IAdventDragFollower {
public:
    void Bind(AdventActivityRoom* room);
    void Setup(int startStep);
    void SnapTo(int step);
    void PlayTick();

    void BeginFollow(Engine::Vec2 pointer) override;
    void Follow(Engine::Vec2 pointer) override;
    void EndFollow(bool isDropped) override;

    bool PlayHintSparkle(float seconds);
    void StopHintSparkle();

    float Degrees() const { return _degrees; }  // of a clock: 0 at the top, clockwise
    int Steps() const { return _steps; }
    Engine::Vec2 Pivot() const { return Engine::Vec2(Object().Position()); }
    Engine::Vec2 KnobWorld() const { return _knob ? Engine::Vec2(_knob->Position()) : Pivot(); }
    float HandLength() const { return Distance(Pivot(), KnobWorld()); }
    AdventDraggable* Draggable() const;

    void Describe(Engine::Fields& field) override;
    void OnDisabled() override;

private:
    bool IsInDeadZone(Engine::Vec2 pointer) const;
    void Commit(int step);
    void Turn(float degrees);

    int _steps = 12;
    Engine::Ref<Engine::SceneObject> _knob;  // where a finger takes it
    Tidewell::VorUziv::Audio::AudioConfigAssetReference _tickSfx;
    Engine::Ref<Engine::Particles> _hintSparkle;

    Engine::Ref<AdventActivityRoom> _room;
    Engine::Tween _snap;
    float _degrees = 0;
    float _handAtPress = 0;
    std::optional<float> _pointerAtPress;  // none while the finger is too near the middle
    int _tickStep = 0;                     // the one that was heard last
    int _snappedStep = 0;                  // where it returns to
    float _tickedAt = -std::numeric_limits<float>::infinity();
};

}  // namespace TC::World::Game::AdventCalendar
