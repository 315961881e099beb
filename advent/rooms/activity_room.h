#pragma once
#include "advent/activity/model/activity_input.h"
#include "advent/activity/model/activity_step.h"
#include "advent/rooms/room.h"
#include "advent/rooms/room_payoff.h"
#include "advent/rooms/room_reactions.h"
#include "advent/rooms/tap_moves.h"

namespace Engine {
class Collider;
}

namespace TC::World::Game::AdventCalendar {

class AdventShare;

// A day's room, on the root of its template. It stands between the things that a child touches and the rules: each tap,
// drop and turn becomes an input, the room keeps the state that comes back, shows the answer on its things, and tells
// the scene around it, which speaks, sparkles and goes on.
//
//     room.Setup(context);       again for another game
//     room.Stepped.Add(this, &Task::HandleStepped);
//     ... once solved: PlaySolved(), PlayFinale(), Lock()
class AdventActivityRoom : public AdventRoom {
public:
    void Setup(const AdventActivityContext& context);

    Engine::Event<const AdventActivityStep&> Stepped;  // for each input, also for one that changed nothing
    Engine::Event<> PromptRequested;                   // the child wants to hear what to do
    Engine::Event<const VoiceLine&> ContentRequested, SfxRequested;

    // The puzzle, and what it waits for
    const std::optional<AdventActivityModel>& Model() const { return _model; }  // none before Setup
    const AdventActivityState& State() const { return _state; }
    AdventActivityFamily Family() const { return _model ? _model->Family() : AdventActivityFamily::Tap; }
    bool IsSolved() const { return _state.Solved; }
    AdventHintTarget Hint() const;

    // What the child does
    void Tap(const std::string& id);  // on a thing or a goal
    AdventActivityStep Apply(const AdventActivityInput& input);
    void Background();
    AdventActivityStep Done();
    void Away(const AdventDraggable& item);
    bool TapThrough(const std::string& pieceId);  // a press on a piece of a pie that cuts the pie
    bool TapMoveOnStillPress(const std::string& pieceId);
    VoiceLine SupportLineFor(const AdventActivityStep& step) const;

    void HoldInput();  // nothing can be touched until it is released
    void ReleaseInput();
    void Lock();  // for good

    // The end: a tween that is dead has nothing to wait for. Times are seconds from the solve.
    Engine::Tween PlaySolved() { return _payoff.Play(); }
    Engine::Tween PlayFinale() { return _payoff.PlayFinale(); }
    const AdventRoomPayoff::Steps& SolvedReaction() const { return _payoff.SolvedReaction(); }
    float PayoffSeconds() const { return _payoff.PayoffSeconds(); }
    float AuthoredSuccessLineAtSeconds() const { return _payoff.AuthoredSuccessLineAtSeconds(); }
    float SuccessLineAtSeconds() const { return _payoff.SuccessLineAtSeconds(); }
    float FinaleSeconds() const { return _payoff.FinaleSeconds(); }
    float ExtraCapSeconds() const { return _payoff.ExtraCapSeconds(); }

    AdventRoomReactions& Reactions() { return _reactions; }  // for its own parts
    const AdventRoomPayoff& Payoff() const { return _payoff; }  // for checks of the content

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void BindTouches();
    void StopAll();
    void ShowTapFeedback(const AdventActivityStep& step, const std::string& elementId);

    // Characters of a lineup hold out their hands while they are carried.
    void Hold(AdventDraggable& item);
    void LetGo(AdventDraggable& item);

    AdventRoomReactions _reactions{*this};
    AdventRoomPayoff _payoff{*this};
    AdventTapMoves _tapMoves{*this};

    std::optional<AdventActivityModel> _model;
    AdventActivityState _state;
    Engine::Ref<AdventShare> _share;
    Engine::Listening _touches;
    std::vector<Engine::Ref<Engine::Collider>> _heldColliders;
};

}  // namespace TC::World::Game::AdventCalendar
