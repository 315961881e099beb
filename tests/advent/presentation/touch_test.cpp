/*
 * Drives drags and taps with simulated fingers through a small scene and checks what becomes of
 * them. A press lifts an item, moving carries it, and the release makes it tapped, dropped, missed
 * or refused, depending on its way and on what lies below. The fixture writes the handler's events
 * into one string, so that their order is checked as well. Later tests add a second finger, cancel
 * a drag halfway or change the view during a tap.
 */
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/tappable.h"
#include "engine/draw/sprite.h"
#include "engine/input/touches.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// Takes whatever its name doesn't forbid, and tells when it doesn't.
class Crate : public Component, public IAdventDropTarget, public IAdventDropRefuser {
public:
    bool CanAccept(AdventDraggable&) override { return takes; }
    void Accept(AdventDraggable& item) override { item.Object().SetPosition(Object().Position()); }
    // Decides between two failures when CanAccept says no: WrongItem leads to a refused drop, None
    // to one that is merely missed.
    AdventDropRefusal RefusalFor(AdventDraggable&) override {
        return objects ? AdventDropRefusal::WrongItem : AdventDropRefusal::None;
    }
    void Refuse(AdventDraggable&, AdventDropRefusal) override { ++refusals; }

    // The scene sets these two by name. The counter is left out, as it is only a result.
    void Describe(Fields& field) override { FIELDS(field, takes, objects); }
    bool takes = true, objects = false;
    int refusals = 0;
};
const Registered<Crate> registered;

// Three crates for three outcomes: Crate takes, Closed refuses, Wall does neither. The colliders
// lie apart, so a finger on one of them touches no other.
constexpr auto scene = R"({
  "AdventStage": { "cameraControl": "Camera", "dragHandler": "/" }, "AdventDragHandler": {},
  "children": {
    "Camera": { "position": [0, 0, -10], "Camera": {}, "CameraRig": {}, "PanAndZoom": {}, "AdventCameraControl": {} },
    "Apple": { "position": [-4, 0], "BoxCollider": [1, 1], "Sprite": { "picture": "meadow/apple", "order": 3 },
               "AdventDraggable": {} },
    "Pear": { "position": [-4, 3], "BoxCollider": [1, 1], "AdventDraggable": { "_growOnLift": true } },
    "Crate": { "position": [4, 0], "BoxCollider": [2, 2], "Crate": {} },
    "Closed": { "position": [4, 3], "BoxCollider": [2, 2], "Crate": { "takes": false, "objects": true } },
    "Wall": { "position": [4, -3], "BoxCollider": [2, 2], "Crate": { "takes": false } },
    "Bell": { "position": [0, 3], "BoxCollider": [1, 1], "AdventTappable": {} }
  } })";

class Touching : public testing::Test {
protected:
    Touching() {
        // The events pass different arguments after the item. The open parameter list swallows
        // them, so one lambda serves all seven.
        const auto tell = [this](std::string what) {
            return [this, what](AdventDraggable& item, auto&&...) { told += item.Name() + " " + what + "; "; };
        };
        handler.DragStarted.Add(&app, tell("up"));
        handler.MovedPastSlop.Add(&app, tell("moves"));
        handler.TappedWithoutDrag.Add(&app, tell("tapped"));
        handler.Dropped.Add(&app, tell("dropped"));
        handler.Missed.Add(&app, tell("missed"));
        handler.Refused.Add(&app, tell("refused"));
        handler.Cancelled.Add(&app, tell("cancelled"));
        bell.Clicked.Add(Callback<AdventTappable&, Vec2>(&app, [this](AdventTappable&, Vec2) { ++rings; }));
    }
    // Empties the record while reading it, so a check sees just what has happened since the last
    // one.
    std::string Told() { return std::exchange(told, ""); }
    bool IsHome(std::string_view item) {
        return Distance(app[item].Position(), app.Get<AdventDraggable>(item).HomePosition()) < 0.001f;
    }

    // Must stay the first member: the references below are looked up in it while the fixture is
    // built.
    TestApp app{scene};
    AdventDragHandler& handler = app.Get<AdventDragHandler>("");
    AdventCameraControl& camera = app.Get<AdventCameraControl>("Camera");
    AdventTappable& bell = app.Get<AdventTappable>("Bell");
    std::string told;
    int rings = 0;
};

TEST_F(Touching, WhatIsCarriedIsTakenRefusedOrComesHome) {
    // The row with Crate stands last, because the apple stays there and isn't at home for another
    // row.
    const struct {
        const char *to, *told;
        bool isHome;
    } rows[] = {
        {"Wall", "Apple up; Apple moves; Apple missed; ", true},
        {"Closed", "Apple up; Apple moves; Apple refused; ", true},
        {"Apple", "Apple up; Apple tapped; ", true},
        {"Crate", "Apple up; Apple moves; Apple dropped; ", false},
    };
    for (const auto& [to, expected, isHome] : rows) {
        app.Press("Apple");
        app.Move(to);
        // 3 from the scene and 100 for being carried, so that it is drawn above the others. The
        // last check of the loop wants the 3 back.
        EXPECT_EQ(app.Get<Sprite>("Apple").order, 103);
        EXPECT_TRUE(camera.IsDragSuppressed());
        app.Release();
        EXPECT_FALSE(camera.IsDragSuppressed());
        // The camera is free at the release, but the flight home needs this time before IsHome can
        // hold.
        app.Run(0.5f);
        EXPECT_EQ(Told(), expected) << to;
        EXPECT_EQ(IsHome("Apple"), isHome) << to;
        EXPECT_EQ(app.Get<Sprite>("Apple").order, 3);
    }
    EXPECT_EQ(app.Get<Crate>("Closed").refusals, 1);
}

// A small finger slides by some millimetres while it taps, also onto somebody who refuses.
TEST_F(Touching, WhatHardlyLeavesItsPlaceIsTapped) {
    const Vec2 on = app.ScreenPoint("Apple"), slides{50, 0};
    // 50 pixels are enough to report a move and still count as a tap. The second row ends at the
    // same 50 but has been 150 away, so the farthest point decides and not the last one. A crate
    // that accepts goes before the tap.
    const struct {
        const char *crate, *told;
        std::vector<Vec2> way;
    } rows[] = {
        {"Wall", "Apple up; Apple moves; Apple tapped; ", {slides}},
        {"Wall", "Apple up; Apple moves; Apple missed; ", {slides * 3, slides}},
        {"Closed", "Apple up; Apple moves; Apple tapped; ", {slides}},
        {"Crate", "Apple up; Apple moves; Apple dropped; ", {slides}},
    };
    for (const auto& [crate, expected, way] : rows) {
        const Vec3 place = app[crate].Position();
        // The crate is put under the apple, so the finger is still above it after sliding. It goes
        // back below, since Wall is used in two rows.
        app[crate].SetPosition(app["Apple"].Position());
        app.Press(on);
        for (const Vec2 by : way) app.Move(on + by);
        app.Release();
        app.Run(0.5f);
        EXPECT_EQ(Told(), expected) << crate;
        app[crate].SetPosition(place);
    }
}

TEST_F(Touching, OneThingIsCarriedAtATime) {
    app.Press("Pear");
    app.Run(0.2f);
    EXPECT_FLOAT_EQ(app["Pear"].LocalScale().x, 1.1f);
    EXPECT_EQ(handler.ActiveItem(), &app.Get<AdventDraggable>("Pear"));
    // Called directly, as if another finger had pressed the apple. The pear is in the hand, so the
    // call must leave no trace in the record.
    handler.Press(app.Get<AdventDraggable>("Apple"), {});
    EXPECT_EQ(Told(), "Pear up; ");

    app.Move(Vec2{700, 300});
    // Cancelling something that isn't being carried must not end the drag of the pear.
    handler.Cancel(app.Get<AdventDraggable>("Apple"));
    EXPECT_TRUE(handler.IsDragging());
    handler.Cancel(app.Get<AdventDraggable>("Pear"));
    EXPECT_TRUE(IsHome("Pear")) << "at once";
    EXPECT_EQ(app["Pear"].LocalScale().x, 1);
    // The finger is still down after the cancel. Neither its way nor its release may add an event.
    app.Move(Vec2{800, 300});
    app.Release();
    EXPECT_EQ(Told(), "Pear moves; Pear cancelled; ");

    app.Press("Apple");
    handler.CancelAll();
    app.Move("Crate");
    EXPECT_FALSE(handler.IsDragging()) << "the same finger doesn't take it again";
    app.Release();

    app.Press("Apple");
    app.Move("Crate");
    // An item that is switched off in the hand gets no proper release. The drag must end all the
    // same, or the camera would stay suppressed.
    app["Apple"].SetActive(false);
    app.Run(0.5f);
    EXPECT_FALSE(handler.IsDragging());
    EXPECT_FALSE(camera.IsDragSuppressed());
    EXPECT_TRUE(IsHome("Apple"));
}

TEST_F(Touching, TwoChildrenPullAtOnce) {
    using Kind = SystemEvent::Kind;
    // Sends events for finger 2, beside the one that app.Press and app.Move use. The frame lets
    // the app handle each event before the next.
    const auto friends = [&](Kind kind, std::string_view at) {
        Touches::Take({kind, app.ScreenPoint(at), 2, 0, {}});
        app.Frame();
    };
    app.Press("Apple");
    app.Move("Wall");
    friends(Kind::FingerDown, "Pear");
    friends(Kind::FingerMoved, "Bell");
    app.Move("Crate");
    app.Release();
    app.Run(0.5f);
    // The apple has been let go, but this finger is still down from before. It must not pick up
    // the pear now, though it began there.
    friends(Kind::FingerMoved, "Wall");
    EXPECT_TRUE(IsHome("Pear")) << "it doesn't run along far from the finger";
    friends(Kind::FingerUp, "Wall");
    EXPECT_EQ(Told(), "Apple up; Apple moves; Apple dropped; ");

    app.Press("Pear");
    app.Run(1.2f);  // the child wonders where to put it
    // The pear has rested under its finger for a while. A tap elsewhere must not take it away, so
    // it can still be carried to the crate.
    friends(Kind::FingerDown, "Bell");
    friends(Kind::FingerUp, "Bell");
    app.Move("Bell");
    app.Move("Crate");
    app.Release();
    EXPECT_EQ(app["Pear"].Position(), app["Crate"].Position());
}

TEST_F(Touching, WhatLiesUnderThePalmLetsOthersBeCarried) {
    using Kind = SystemEvent::Kind;
    const Vec2 pear = app.ScreenPoint("Pear");
    const auto palm = [&](Kind kind, Vec2 at) {
        Touches::Take({kind, at, 2, 0, {}});
        app.Frame();
    };
    // The palm lies on the pear before the apple is pressed, or after it, or has already left when
    // the apple is moved. The apple must reach the crate in all three cases.
    for (const std::string_view way : {"it comes first", "it comes second", "it only touches"}) {
        if (way == "it comes second") app.Press("Apple");
        palm(Kind::FingerDown, pear);
        if (way != "it comes second") app.Press("Apple");
        if (way == "it only touches") palm(Kind::FingerUp, pear);
        app.Move("Crate");
        if (way != "it only touches") palm(Kind::FingerMoved, pear + Vec2(40, 0));
        app.Release();
        // In the third case this finger is already up, so a second release must do no harm.
        palm(Kind::FingerUp, pear);
        app.Run(0.5f);
        EXPECT_EQ(app["Apple"].Position(), app["Crate"].Position()) << way;
        EXPECT_TRUE(IsHome("Pear")) << way;
        // The crate has kept the apple. It is put back by hand, so that the next round starts from
        // the same place.
        app["Apple"].SetPosition(app.Get<AdventDraggable>("Apple").HomePosition());
    }
    palm(Kind::FingerDown, pear);
    app.Run(1.2f);
    // Throws away the events of the rounds above and of the palm. The pear is still held when the
    // apple is tapped, so its cancel has to come first.
    Told();
    app.Tap("Apple");
    EXPECT_EQ(Told(), "Pear cancelled; Apple up; Apple tapped; ") << "when it rests they can be tapped, too";
}

TEST_F(Touching, ATapIsMeant) {
    app.Tap("Bell");
    EXPECT_EQ(rings, 1);

    const Vec2 on = app.ScreenPoint("Bell");
    app.Press(on);
    app.Move(on + Vec2(13, 0));
    app.Release();
    EXPECT_EQ(rings, 2) << "a small finger slides";

    app.Press(on);
    camera.SuppressPanAndZoom(true);
    app.Release();
    camera.SuppressPanAndZoom(false);
    EXPECT_EQ(rings, 2) << "something is being carried";

    camera.EnableUserControl(4, 5.4f);
    app.Press(on);
    // The size changes between press and release, so what lies under the finger is no longer what
    // was pressed. The tap after it shows that the bell isn't blocked for good.
    camera.GameCamera().size = 5;
    camera.Rig().TakeOver();
    app.Release();
    EXPECT_EQ(rings, 2) << "the view has changed";
    app.Tap("Bell");
    EXPECT_EQ(rings, 3);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
