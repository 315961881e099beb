/*
 * Plays the tree room of day 24 by touch and compares the two places where a bauble can be, the
 * tray and the tree. The number given to TreeVisit is that of the days completed before, whose
 * rewards fill the tray. Tests name baubles by their first place in the tray, so one that is taken
 * down has to return to that place. After each carry the house runs on for a moment before the
 * result is read, except where the answering wobble itself is looked at.
 */
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/tree/decorate_button.h"
#include "advent/house/tree/decorate_tray.h"
#include "advent/house/tree/tray_cell.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/decoration.h"
#include "engine/input/touches.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// The last day, with a bauble of each day before it in the tray.
class TreeVisit : public HouseVisit {
public:
    explicit TreeVisit(int baubles) : HouseVisit(24, Days(baubles)) {
        RunUntil("TaskActivity");
        Run(1);
    }

    AdventDecorateTray& Tray() { return *House().Overlay().DecorateTray; }
    Vec2 OnTree(Vec2 aside = {}) { return Room().Tree()->Centre() + aside; }
    bool IsDoneShown() { return House().Overlay().DoneButton->IsShown(); }

    // What lies in the tray, from left to right.
    std::vector<std::string> Offered() {
        std::vector<std::string> ids;
        for (const auto& cell : Tray().Cells()) {
            // The tray's list also has cells that are switched off or not shown, so both are
            // asked.
            if (cell->Object().IsActive() && cell->IsShown()) ids.push_back(cell->Item()->Id());
        }
        return ids;
    }
    Vec2 InTray(const std::string& id) { return Vec2(Tray().CellFor(id)->Object().Position()); }
    void CarryAndWait(Vec2 from, Vec2 to) {
        Carry(from, to);
        Run(0.5f);
    }
    void SecondFinger(SystemEvent::Kind what, Vec2 at) {
        // This goes straight to Touches, beside the finger that Press holds down. Each event gets
        // a frame of its own, so that a touch and its movement aren't handled at once.
        Touches::Take({what, OnScreen(at), 2, 0, {}});
        Frame();
    }
    // What hangs on the tree, in the order of drawing.
    std::vector<std::string> Hanging() {
        std::vector<std::pair<int, std::string>> baubles;
        for (const auto* bauble : Room().Tree()->Baubles()->GetAllInChildren<AdventDecoration>()) {
            baubles.emplace_back(bauble->SortingOrder(), bauble->ItemId());
        }
        // Pairs sort by drawing order first, and the id decides only between equal orders. The
        // last one lies on top.
        std::ranges::sort(baubles);
        std::vector<std::string> ids;
        for (const auto& [order, id] : baubles) ids.push_back(id);
        return ids;
    }
};

using Ids = std::vector<std::string>;

TEST(TreeDecorate, HangsBaublesUpAndPutsThemBack) {
    TreeVisit visit(4);
    const Ids all = visit.Offered();
    // The places up to all[3] are used below, so a shorter list has to end the test here.
    ASSERT_EQ(all.size(), 4u);
    EXPECT_FALSE(visit.IsDoneShown());

    visit.CarryAndWait(visit.InTray(all[1]), visit.OnTree({1, 0}));
    visit.CarryAndWait(visit.InTray(all[2]), visit.OnTree({-1, 0}));
    EXPECT_EQ(visit.Hanging(), (Ids{all[1], all[2]}));
    EXPECT_EQ(visit.Offered(), (Ids{all[0], all[3]}));
    EXPECT_TRUE(visit.IsDoneShown());

    // Moved on the tree, it comes to lie on top; a tap leaves it where it is.
    visit.CarryAndWait(visit.OnTree({1, 0}), visit.OnTree({1, 1}));
    EXPECT_EQ(visit.Hanging(), (Ids{all[2], all[1]}));
    // From a point to the same point there is no travel, which makes it a tap.
    visit.CarryAndWait(visit.OnTree({1, 1}), visit.OnTree({1, 1}));
    EXPECT_EQ(visit.Hanging().size(), 2u);

    // A touch that leads nowhere is answered, too.
    const auto expectWobble = [&](const std::string& id) {
        // The angle is read as soon as the tap is heard. That is why Carry is used before this and
        // not CarryAndWait, whose half second could outlast the wobble.
        visit.RunUntil([&] { return visit.Sounds().find("sfx/tap") != std::string::npos; }, 0.3f);
        EXPECT_NE(visit.Tray().CellFor(id)->Object().Child("Slot")->LocalAngles().z, 0);
    };
    visit.Carry(visit.InTray(all[0]), visit.InTray(all[0]));
    expectWobble(all[0]);
    visit.Run(1);
    visit.Carry(visit.InTray(all[3]), visit.InTray(all[3]) + Vec2(0.5f, 0));  // there is nothing to scroll
    expectWobble(all[3]);

    // Back into the tray, or anywhere else but on the tree.
    visit.CarryAndWait(visit.OnTree({1, 1}), visit.InTray(all[0]));
    // It was dropped on the cell of all[0], but goes back to its own place behind it.
    EXPECT_EQ(visit.Offered(), (Ids{all[0], all[1], all[3]}));
    visit.Carry(visit.OnTree({-1, 0}), visit.OnTree({-5, 1}));
    expectWobble(all[2]);
    EXPECT_EQ(visit.Offered(), all);
    EXPECT_FALSE(visit.IsDoneShown());
    EXPECT_EQ(visit.Problems(), "");
}

TEST(TreeDecorate, SavesWhatHangsWhenItIsDone) {
    TreeVisit visit(23);
    const Ids all = visit.Offered();
    visit.CarryAndWait(visit.InTray(all[0]), visit.OnTree());
    visit.CarryAndWait(visit.InTray(all[1]), visit.OnTree({0, 1}));

    // One that is still held goes back into the tray.
    visit.Press(visit.OnScreen(visit.InTray(all[2])));
    visit.Move(visit.OnScreen(visit.OnTree({0, -1})));
    // The held bauble counts as hanging already, so that the drop to two below shows that Done
    // took it away.
    EXPECT_EQ(visit.Hanging().size(), 3u);
    // The finger is busy with the bauble, so the button is pressed by its method.
    visit.House().Overlay().DoneButton->UE_Press();
    visit.Run(0.1f);
    // Lifting the finger after Done must not hang the bauble up again.
    visit.Release();
    EXPECT_TRUE(visit.Room().IsSolved());
    EXPECT_EQ(visit.Hanging(), (Ids{all[0], all[1]}));
    EXPECT_FALSE(visit.Tray().IsShown());

    const auto& saved = visit.Progress().treeBaubles();
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_EQ(saved[0].itemId, all[0]);
    // Places are stored as parts of the tree's box, so its centre is near 0.5.
    EXPECT_NEAR(saved[0].x, 0.5f, 0.1f);
    EXPECT_GT(saved[1].y, saved[0].y);
    EXPECT_EQ(visit.Problems(), "");
}

TEST(TreeDecorate, ScrollsItsTraySideways) {
    TreeVisit visit(23);
    const Ids all = visit.Offered();
    const Vec2 second = visit.InTray(all[1]);
    // The path goes 3 to the left and only 0.2 up, so it scrolls the row and lifts nothing.
    visit.CarryAndWait(second, second + Vec2(-3, 0.2f));
    EXPECT_LT(visit.InTray(all[1]).x, second.x - 1);
    EXPECT_EQ(visit.Offered(), all);

    // While something is held, nothing else moves.
    visit.Press(visit.OnScreen(visit.InTray(all[3])));
    visit.Move(visit.OnScreen(visit.OnTree()));
    const float place = visit.Tray().Scroll().HorizontalPosition();
    // The second finger tries both, first upwards as for lifting, then sideways as for scrolling.
    // Neither may move the tray or add to what hangs.
    visit.SecondFinger(SystemEvent::Kind::FingerDown, visit.InTray(all[4]));
    visit.SecondFinger(SystemEvent::Kind::FingerMoved, visit.InTray(all[4]) + Vec2(0, 3));
    visit.SecondFinger(SystemEvent::Kind::FingerMoved, visit.InTray(all[4]) + Vec2(-3, 3));
    visit.SecondFinger(SystemEvent::Kind::FingerUp, visit.InTray(all[4]) + Vec2(-3, 3));
    EXPECT_EQ(visit.Tray().Scroll().HorizontalPosition(), place);
    visit.Release();
    EXPECT_EQ(visit.Hanging(), Ids{all[3]});
    EXPECT_EQ(visit.Problems(), "");
}

// What is let go just beside the tips of the branches slides onto them, and no further.
TEST(TreeDecorate, HangsBaublesFromTheTipsOfTheBranches) {
    TreeVisit visit(1);
    visit.CarryAndWait(visit.InTray(visit.Offered()[0]), visit.OnTree());
    // The reference is kept through the loop, so moving the bauble must not replace its object.
    const SceneObject& bauble = visit.Room().Tree()->Baubles()->GetInChildren<AdventDecoration>()->Object();
    for (const Vec2 tip : visit.Room().Tree()->WorldShape()) {
        // Goes 0.1 outwards, to the left for tips left of the centre and to the right for the
        // others.
        const Vec2 beside = tip + Vec2(tip.x < visit.OnTree().x ? -0.1f : 0.1f, 0);
        // Over the tray a release would put the bauble back, so tips down there are left out.
        if (visit.Tray().DropRect()->WorldArea().Contains(beside)) continue;
        visit.CarryAndWait(Vec2(bauble.Position()), beside);
        EXPECT_LT(Distance(Vec2(bauble.Position()), beside), 0.3f) << tip.x << ", " << tip.y;
    }
}

// Who has nothing to hang up may still finish.
TEST(TreeDecorate, LetsAChildWithoutBaublesGoOn) {
    TreeVisit visit(0);
    EXPECT_FALSE(visit.Tray().IsShown());
    // With an empty tray Done is there from the start, while otherwise it waits for the first
    // bauble.
    EXPECT_TRUE(visit.IsDoneShown());
    visit.TapOn("Hud/Done");
    visit.Run(0.1f);
    EXPECT_TRUE(visit.Room().IsSolved());
    // The room is solved all the same, and the saved list stays empty.
    EXPECT_TRUE(visit.Progress().treeBaubles().empty());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
