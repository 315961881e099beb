/*
 * Loads small scenes of still colliders and checks the geometry that comes out of them: their
 * bounds, their nearest point to a given one, and which of them a circle touches. Nothing moves
 * here, so each expectation follows from the scene text alone.
 */
#include "engine/physics/collider.h"

#include "engine/scene/layers.h"
#include "tests/test_app.h"

using namespace Engine;

// Areas follow whatever happens to their objects.
TEST(Collider, LiesWhereItsObjectIs) {
    // The mirrored case by hand: size 2 with offset 1 covers x 0 to 2, scale -2 turns that into -4
    // to 0, and position 3 moves it to -1 to 3. Min must stay below max although the scale is
    // negative.
    const struct {
        const char* text;
        Box bounds;
        Vec2 nearest;  // to the point (10, 0)
    } cases[] = {
        {R"("BoxCollider": { "size": [2, 4], "offset": [1, 0] })", {{0, -2}, {2, 2}}, {2, 0}},
        {R"("angle": 90, "BoxCollider": [2, 4])", {{-2, -1}, {2, 1}}, {2, 0}},
        {R"("position": [3, 1], "scale": [-2, 1], "BoxCollider": { "size": [2, 4], "offset": [1, 0] })",
         {{-1, -1}, {3, 3}},
         {3, 0}},
        {R"("scale": [2, 1], "CircleCollider": 1)", {{-2, -2}, {2, 2}}, {2, 0}},
        {R"("PolygonCollider": { "points": [[0, 0], [0, 4], [4, 0]] })", {{0, 0}, {4, 4}}, {4, 0}},
        {R"("position": [9, 0], "BoxCollider": [4, 4])", {{7, -2}, {11, 2}}, {10, 0}},
    };
    for (const auto& [text, bounds, nearest] : cases) {
        TestApp app(std::string(R"({ "children": { "Area": { )") + text + " } } }");
        const Collider& area = app.Get<Collider>("Area");
        EXPECT_LT(Distance(area.Bounds().min, bounds.min) + Distance(area.Bounds().max, bounds.max), 0.0001f) << text;
        EXPECT_LT(Distance(area.Nearest({10, 0}), nearest), 0.0001f) << text;
    }
}

TEST(Collider, IsFoundByACircle) {
    TestApp app(R"({ "children": {
        "Near": { "position": [2, 0], "BoxCollider": [2, 2] },
        "Trigger": { "layer": "Touchable", "CircleCollider": { "radius": 1, "trigger": true } },
        "Off": { "active": false, "BoxCollider": [2, 2] },
        "Far": { "position": [5, 0], "BoxCollider": [2, 2] } } })");
    // Near begins at x = 1, so a radius of 0.9 misses it and 1.1 reaches it. Off covers the centre
    // as well, but it is inactive and mustn't count.
    EXPECT_EQ(Collider::Touching({0, 0}, 0.9f).size(), 1u);
    EXPECT_EQ(Collider::Touching({0, 0}, 1.1f).size(), 2u);
    const int layer = Layers::Find("Touchable");
    const std::vector<Collider*> found = Collider::Touching({0, 0}, 9, {&layer, 1});
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found[0]->Name(), "Trigger");
}
