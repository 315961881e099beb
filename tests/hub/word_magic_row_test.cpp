/*
 * Checks that a row lines its children up by the widths of their BoxColliders and narrows its gaps
 * when told to or when room is short.
 */
#include "hub/characters/word_magic_character_distribution.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

namespace Duruzivovaz {

// In a row that is half as large, so that its own place counts twice.
TEST(WordMagicRow, StandsAroundTheMiddle) {
    // Only a, b and c count: 1 + 3 + 1 and two gaps of 0.5 make 6. So a's middle is 2.5 off
    // centre, which the scale halves to 1.25.
    TestApp app(R"({ "children": { "Row": {
        "position": [9, 2], "scale": 0.5, "Duruzivovaz.WordMagicCharacterDistribution": { "m_spacing": 0.5 }, "children": {
            "a": { "BoxCollider": { "size": [1, 1] } }, "no box": {}, "hidden": { "active": false, "BoxCollider": { "size": [5, 1] } },
            "b": { "BoxCollider": { "size": [3, 1] } }, "c": { "BoxCollider": { "size": [1, 1] } } } } } })");
    auto& row = app.Get<WordMagicCharacterDistribution>("Row");
    EXPECT_FLOAT_EQ(row.totalWidth(), 6);
    EXPECT_FLOAT_EQ(app["Row/a"].Position().x, -1.25f);
    EXPECT_FLOAT_EQ(app["Row/b"].Position().x, 0);
    EXPECT_FLOAT_EQ(app["Row/c"].Position().x, 1.25f);
    EXPECT_FLOAT_EQ(app["Row/c"].Position().y, 2);

    // Without gaps c is 2 off centre, 1 in the world.
    row.TweenTo(0, 0.5f);
    app.Run(0.6f);
    EXPECT_FLOAT_EQ(app["Row/c"].Position().x, 1);
}

TEST(WordMagicRow, MovesTogetherWhereThereIsLittleRoom) {
    // Gaps of 2 would need 6, so the gap shrinks to 1: a fills -2.5 to 0.5 and b 1.5 to 2.5.
    TestApp app(R"({ "children": { "Row": { "Duruzivovaz.WordMagicCharacterDistribution": { "m_spacing": 2, "_widest": 5 }, "children": {
        "a": { "BoxCollider": { "size": [3, 1] } }, "b": { "BoxCollider": { "size": [1, 1] } } } } } })");
    EXPECT_FLOAT_EQ(app.Get<WordMagicCharacterDistribution>("Row").totalWidth(), 5);
    EXPECT_FLOAT_EQ(app["Row/b"].Position().x, 2);
}

}  // namespace Duruzivovaz
