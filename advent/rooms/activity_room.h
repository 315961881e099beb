#pragma once
#include "advent/activity/model/activity_input.h"
#include "advent/activity/model/activity_step.h"
#include "advent/activity/model/hint_target.h"
#include "advent/rooms/activity_context.h"
#include "advent/rooms/activity_element.h"
#include "advent/rooms/goals/room_goal.h"
#include "advent/rooms/reactions/reaction_player.h"
#include "advent/rooms/room_payoff.h"
#include "advent/rooms/tap_moves.h"

namespace Engine {
class Collider;
}

namespace TC::World::Game::AdventCalendar {

class AdventDialHand;
class AdventDragHandler;
class AdventInteractionSettings;
class AdventLineupPoses;
class AdventShare;
class AdventTappable;
class AdventTreeArea;
class IAdventDropTarget;

// A day's room, on the root of its template. It stands between the things that a child touches and the rules: each tap,
// drop and turn becomes an input, the room keeps the state that comes back, shows the answer on its things, and tells
// the scene around it, which speaks, sparkles and goes on.
//
//     room.Setup(context);       again for another game
//     room.Stepped.Add(this, &Task::HandleStepped);
//     ... once solved: PlaySolved(), PlayFinale(), Lock()
class AdventActivityRoom : public Engine::Component {
public:
    using VoiceLine = Tidewell::VorUziv::Audio::AudioConfigAssetReference;
    using Steps = std::vector<AdventReactionStep>;

    void Setup(const AdventActivityContext& context);

    Engine::Event<const AdventActivityStep&> Stepped;  // for each input, also for one that changed nothing
    Engine::Event<> PromptRequested;                   // the child wants to hear what to do
    Engine::Event<const VoiceLine&> ContentRequested, SfxRequested;

    // What the scene around has seen
    AdventActivityStep Apply(const AdventActivityInput& input);
    void Background();
    AdventActivityStep Done();
    void Away(const AdventDraggable& item);
    bool TapThrough(const std::string& pieceId);  // a press on a piece of a pie that cuts the pie
    bool TapMoveOnStillPress(const std::string& pieceId);
    void HoldInput();  // nothing can be touched until it is released
    void ReleaseInput();
    void Lock();  // for good

    // The end: a tween that is dead has nothing to wait for. Times are seconds from the solve.
    Engine::Tween PlaySolved();
    Engine::Tween PlayFinale();
    const AdventRoomPayoff& Payoff() const { return _payoff; }
    const Steps& SolvedReaction() const { return _payoff.SolvedReaction(); }
    float PayoffSeconds() const { return _payoff.PayoffSeconds(); }
    float AuthoredSuccessLineAtSeconds() const { return _payoff.AuthoredSuccessLineAtSeconds(); }
    float SuccessLineAtSeconds() const { return _payoff.SuccessLineAtSeconds(); }
    float FinaleSeconds() const { return _payoff.FinaleSeconds(); }
    float ExtraCapSeconds() const { return _payoff.ExtraCapSeconds(); }

    // Hints, and where things are
    AdventHintTarget Hint() const;
    std::optional<AdventHintPoints> TryHintPoints(const AdventHintTarget& hint) const;
    bool PlayHintSparkle(const std::string& elementId, float seconds);
    void StopHintSparkles();
    std::optional<Engine::Vec2> TryGoalPoint(const std::string& goalId) const;
    std::vector<AdventHouseItem*> TapSizedBodies() const;  // whose areas may grow for small fingers
    std::vector<Engine::Box> TapAreaWalls() const;         // which these must not grow into
    Engine::Box RewardOriginWorldRect() const;

    bool LeavesWholeHouse() const;
    Engine::Tween FadeOutOfWholeHouse(float seconds);

    // What its own parts ask of it
    AdventActivityStep Preview(const AdventActivityInput& input) const;  // what it would give, without doing it
    Engine::Tween PlayReaction(const Steps& steps) { return PlayReaction(steps, _reactions); }
    void RequestContent(const VoiceLine& line) const;
    void RequestSfx(const VoiceLine& sound) const;
    bool JoinLineup(AdventDraggable& item);
    void LetGo(AdventDraggable& item);
    AdventTapMoves& TapMoves() { return _tapMoves; }

    const std::optional<AdventActivityModel>& Model() const { return _model; }  // none before Setup
    const AdventActivityState& State() const { return _state; }
    AdventActivityFamily Family() const { return _model ? _model->Family() : AdventActivityFamily::Tap; }
    bool IsSolved() const { return _state.Solved; }
    bool IsInputHeld() const { return !_heldColliders.empty(); }
    bool IsActive(const std::string& goalId) const;
    const AdventInteractionSettings& Settings() const;
    static float Now();
    float ContentScale() const;
    float RoomScale() const { return _context.RoomScale > 0 ? _context.RoomScale : 1; }
    Engine::SceneObject* EffectsRoot() const;

    const std::vector<Engine::Ref<AdventActivityElement>>& Elements() const { return _elements; }
    AdventActivityElement* ElementNamed(const std::string& id) const;
    AdventActivityElement* ElementOf(const AdventDraggable& item) const;
    AdventHouseItem* BodyOf(const std::string& id) const;
    std::string PieceIdOf(const AdventDraggable& item) const;  // empty for what is no piece and no tool
    VoiceLine ContentLineOf(const std::string& id) const;
    VoiceLine SupportLineFor(const AdventActivityStep& step) const;
    int GoalIndexOf(const std::string& goalId) const;
    AdventDropSlot* SlotOf(const std::string& id) const;
    AdventDialHand* HandOf(const std::string& id) const;
    AdventTreeArea* Tree() const;

    bool TapToMove() const { return _tapToMove; }
    bool TapOrDrag() const { return _tapOrDrag; }
    bool HidesInWholeHouse() const { return _hidesInWholeHouse; }
    bool FinalArtLayout() const { return _finalArtLayout; }
    const Steps& EntryReaction() const { return _entryReaction; }

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // What reactions leave running, and the angles that they must give back.
    struct Reactions {
        std::vector<Engine::Tween> loops, sequences;
        std::vector<AdventReactionPlayer::Rest> rests;
        void Stop();
    };
    struct Tapped {
        Engine::Ref<AdventTappable> tappable;
        std::string id;
        bool isGoal = false;
    };

    // Setting up
    void CollectComponents();
    void BindTaps();
    void UnbindTaps();
    void BindLineupDrags();
    void UnbindLineupDrags();

    // Input
    void HandleTap(AdventTappable& tappable, Engine::Vec2 worldPoint);
    void ShowTapFeedback(const AdventActivityStep& step, const std::string& elementId);
    void PlayWrongReaction(const AdventActivityStep& step);
    void Hold(AdventDraggable& item);
    void HandleRefused(AdventDraggable& item, IAdventDropTarget&, AdventDropRefusal) { LetGo(item); }

    // Reactions
    AdventReactionStage ReactionStage(Reactions& reactions);
    void Prepare(const Steps& steps, Reactions& reactions);
    Engine::Tween PlayReaction(const Steps& steps, Reactions& reactions);
    void EndWrongReaction();
    void StopReactions();

    AdventRoomGoal* GoalOf(const std::string& id) const;
    AdventRoomGoal* GoalAt(int index) const;
    AdventLineupPoses* LineupPosesOf(const AdventDraggable& item) const;

    Engine::Ref<Engine::Drawable> _rewardOrigin;
    Steps _entryReaction;
    AdventRoomPayoff _payoff{*this};
    Engine::Ref<Engine::SceneObject> _effectsRoot;
    bool _finalArtLayout = false;
    bool _tapToMove = false;
    bool _tapOrDrag = false;
    bool _hidesInWholeHouse = false;

    std::vector<Engine::Ref<AdventActivityElement>> _elements;
    std::vector<Engine::Ref<AdventRoomGoal>> _goals;
    std::vector<Engine::Ref<AdventTwoFrameFade>> _fades;
    std::vector<Engine::Ref<AdventLineupPoses>> _lineupPoses;
    Engine::Ref<AdventShare> _share;

    AdventActivityContext _context;
    std::optional<AdventActivityModel> _model;
    AdventActivityState _state;
    std::vector<Tapped> _tappables;
    std::vector<Engine::Ref<Engine::Collider>> _heldColliders;
    Engine::Ref<AdventDragHandler> _lineupDrags;

    Reactions _entry, _reactions;
    Engine::Tween _solvedSequence;
    Engine::Tween _wrongReaction;
    bool _isEndingJoke = false;
    AdventTapMoves _tapMoves{*this};
};

}  // namespace TC::World::Game::AdventCalendar
