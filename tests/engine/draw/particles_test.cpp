/*
 * Checks particle systems from outside: a scene is written as JSON, a TestApp lets frames or
 * seconds pass, and counts, life and bounds are compared with numbers worked out by hand. Lives
 * are fixed by giving a range with two equal ends, so a test knows how many particles are still
 * there at a given moment.
 */
#include "engine/draw/particles.h"

#include "tests/engine/draw/seen.h"

namespace Engine {
namespace {

// The argument is pasted in as the value of "Particles", so it has to be a whole JSON object with
// its own braces.
std::string Scene(const std::string& particles) {
    return R"({ "children": { "Camera": { "Camera": {} }, "Fx": { "Particles": )" + particles + " } } }";
}

TEST(Particles, ComeAtTheirTime) {
    TestApp app(Scene(R"({ "playsAtOnce": false, "duration": 1, "life": [10, 10], "rate": 10, "limit": 45,
                           "bursts": [{ "at": 0, "count": 5 }, { "at": 0.5, "count": 2, "times": 2, "every": 0.2 }] })"));
    Particles& fx = app.Get<Particles>("Fx");
    app.Frame();
    EXPECT_FALSE(fx.IsAlive());
    fx.Play();
    app.Frame();
    EXPECT_EQ(fx.Count(), 5);
    app.Run(1.2f);
    // After 1.2 s the one round of 1 s is over: 5 at its start, 2 at 0.5 s, 2 more at 0.7 s, and
    // 10 from the rate. With a life of 10 s none has died yet.
    EXPECT_EQ(fx.Count(), 5 + 2 * 2 + 10);
    EXPECT_FALSE(fx.IsEmitting());

    fx.loops = true;
    fx.Play();
    app.Run(1.9f);  // two starts
    // The 19 from before live on. A full round adds 19 and the 0.9 s of the second about 18, which
    // would make 56, so the limit holds them at 45.
    EXPECT_EQ(fx.Count(), 45);
    fx.Stop();
    app.Run(1);
    EXPECT_EQ(fx.Count(), 45);
    fx.Clear();
    EXPECT_FALSE(fx.IsAlive());
}

TEST(Particles, MayTakeTheirObjectWithThem) {
    TestApp app(R"({ "children": { "Fx": {
        "Particles": { "bursts": [{}], "life": [0.2, 0.2], "duration": 0.1, "end": "Destroy" },
        "children": { "Below": { "Particles": { "bursts": [{}], "life": [0.5, 0.5], "duration": 0.1 } } } } } })");
    const Ref<SceneObject> fx = app["Fx"];
    app.Run(0.4f);
    // The object's own particle died at 0.2 s, but the one of its child lives until 0.5 s, and the
    // object waits for it.
    EXPECT_TRUE(fx);
    app.Run(0.4f);
    EXPECT_FALSE(fx);
}

// How far particles fly and how large they are, below a parent of scale 2 with a scale of 3 of their own.
TEST(Particles, ScaleAsTheyAreTold) {
    struct Case {
        const char* scaling;
        float shape, size;
    };
    for (const auto& [scaling, shape, size] : {Case{"Hierarchy", 6, 6}, Case{"Local", 3, 3}, Case{"Shape", 6, 1}}) {
        SCOPED_TRACE(scaling);
        TestApp app(R"({ "children": { "Up": { "scale": 2, "children": { "Fx": { "scale": 3, "Particles": {
            "bursts": [{ "count": 1 }], "life": [9, 9], "speed": [0, 0], "size": [1, 1], "shapeAt": [1, 0],
            "scaling": ")" +
                    std::string(scaling) + R"(" } } } } } })");
        const Box bounds = app.Get<Particles>("Up/Fx").WorldBounds();
        // One particle without speed stays at shapeAt, 1 to the right, so the centre is the scale
        // itself: 2 * 3 for "Hierarchy" and "Shape", 3 for "Local".
        EXPECT_NEAR(bounds.Center().x, shape, 1e-3f);
        EXPECT_NEAR(bounds.Size().x, 2 * size, 1e-3f);  // with room for turning
    }
}

// Where they begin, and where they are a second later.
TEST(Particles, FlyFromTheirShape) {
    const struct {
        const char* text;
        Box first, later;
    } cases[] = {
        {R"("speed": [2, 2])", {{0, 0}, {0, 0}}, {{-2, -2}, {2, 2}}},
        {R"("speed": [2, 2], "direction": [90, 90])", {{0, 0}, {0, 0}}, {{0, 2}, {0, 2}}},
        {R"("speed": [0, 0], "gravity": 2)", {{0, 0}, {0, 0}}, {{0, -1}, {0, -1}}},
        {R"("speed": [0, 0], "shape": "Box", "shapeSize": [6, 2], "shapeAt": [1, 0])",
         {{-2, -1}, {4, 1}},
         {{-2, -1}, {4, 1}}},
        {R"("speed": [1, 1], "shape": "Circle", "shapeSize": [4, 4], "fliesOutwards": true)",
         {{-2, -2}, {2, 2}},
         {{-3, -3}, {3, 3}}},
    };
    for (const auto& [text, first, later] : cases) {
        TestApp app(
            Scene(R"({ "playsAtOnce": false, "life": [9, 9], "size": [0.001, 0.001], )" + std::string(text) + "}"));
        Particles& fx = app.Get<Particles>("Fx");
        // So many that the outermost ones come close to the corners of the expected box; the tiny
        // size keeps the bounds near their places. Gravity 2, for example, takes them down by 2 /
        // 2 = 1 in the first second.
        fx.Emit(500);
        const auto expectNear = [&](const Box& box, const char* when) {
            EXPECT_LT(Distance(fx.LocalBounds().min, box.min), 0.15f) << text << when;
            EXPECT_LT(Distance(fx.LocalBounds().max, box.max), 0.15f) << text << when;
        };
        expectNear(first, " at first");
        app.Run(1);
        expectNear(later, " later");
    }
}

}  // namespace
}  // namespace Engine
