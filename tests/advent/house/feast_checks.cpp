/*
 * A finished room's celebration is judged here in three parts: whether the hands in a line-up
 * meet, whether a row of elements takes its turns in order, and whether sounds, pictures and
 * reward keep to their times. Each check gathers numbers from the live room, leaves the verdict to
 * the shared rules and returns the problems as texts, with an empty list when there are none. They
 * expect a solved room that still exists. HandProblems also changes the figures it measures, since
 * HandsOf puts them into their pose.
 */
#include "tests/advent/house/feast_checks.h"

#include "advent/checks/act_cube_row.h"
#include "advent/checks/lineup_hands.h"
#include "advent/checks/payoff_budget.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/lineup/lineup.h"
#include "advent/rooms/lineup/lineup_poses.h"
#include "engine/figure/figure.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Texts = std::vector<std::string>;

namespace {

// Where its hands end among those around it, whatever it carries in them.
AdventHandTips HandsOf(const AdventLineupPoses& member) {
    // The cast is to a reference, so a member whose frame is no figure throws here and isn't
    // passed over.
    Figure& figure = dynamic_cast<Figure&>(*member.Fade()->FrameA());
    // A carried thing would count as part of the picture and push the tips outwards. It isn't put
    // back afterwards.
    if (figure.HasSlot("held")) figure.SetPicture("held", "");
    Tween::StopAll(&figure.Object());  // it may be jumping for joy already
    // The size is set after the tweens have stopped, or a running jump could leave the figure
    // stretched while it is measured.
    figure.Object().SetLocalScale(member.Get<AdventHouseItem>()->RestScale());
    const std::string& clip = member.PictureOf(AdventLineupPose::Magic).clip;
    figure.Play(clip, 0, true);
    for (int part = 0; part < 100; ++part) figure.Update(*figure.ClipLength(clip) / 100);  // its arms swing: one round
    const Box area = figure.LocalBounds();
    const auto at = [&](Vec2 pixel) { return area.min + pixel / PixelsPerUnit; };
    const Vec2 size = area.Size() * PixelsPerUnit;
    AdventLineupHands::Picture picture{.Width = int(size.x), .Height = int(size.y)};
    // The picture is filled row by row from the lower corner of the bounds, so pixel (x, y) lies
    // at y * Width + x. HandTips depends on this order.
    for (int y = 0; y < picture.Height; ++y) {
        for (int x = 0; x < picture.Width; ++x) picture.Alpha.push_back(figure.Covers(at(Vec2(float(x), float(y)))));
    }
    const auto tips = AdventLineupHands::HandTips(picture);
    // A pixel goes to the figure's own space, then to the world, then to the space of the member's
    // parent. That is where LocalPosition is given too, so the tips can be compared with the
    // members' places.
    const auto around = [&](Vec2 pixel) {
        return Vec2(member.Object().Parent()->ToLocal(figure.Object().ToWorld(Vec3(at(pixel)))));
    };
    return tips ? tips->Map(around) : AdventHandTips{};
}

}  // namespace

// The members are measured one by one, then each is compared with its neighbour, so their order in
// the line-up must be their order in the row.
Texts HandProblems(const AdventActivityRoom& room) {
    const AdventLineup* lineup = room.Payoff().Lineup();
    if (!lineup) return {};
    Texts problems;
    std::vector<AdventLineupHands::Member> row;
    std::vector<AdventHandTips> hands;
    std::vector<float> feet;
    for (AdventLineupPoses* member : lineup->Members()) {
        const Vec2 place(member->Object().LocalPosition());
        hands.push_back(HandsOf(*member));
        // The hands are stored as offsets from the member's place, so that a better spacing can be
        // worked out: a place of 2 with tips at 1.4 and 2.6 gives -0.6 and 0.6.
        row.push_back({place.x, hands.back().Left.x - place.x, hands.back().Right.x - place.x});
        feet.push_back(place.y);
    }
    std::string spaced;
    // Each number brings its own leading space, which is why the message below has none before
    // {3}.
    for (const float x : AdventLineupHands::Spacing(row, lineup->HandGap())) spaced += Format(" {0:F2}", x);
    // Starting at 1 pairs each member with the one before it, and leaves nothing to do for a row
    // of one or none.
    for (std::size_t i = 1; i < hands.size(); ++i) {
        const float gap = AdventLineupHands::Gap(hands[i - 1], hands[i]);
        if (AdventLineupHands::Touches(gap, lineup->HandGap(), lineup->HandGapTolerance())) continue;
        problems.push_back(Format("the hands of {0} and {1} are {2:F2} apart; the row would stand well at{3}",
                                  lineup->Members()[i - 1]->Name(), lineup->Members()[i]->Name(), gap, spaced));
    }
    for (const float foot : feet) {
        if (!AdventLineupHands::OnBaseline(foot, feet, lineup->BaselineTolerance())) problems.push_back("uneven feet");
    }
    return problems;
}

// Elements and slots are put together as candidates for one row, the row's order and the placed
// answer give the expected run, and the reaction's steps are held against it.
Texts RunProblems(const AdventActivityRoom& room) {
    Texts elements, slots;
    std::vector<AdventActCubeRow::Candidate> candidates;
    for (const auto& element : room.Elements()) {
        elements.push_back(element->Id());
        candidates.push_back({element->Id(), element->Role(), Vec2(element->Object().Position())});
    }
    for (const AdventDropSlot* slot : room.Object().GetAllInChildren<AdventDropSlot>(true)) {
        slots.push_back(slot->Id());
        candidates.push_back({slot->Id(), AdventElementRole::Slot, Vec2(slot->Object().Position())});
    }
    if (!AdventActCubeRow::IsRow(elements, slots)) return {};

    std::vector<AdventActCubeRow::RunStep> run;
    for (const AdventReactionStep& step : room.SolvedReaction()) {
        // A step may aim at a part deep inside an element, so the element is looked for upwards.
        // Steps that belong to none keep an empty id.
        const AdventActivityElement* element =
            step.target ? step.target->GetInParents<AdventActivityElement>() : nullptr;
        run.push_back({element ? element->Id() : "", step.atSeconds});
    }
    const Texts row = AdventActCubeRow::Members(candidates);
    Texts problems = AdventActCubeRow::RowProblems(row);
    // This needs at least one thing placed, so the room must have been solved before.
    const std::string answer = room.State().Placed.front();
    for (const auto& problem : AdventActCubeRow::RunProblems(AdventActCubeRow::RunOrder(row, answer), run)) {
        problems.push_back(problem);
    }
    return problems;
}

// The house must still have its current room, as it is used without a test for null.
Texts TimeProblems(const AdventHouse_Logic& house) {
    using namespace AdventReactionPlan;
    const AdventActivityRoom& room = *house.CurrentActivity();
    const AdventRoomPayoff& payoff = room.Payoff();
    const float lineAt = payoff.AuthoredSuccessLineAtSeconds(), lineEnd = house.SuccessLineEndSeconds;
    const float seconds = payoff.ReactionSeconds();
    std::vector<float> others;
    for (const AdventReactionStep& step : room.SolvedReaction()) {
        // Steps that bring the room into view are left out, because the others are checked against
        // them: nothing else should begin first.
        if (!step.FramesRoom()) others.push_back(step.atSeconds);
    }
    Texts problems;
    // Each rule adds its own text and the next is still tried, so a room that breaks several shows
    // them together.
    const auto expect = [&](bool holds, const std::string& problem) {
        if (!holds) problems.push_back(problem);
    };
    expect(FitsSuccessLineStart(lineAt), Format("the success line begins only after {0:F2} s", lineAt));
    expect(HoldsHandsFirst(lineAt, payoff.PayoffFrameFades()), "a picture changes after the success line has begun");
    // The length of the celebration is held against the end of the line as the house reports it,
    // while the checks above use the start that the author has set.
    expect(FitsPayoff(seconds, lineEnd),
           Format("it celebrates for {0:F2} s; the line ends at {1:F2} s", seconds, lineEnd));
    expect(FitsSolveToLeave(seconds, lineEnd), "the child waits too long for its reward");
    expect(FramesRoomFirst(payoff.PayoffFrameRooms(), others), "the room celebrates before it is in view");
    expect(SpeaksOnceRoomFramed(lineAt, payoff.RoomFramedAtSeconds()), "somebody speaks before the room is in view");
    return problems;
}

}  // namespace TC::World::Game::AdventCalendar
