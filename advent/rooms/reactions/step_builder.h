#pragma once
#include <optional>

#include "advent/rooms/reactions/reaction_player.h"

namespace TC::World::Game::AdventCalendar {

class AdventHouseItem;

// Puts one step of a reaction into its sequence.
class AdventStepBuilder {
public:
    // The starts are where earlier steps of the same reaction leave the target.
    AdventStepBuilder(Engine::Sequence& sequence, const AdventReactionStep& step, const AdventReactionStage& stage,
                      std::optional<Engine::Vec3> scaleToStart, std::optional<Engine::Vec2> moveAlongStart);
    void Add();

    // Where a walk leads. A point that is the walker itself lets it stay for that leg.
    static AdventMoveAlongPlan::Waypoints WaypointsOf(const AdventReactionStep& step);
    // The part of a walker that turns about and hops; none for one without children.
    static Engine::SceneObject* VisualOf(Engine::SceneObject& target);

private:
    bool WaitsForItsTarget() const;
    void AddLater();
    static void PlayLater(AdventReactionStep step, const AdventReactionStage& stage,
                          std::optional<Engine::Vec2> moveAlongStart);

    // Set for the picture of a thing, which bounces and wobbles by itself as well.
    static const AdventHouseItem* ItemShownBy(const Engine::SceneObject& picture);
    const AdventHouseItem* ItemShownByTarget() const { return ItemShownBy(*_target); }

    void AddSound(const AdventReactionStage::Sound& play);
    void AddPunch();
    void AddShake();
    void AddSpin();
    void AddScaleTo();
    void AddColourFill();
    void AddPopIn();
    void AddSwapStage();
    void AddMoveAlong();
    void AddFrameFade();
    void AddFrameRoom();
    void AddParticles();
    void AddFrameFadeLoop();
    void AddLoop(std::function<Engine::Tween(Engine::SceneObject& target)> start);

    void Insert(const Engine::Tween& tween) { _sequence.Insert(_at, tween); }
    void InsertCall(std::function<void()> call);
    void InsertEffect(std::function<void()> call);  // left out when it is skipped
    void InsertSetActive(const Engine::Ref<Engine::SceneObject>& target, bool isActive);
    void InsertPause(float seconds);
    void Fade(const Engine::SceneObject& target, bool isIn, Engine::Ease ease);

    float Amount(float usual) const { return _step.amount > 0 ? _step.amount : usual; }
    Engine::Ease EaseOr(Engine::Ease usual) const;
    std::string Place() const;  // "Star at 0.20 s", for messages

    Engine::Sequence& _sequence;
    const AdventReactionStep& _step;
    const AdventReactionStage& _stage;
    std::optional<Engine::Vec3> _scaleToStart;
    std::optional<Engine::Vec2> _moveAlongStart;
    Engine::SceneObject* _target;
    float _at, _duration;
};

}  // namespace TC::World::Game::AdventCalendar
