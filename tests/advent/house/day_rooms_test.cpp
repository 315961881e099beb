#include <map>

#include "advent/activity/activity.h"
#include "advent/activity/rules/activity_hints.h"
#include "advent/activity/rules/slot_rules.h"
#include "advent/house/room_alone.h"
#include "advent/presentation/frame/activity_layout.h"
#include "advent/presentation/frame/region_layout.h"
#include "advent/presentation/frame/room_on_screen.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/decoration.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/tintkin_touch.h"
#include "engine/draw/camera.h"
#include "engine/input/collider.h"
#include "tests/hub/hub_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// Every room that the content has, by its slug.
std::vector<std::string> AllRooms() {
    const TestApp app("{}", "content");
    std::vector<std::string> slugs;
    for (const std::string& key : Content::KeysIn("templates")) {
        if (key.starts_with("Activity-")) slugs.push_back(key.substr(9));
    }
    return slugs;
}

// A room as it is played by itself.
class DayRoom : public testing::TestWithParam<std::string> {
protected:
    AdventActivityRoom* Room() { return Scenes::Active()->Root().Get<AdventRoomAlone>()->Room(); }
    static Vec2 OnScreen(Vec2 world) { return Camera::Main()->ToScreen(Vec3(world)); }

    // What a child does that a hint has shown it. The way around a dial leads along its rim.
    void Follow(const AdventHintTarget& hint, const AdventHintPoints& points) {
        app.Press(OnScreen(points.From));
        if (hint.Kind != AdventHintKind::Tap) {
            for (int step = 1; step <= 8; ++step) app.Move(OnScreen(Lerp(points.From, points.To, float(step) / 8)));
        }
        app.Release();
    }

    Hub::HubApp app{"Room-" + GetParam()};
};

// A finger that does what the hints show, and nothing else, solves every room; then the room celebrates, and can be
// played again.
TEST_P(DayRoom, IsSolvedByAFingerThatFollowsTheHints) {
    app.Run(0.5f);
    ASSERT_TRUE(Room());
    for (int wait = 0; Room()->IsInputHeld() && wait < 100; ++wait) app.Run(0.1f);
    std::map<std::string, int> tries;
    while (!Room()->IsSolved()) {
        const AdventHintTarget hint = Room()->Hint();
        if (hint.Kind == AdventHintKind::Done) {
            Room()->Done();  // the tree's own button comes with the house
            break;
        }
        const auto points = Room()->TryHintPoints(hint);
        ASSERT_TRUE(points) << "the hint leads nowhere: " << hint.Text();
        ASSERT_LT(++tries[hint.Text()], 20) << "nothing comes of it: " << hint.Text();
        Follow(hint, *points);
        app.Run(1);
    }
    const Ref<AdventActivityRoom> played = Room();
    for (int wait = 0; played && wait < 60; ++wait) app.Run(0.5f);
    EXPECT_FALSE(played) << "its feast has no end";
    for (const Log::Line& line : app.lines) {
        EXPECT_FALSE(line.level != Log::Level::Info && line.text.starts_with("[Advent]")) << line.text;
    }
}

// Everything can be seen, reached and hit by small fingers on a small phone.
TEST_P(DayRoom, FitsSmallFingers) {
    app.Run(0.5f);
    ASSERT_TRUE(Room());
    const std::string id = "Activity-" + GetParam();
    const Vec2 origin(Room()->Object().Position());
    const float scale = Room()->Object().Scale().x;
    const auto inRoom = [&](const Box& world) {
        return Box{(world.min - origin) / scale, (world.max - origin) / scale};
    };

    const float factor = AdventRoomOnScreen::Factor(id, false, AdventRegionHeight::DEFAULT_HEIGHT);

    // As the areas to touch are on the smallest phone, where they grow as far as their neighbours let them.
    const std::vector<AdventHouseItem*> bodies = Room()->TapSizedBodies();
    std::vector<Box> drawnBodies;
    for (const AdventHouseItem* body : bodies) drawnBodies.push_back(body->DrawnWorldRect());
    const float smallest = AdventActivityLayout::MIN_SIDE / factor * scale;
    const auto sizes = AdventTapTargets::SizesAround(drawnBodies, {}, Room()->TapAreaWalls(), smallest);
    for (std::size_t i = 0; i < bodies.size(); ++i) bodies[i]->SetTapSize(sizes[i]);

    std::vector<AdventActivityLayout::Element> elements;
    std::vector<AdventActivityLayout::Piece> pieces;
    for (const auto& element : Room()->Elements()) {
        const AdventHouseItem* body = element->Body();
        if (!body || !element->IsChoice()) continue;
        const Box drawn = inRoom(body->DrawnWorldRect());
        elements.push_back(
            {element->Id(), element->Role(), drawn, body->TapWorldSize() / scale, body->IsInteractive()});
        const bool isCarried =
            element->Role() == AdventElementRole::Piece || element->Role() == AdventElementRole::Tool;
        if (isCarried) pieces.push_back({element->Id(), drawn});
    }
    for (const AdventDropSlot* slot : Room()->Object().GetAllInChildren<AdventDropSlot>()) {
        if (!slot->Collider()) continue;
        const Box area = inRoom(slot->Collider()->Bounds());
        elements.push_back({slot->Id(), AdventElementRole::Slot, area, area.Size()});
    }
    for (const auto& problem : AdventActivityLayout::Problems(elements, id, factor)) ADD_FAILURE() << problem;
    for (const auto& problem : AdventActivityLayout::PieceSizeProblems(pieces, id, factor)) ADD_FAILURE() << problem;
}

// What its author has chosen fits together.
TEST_P(DayRoom, IsMadeAsARoomShouldBe) {
    app.Run(0.5f);
    ASSERT_TRUE(Room());
    const AdventActivityRoom& room = *Room();
    std::vector<std::string> problems;
    const auto add = [&](const std::vector<std::string>& found) {
        problems.insert(problems.end(), found.begin(), found.end());
    };

    std::vector<AdventActivityElement*> elements;
    for (const auto& element : room.Elements()) elements.push_back(element.Get());
    const std::string id = "Activity-" + GetParam();
    add(AdventActivityElement::FixedHopProblems(id, elements));
    const auto* activity = Content::Find<AdventActivity>("advent/activities/so-advent-activity-" + GetParam());
    ASSERT_TRUE(activity);
    EXPECT_EQ(activity->RoomPrefab().Key(), id);
    EXPECT_GT(AdventRoomOnScreen::DayOf(id), 0);
    add(AdventActivityHints::HandHintProblems(*room.Model(), activity->HandHints()));
    int callingSlots = 0;
    for (const AdventDropSlot* slot : room.Object().GetAllInChildren<AdventDropSlot>(true)) {
        callingSlots += slot->CallsTool();
        add(AdventTapMoveRules::CallProblems(slot->ToModel(), room.TapToMove(), int(slot->ReceivedVisuals().size())));
        const auto& frames = slot->FillFrames();
        const auto isEmpty = [](const Ref<Picture>& frame) { return !frame; };
        add(AdventSlotRules::FillFrameProblems(slot->ToModel(), int(frames.size()),
                                               int(std::ranges::count_if(frames, isEmpty)), slot->FillRenderer()));
        std::vector<AdventSlotRules::DrawnVisual> received;
        for (const auto& [tool, visual] : slot->ReceivedVisuals()) {
            const Drawable* drawn = visual ? visual->GetInChildren<Drawable>(true) : nullptr;
            if (drawn) received.push_back({tool, drawn->order});
        }
        if (slot->Ghost()) {
            add(AdventSlotRules::ReceivedVisualOrderProblems(slot->Id(), slot->Ghost()->order, received));
        }
    }
    const int touches = int(room.Object().GetAllInChildren<AdventTintkinTouch>(true).size());
    add(AdventTapOrDragRules::Problems({room.TapOrDrag(), room.TapToMove(), room.Family(), callingSlots, touches}));
    if (AdventActivityRoom::HasVo(room.SolvedReaction())) problems.push_back("its feast speaks into the success line");
    EXPECT_EQ(problems, std::vector<std::string>{});
}

// Baubles and their tray come with the house; here a single one hangs in the room.
TEST(DayRooms, HaveATreeThatTakesBaubles) {
    Hub::HubApp app("Room-all-decorate-tree");
    app.Run(1.5f);
    AdventTreeArea& tree = *Scenes::Active()->Root().Get<AdventRoomAlone>()->Room()->Tree();
    auto& bauble =
        *SceneObject::Create(*Content::Find<Template>("advent/bauble"), tree.Baubles()).Get<AdventDecoration>();
    bauble.Setup(Content::Find<AdventItem>("advent/items/so-advent-item-four"));
    bauble.Object().SetPosition(Vec3(-2.6f, 2, 0));
    tree.SetAccepting(true);
    app.Press(Camera::Main()->ToScreen(bauble.Object().Position()));
    app.Move(Camera::Main()->ToScreen(Vec3(tree.Centre())));
    app.Release();
    app.Run(0.5f);
    EXPECT_TRUE(bauble.IsPlaced());
}

TEST(DayRooms, AreThereForEveryDay) {
    const std::vector<std::string> rooms = AllRooms();
    EXPECT_EQ(rooms.size(), 24u);
    for (const auto& day : AdventRoomOnScreen::ANCHOR_SCALES) {
        EXPECT_EQ(std::ranges::count(rooms, day.Activity.substr(9)), 1) << day.Activity;
    }
}

INSTANTIATE_TEST_SUITE_P(, DayRoom, testing::ValuesIn(AllRooms()), [](const auto& room) {
    std::string name = room.param;
    std::ranges::replace(name, '-', '_');
    return name;
});

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
