#include "engine/physics/body.h"

#include "engine/tween/tween.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

// Pushes with the same force in each of the first steps.
class Rocket : public Component {
public:
    void OnFixedStep() override {
        if (_steps-- > 0) Get<Body>()->Push({0, 100});
    }

private:
    int _steps = 10;
};
const Registered<Rocket> registered;

}  // namespace

// Toys that fall onto a swaying board end up on each other, and in the same place on a slow machine.
TEST(Body, StacksOnASwayingBoard) {
    std::vector<Vec3> places;
    for (const float frameTime : {1 / 144.f, 1 / 60.f, 1 / 9.f}) {
        TestApp app(R"({ "children": { "Board": { "Body": { "falls": false }, "BoxCollider": [6, 1], "children": {
            "Crate": { "position": [0.1, 2], "Body": {}, "BoxCollider": [2, 1] },
            "Ball": { "position": [0, 4], "Body": { "turns": false }, "CircleCollider": 0.5 },
            "Hat": { "position": [0.3, 6], "Body": { "turns": false, "slides": false },
                     "PolygonCollider": { "points": [[-1, -0.5], [0, -0.2], [1, -0.5], [0, 0.5]] } } } } } })");
        app.frameTime = frameTime;
        Tween::Angle(&app["Board"], 1.5f, 2).Ease(Ease::InOutSine).ThereAndBack(Tween::Endless);
        app.Run(4);
        const Vec3 hat = app["Board/Hat"].LocalPosition();
        EXPECT_NEAR(app["Board/Crate"].LocalPosition().y, 1, 0.02f);
        EXPECT_NEAR(app["Board/Ball"].LocalPosition().y, 2, 0.03f);
        EXPECT_NEAR(hat.y, 3, 0.04f);
        app.Run(1);
        EXPECT_LT(Distance(app["Board/Hat"].LocalPosition(), hat), 0.001f);
        places.push_back(hat);
    }
    EXPECT_LT(Distance(places[0], places[1]) + Distance(places[1], places[2]), 0.01f);
}

// A force acts in its step only, and what carries a body moves it along.
TEST(Body, IsPushedAndCarried) {
    for (const float frameTime : {1 / 60.f, 1 / 10.f}) {
        TestApp app(R"({ "children": { "Cart": { "Body": { "falls": false, "velocity": [5, 0] }, "children": {
            "Bird": { "Body": { "gravity": 0 }, "Rocket": {} } } } } })");
        app.frameTime = frameTime;
        app.Run(2);
        EXPECT_NEAR(app["Cart"].Position().x, 10, 0.2f);
        EXPECT_NEAR(app["Cart/Bird"].LocalPosition().x, 0, 0.001f);
        EXPECT_NEAR(app.Get<Body>("Cart/Bird").velocity.y, 20, 0.01f);  // 10 steps of 0.02 s with 100 units/s²
    }
}

TEST(Body, IsShownBetweenStepsAndMovedByCode) {
    TestApp app(R"({ "children": { "Cart": { "Body": { "falls": false, "velocity": [6, 0] } } } })");
    app.frameTime = 0.005f;
    app.Run(0.1f);
    for (int i = 0; i < 20; ++i) {
        const float before = app["Cart"].Position().x;
        app.Frame();
        EXPECT_NEAR(app["Cart"].Position().x - before, 0.03f, 0.001f);
    }
    Tween::LocalY(&app["Cart"], 3, 0.5f);
    const float x = app["Cart"].Position().x;
    app.Run(0.5f);
    EXPECT_NEAR(app["Cart"].Position().x - x, 3, 0.04f);
    EXPECT_EQ(app["Cart"].Position().y, 3);
}

// While it grows it has the shape that it shows; without a size it has none.
TEST(Body, GrowsWithItsObject) {
    TestApp app(R"({ "children": { "Floor": { "Body": { "falls": false }, "BoxCollider": [9, 1] },
        "Toy": { "position": [0, 0.5], "scale": 0, "Body": { "gravity": 0 }, "BoxCollider": [1, 1] } } })");
    app.Run(0.2f);
    EXPECT_EQ(app["Toy"].Position().y, 0.5f);
    app.Get<Body>("Toy").gravity = 1;
    Tween::Scale(&app["Toy"], 1, 0.5f);
    app.Run(2);
    EXPECT_NEAR(app["Toy"].Position().y, 1, 0.02f);
}
