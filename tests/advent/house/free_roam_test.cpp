/*
 * Plays in the open house after all 24 days: carries things from room to room, closes the house
 * and opens it again. A thing is found by its id, which is made of the scene's name and the path
 * within it. What has been carried is read back from the saved progress as well as from where the
 * things stand. The last test holds the season's rows against the stickers that the house really
 * has.
 */
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/free_roam/free_play_rules.h"
#include "advent/house/free_roam/scene_sticker.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/season/game_data.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// The whole house is open, and the child plays in it.
class OpenHouse : public HouseVisit {
public:
    OpenHouse() : HouseVisit(WholeHouse, Days(24)) { Enter(); }
    // Also needed after each Reopen, as the things can't be reached until free roam has begun. The
    // half second lets the house come to rest.
    void Enter() {
        RunUntil("FreeRoam");
        Run(0.5f);
    }
    AdventSceneSticker& Thing(std::string_view id) {
        for (AdventSceneSticker* thing : In("House").GetAllInChildren<AdventSceneSticker>(true)) {
            if (thing->Id() == id) return *thing;
        }
        // Throws rather than giving back null, so a renamed object ends the test with its id in
        // the message.
        throw std::runtime_error("There is no " + std::string(id));
    }
    // Asks for the resting place, so a small movement of the thing itself doesn't disturb the
    // comparison.
    Vec2 MiddleOf(std::string_view id) { return Thing(id).RestWorldRect().Center(); }
    Vec2 RoomOf(int day) { return House().RegionForDay(day)->WorldRect().Center(); }
};

constexpr std::string_view cat = "scene-tc-missing-shoe/Props/Cat", owl = "scene-lw-sleepy-z/Props/Owl";

TEST(FreeRoam, KeepsWhatTheChildHasMoved) {
    OpenHouse visit;
    visit.Carry(visit.MiddleOf(cat), visit.RoomOf(2));
    visit.Run(0.5f);
    visit.Carry(visit.MiddleOf(owl), visit.RoomOf(2) + Vec2(1, 0));
    visit.Run(0.5f);
    visit.Carry(visit.MiddleOf(cat), visit.RoomOf(3));
    visit.Run(0.5f);
    // The cat was carried twice and has one entry, which has moved behind the owl's. The order of
    // the list is the order in which things lie, the last on top.
    const auto& moves = visit.Progress().houseMoves();
    ASSERT_EQ(moves.size(), 2u);
    EXPECT_EQ(moves[0].itemId, owl);
    EXPECT_EQ(moves[1].itemId, cat);
    EXPECT_LT(Distance(visit.MiddleOf(cat), visit.RoomOf(3)), 0.5f);

    const Vec2 catThen = visit.MiddleOf(cat), owlThen = visit.MiddleOf(owl);
    // A new visit has nothing but the saved moves to go by, so this shows that place and order
    // survive together.
    visit.Reopen();
    visit.Enter();
    EXPECT_LT(Distance(visit.MiddleOf(cat), catThen), 0.01f);
    EXPECT_LT(Distance(visit.MiddleOf(owl), owlThen), 0.01f);
    EXPECT_GT(visit.Thing(cat).StackOrder(), visit.Thing(owl).StackOrder());
    EXPECT_EQ(visit.Problems(), "");
}

// What is let go on the roof, or when the calendar calls, returns to where it was.
TEST(FreeRoam, LosesNothing) {
    OpenHouse visit;
    const Vec2 home = visit.MiddleOf(cat);
    visit.Carry(home, {0, 23});
    visit.Run(0.5f);
    EXPECT_LT(Distance(visit.MiddleOf(cat), home), 0.01f);

    visit.Press(visit.OnScreen(home));
    // The finger is still down when the house closes, so the cat hangs between two rooms. Leaving
    // must end the drag by itself.
    visit.Move(visit.OnScreen(visit.RoomOf(1)));
    EXPECT_TRUE(visit.House().Stage().dragHandler->IsDragging());
    visit.House().GoToReturnToCalendar();
    EXPECT_FALSE(visit.House().Stage().dragHandler->IsDragging());
    // The release comes after the drag has ended and must not save a move any more.
    visit.Release();
    EXPECT_TRUE(visit.Progress().houseMoves().empty());
    EXPECT_EQ(visit.Problems(), "");
}

// The season's rows name things that there are.
TEST(FreeRoam, SetsAsideWhatTheSeasonSays) {
    OpenHouse visit;
    const AdventCalendarConfig& config = *visit.Data().Config();
    AdventFreePlayRules::Stickers all;
    for (AdventSceneSticker* thing : visit.In("House").GetAllInChildren<AdventSceneSticker>(true)) {
        all.push_back({thing->Id(), thing->Path(), thing->Day()});
    }
    // Each row is tried alone, so one that matches nothing can't hide behind another.
    for (const auto& row : config.FreePlayFixedProps()) {
        EXPECT_FALSE(AdventFreePlayRules::FixedIds({row}, all).empty()) << row.ToString();
    }
    for (const auto& row : config.FreePlayOneOfEach()) {
        // A character needs a sticker on the day that keeps it, or it would vanish from the house
        // altogether. It also has to stand on some other day, or the row would have no effect.
        const auto isKept = [&](const auto& sticker) {
            return sticker.Day == row.day && AdventFreePlayRules::LeafName(sticker.Path) == row.character;
        };
        EXPECT_TRUE(std::ranges::any_of(all, isKept)) << row.ToString();
        EXPECT_FALSE(AdventFreePlayRules::HiddenIds({row}, all).empty()) << row.ToString() << " stands nowhere else";
    }
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
