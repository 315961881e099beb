/*
 * Plays thousands of generated rooms to check what must hold for any room, not just for a handmade
 * one. A seed builds a room, a simulated child throws random inputs at it, and the hints then have
 * to lead from whatever state is left to the solved end. One random source runs through the
 * building and the playing, so adding or moving a draw changes what follows it. The state carries
 * over from the random inputs to the hints, which is why the order of these two steps matters.
 */
#include "advent/activity/rules/activity_hints.h"
#include "advent/activity/rules/share_rules.h"
#include "engine/math/random.h"
#include "engine/text/format.h"
#include "tests/advent/activity/playing.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using Engine::Random;

// Any room that can be solved: each slot has enough pieces that fit nowhere else, and some that fit elsewhere too.
AdventActivityModel RandomRoom(Random& random) {
    std::vector<Goal> goals;
    // These two belong to no goal; they give the random inputs something to tap and drop that
    // solves nothing.
    std::vector<AdventElementModel> elements{{"cat", Role::Distractor}, {"tree", Role::Fixed}};
    const auto addSlot = [&](const std::string& id) {
        // Decides the kind of slot and the role of its own pieces together, because the two have
        // to match for the slot to be filled.
        const bool isTool = random.Range(0, 2) == 0;
        const int capacity = random.Range(0, 4);
        // A slot with the second tag also takes the shared pieces added at the end, which carry
        // "any" but no slot's id.
        const auto rule = random.Range(0, 2) == 0 ? Rule::Tags({id, "any"}) : Rule::Tags({id});
        goals.push_back(!isTool                   ? KeepSlot(id, rule, capacity)
                        : random.Range(0, 2) == 0 ? ToolSlot(id, rule, capacity)
                                                  : CallingSlot(id, rule, capacity));
        elements.push_back({id, Role::Slot});
        // Range leaves out its upper bound, so the capacity is 0 to 3. A capacity of 0 still gets
        // one piece, and a capacity of 3 gets three, such as goal10, goal11 and goal12 for goal1.
        for (int i = 0; i < std::max(capacity, 1); ++i) {
            elements.push_back({id + std::to_string(i), isTool ? Role::Tool : Role::Piece, {id}});
        }
    };
    const int count = random.Range(1, 6);
    for (int i = 0; i < count; ++i) {
        const std::string id = "goal" + std::to_string(i);
        switch (random.Range(0, 5)) {
            case 0: goals.push_back(Goal::Tap(id, random.Range(0, 4))); break;
            case 1: goals.push_back(Goal::Dial(id, random.Range(0, 13), 0, random.Range(-2, 14))); break;
            case 2: goals.push_back(Goal::Done(id)); break;
            default: addSlot(id);
        }
    }
    for (const std::string id : {"nut", "egg", "key"}) {
        // The position is worked out anew for each piece, as an insertion makes earlier iterators
        // invalid. A random place lets a shared piece come before or after a slot's own ones.
        const auto place = elements.begin() + random.Range(0, int(elements.size()));
        elements.insert(place, {id, random.Range(0, 2) == 0 ? Role::Tool : Role::Piece, {"any"}});
    }
    return {goals, elements, {.TapToMove = random.Range(0, 2) == 0, .TapOrDrag = random.Range(0, 2) == 0}};
}

// Builds a pie for two to five plates, with the pieces for every smaller division too, so that the
// child can also cut too few times.
AdventActivityModel RandomShare(Random& random) {
    const int plates = random.Range(2, 6);
    AdventShareModel share{"pie", {}, {}};
    std::vector<Goal> goals{Goal::Tap("pie", AdventShareRules::CutsFor(plates))};
    std::vector<AdventElementModel> elements{{"pie"}, {"cat", Role::Distractor}};
    for (int plate = 1; plate <= plates; ++plate) {
        share.PlateIds.push_back("plate" + std::to_string(plate));
        goals.push_back(KeepSlot(share.PlateIds.back(), Rule::Tags({"pie"})));
        // The plate number doubles as the number of parts. For three plates this makes 0/2, 1/2,
        // 0/3, 1/3 and 2/3; one part is skipped, since that is the uncut pie.
        for (int piece = 0; plate > 1 && piece < plate; ++piece) {
            share.Pieces.push_back({std::to_string(piece) + "/" + std::to_string(plate), plate});
            elements.push_back({share.Pieces.back().Id, Role::Piece, {"pie"}});
        }
    }
    return {goals, elements, {.Share = share}};
}

// Needs a room with at least one goal and one element, because an index is drawn from each list.
Input RandomInput(Random& random, const AdventActivityModel& room, float now) {
    const auto element = [&] { return room.Elements()[random.Range(0, int(room.Elements().size()))].Id; };
    const auto goal = [&] { return room.Goals()[random.Range(0, int(room.Goals().size()))].Id; };
    switch (random.Range(0, 12)) {
        case 0: return Input::Away(element());
        case 1: return Input::Background(now);
        case 2: return Input::Done(goal());
        case 3: return Input::Turn(goal(), random.Range(-20, 20));
        case 4: return Input::Tap(goal(), now);
        case 5: return Input::Tap(element(), now);
        // Swaps goal and element on purpose, so the rules also meet a drop whose ids are the wrong
        // way round.
        case 6: return Input::Drop(goal(), element());
        case 7: return Input::Tap("", now);
        // Covers 8 to 11, so about a third of the inputs are ordinary drops that can move the room
        // on.
        default: return Input::Drop(element(), goal());
    }
}

// A child who tries anything, until somebody shows it what to do.
class Child {
public:
    // Keeps references, so the random source and the room must outlive the child.
    Child(Random& random, const AdventActivityModel& room) : _random(random), _room(room) {}

    void PlaysAnything(int inputs) {
        for (int i = 0; i < inputs; ++i) {
            // Steps of up to 0.5 s fall on both sides of the tap cooldown of 0.3 s.
            _now += _random.Range(0.f, 0.5f);
            const AdventActivityState before = _state;
            const AdventActivityStep step = Apply(RandomInput(_random, _room, _now));
            EXPECT_EQ(step.State.Misses, before.Misses + step.CountsAsMiss);
            // Once a room is solved, no input may change its state any more.
            EXPECT_TRUE(!before.Solved || step.State == before);
        }
    }

    // A hint is always something that the rules accept; those of a room that can be solved lead to its end.
    void FollowsHints() {
        // The limit ends the loop if the hints go round in circles; the check after it then fails.
        // A room already solved by chance skips the loop.
        for (int i = 0; i < 50 && !_state.Solved; ++i) {
            const AdventHintTarget hint = AdventActivityHints::Next(_room, _state);
            // A whole second passes before each hint, so the cooldown of 0.3 s cannot turn a
            // hinted tap down.
            const AdventActivityStep step = Apply(AdventActivityHints::ToInput(hint, ++_now));
            ASSERT_TRUE(step.IsAccepted()) << hint.Text() << " is " << step.Text();
        }
        EXPECT_TRUE(_state.Solved);
    }

private:
    AdventActivityStep Apply(const Input& input) {
        const AdventActivityStep step = AdventActivityRules::Apply(_room, _state, input, 0.3f);
        _state = step.State;
        return step;
    }

    Random& _random;
    const AdventActivityModel& _room;
    // Must stay below _room: members are initialised in the order of their declaration, and this
    // one reads the room.
    AdventActivityState _state = AdventActivityRules::Start(_room);
    float _now = 0;
};

TEST(RandomRooms, CanBePlayedInAnyWayAndSolvedByTheHints) {
    // Stops at the first failing room, so that its trace is not buried under those of later seeds.
    // Every fifth seed makes a pie to share.
    for (int seed = 0; seed < 5000 && !testing::Test::HasFailure(); ++seed) {
        Random random(seed);
        const AdventActivityModel room = seed % 5 == 0 ? RandomShare(random) : RandomRoom(random);
        SCOPED_TRACE(Engine::Format("room {0}: {1}", seed, AdventActivityRules::Describe(room)));
        Child child(random, room);
        // The count may be 0, which lets the hints also start from an untouched room.
        child.PlaysAnything(random.Range(0, 40));
        child.FollowsHints();
    }
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
