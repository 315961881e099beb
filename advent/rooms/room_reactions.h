#pragma once
#include <vector>

#include "advent/activity/model/activity_step.h"
#include "advent/rooms/activity_context.h"
#include "advent/rooms/reactions/reaction_player.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;
class AdventDraggable;
class AdventHouseItem;

// All that moves and sounds in a room in answer to the child. What it leaves running, it stops.
class AdventRoomReactions {
public:
    using Steps = std::vector<AdventReactionStep>;
    using Sound = Tidewell::VorUziv::Audio::AudioConfigAssetReference;

    explicit AdventRoomReactions(AdventActivityRoom& room) : _room(room) {}
    void Describe(Engine::Fields& field);  // as fields of the room

    void Enter(const AdventActivityContext& context);  // what moves until the room is solved
    Engine::Tween PlayReaction(const Steps& steps);
    void AnswerWrong(const AdventActivityStep& step);  // with a joke, when a touch has led nowhere
    void HandOver(AdventDraggable& item);              // to a finger: its joke is over
    void RequestContent(const Sound& line) const;
    void RequestSfx(const Sound& sound) const;
    void StopReactions();

    // For the payoff, which is one sequence of several parts
    void EndEntry();
    void AddTo(Engine::Sequence& sequence, const Steps& steps);
    void Keep(const Engine::Tween& sequence) { _answers.sequences.push_back(sequence); }

private:
    // What reactions leave running, and the angles that they must give back.
    struct Running {
        std::vector<Engine::Tween> loops, sequences;
        std::vector<AdventReactionPlayer::Rest> rests;
        void Stop();
    };

    AdventReactionStage StageFor(Running& running) const;
    void Prepare(const Steps& steps, Running& running);
    Engine::Tween Play(const Steps& steps, Running& running);

    AdventHouseItem* BodyOfJoker() const;  // null when nobody is at it, or nobody who has a body
    void BreakOffJoke();
    void EndJoke();

    AdventActivityRoom& _room;
    Steps _entryReaction;
    Engine::Ref<Engine::SceneObject> _effectsRoot;
    AdventActivityContext _context;
    Running _entry, _answers, _jokes;
    struct Joker {
        std::string ElementId;
        int Stage;  // a clock has other jokes at other hours
        bool operator==(const Joker&) const = default;
    };
    Engine::Tween _joke;
    Joker _joker;
    bool _isEndingJoke = false;
};

}  // namespace TC::World::Game::AdventCalendar
