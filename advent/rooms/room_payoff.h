#pragma once
#include <vector>

#include "advent/activity/show/reaction_plan.h"
#include "advent/rooms/reactions/reaction_step.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;
class AdventLineup;

// What follows when a room is solved, and when: its row of characters takes hands, then its reaction plays, somebody
// praises, and the row celebrates. Times are seconds from the solve.
class AdventRoomPayoff {
public:
    using Steps = std::vector<AdventReactionStep>;
    using Spans = std::vector<AdventReactionPlan::Span>;

    explicit AdventRoomPayoff(AdventActivityRoom& room) : _room(room) {}
    void Describe(Engine::Fields& field);  // as fields of the room

    Engine::Tween Play();
    Engine::Tween PlayFinale();

    AdventLineup* Lineup() const;  // none when nobody stands in it
    const Steps& SolvedReaction() const { return _solvedReaction; }
    Steps SolvedReactionFromThePayoffsStart() const;

    float SequenceStartSeconds() const;  // until the reaction begins
    float ReactionSeconds() const;
    float PayoffSeconds() const { return SequenceStartSeconds() + ReactionSeconds(); }
    float AuthoredSuccessLineAtSeconds() const;  // from the reaction's start
    float SuccessLineAtSeconds() const { return SequenceStartSeconds() + AuthoredSuccessLineAtSeconds(); }
    float FinaleSeconds() const;
    float ExtraCapSeconds() const;

    // For checks of the content
    Spans PayoffFrameFades() const;
    Spans PayoffFrameRooms() const;
    float RoomFramedAtSeconds() const { return AdventReactionPlan::RoomFramedAtSeconds(PayoffFrameRooms()); }
    struct FadesAtB {
        int AtB = 0, All = 0;
    };
    FadesAtB PayoffFadesAtB() const;
    static bool HasVo(const Steps& steps);  // the success line speaks alone

private:
    AdventActivityRoom& _room;
    Steps _solvedReaction;
    float _successLineAtSeconds = 0;
    Engine::Tween _sequence;
};

}  // namespace TC::World::Game::AdventCalendar
