/*
 * Checks text from its layout to its pixels. Asking a Text for its letters lays it out if
 * something has changed, and most tests read those letters or the bounds made from them; the
 * others run a frame and look at the screen. The last one goes below that, to the distances from
 * which the shapes of letters are drawn, and needs no app.
 */
#include "engine/draw/text/text.h"

#include <cmath>

#include "engine/data/content.h"
#include "engine/draw/text/distance_field.h"
#include "tests/engine/draw/seen.h"

namespace Engine {
namespace {

// The visible letters, with a stroke between lines.
std::string LinesOf(Text& text) {
    std::string lines;
    int line = 0;
    for (const TextLetter& letter : text.Letters()) {
        // Adds one stroke per line passed, so an empty line shows up as two strokes in a row.
        for (; line < letter.line; ++line) lines += "|";
        // Spaces don't count as visible and drop out. The letter's place counts within the whole
        // text with its tags, so it can be looked up there directly.
        if (letter.isVisible) lines += letter.picture ? '*' : text.text[std::size_t(letter.at)];
    }
    return lines;
}

constexpr const char* Scene =
    R"({ "children": { "Camera": { "Camera": { "background": "#ffffff" } }, "Title": { "Text": { "font": "andika" } } } })";

TEST(Text, BreaksItsLines) {
    struct Case {
        const char* text;
        float width;
        const char* lines;
    };
    // A width of 0 breaks at line ends only. A "<" that opens no tag is kept as a letter, and a
    // sprite tag becomes one letter with a picture, shown as a star.
    const Case cases[] = {
        {"one two three", 0, "onetwothree"},
        {"one two three", 200, "onetwo|three"},
        {"one two three", 1, "one|two|three"},  // a word stays whole
        {"one\ntwo\n\nthree", 0, "one|two||three"},
        {"one   two", 80, "one|two"},
        {"a<b and <color=#f00>c</color>", 0, "a<bandc"},
        {"a <sprite=\"sparkle\" name=\"star\"> b", 0, "a*b"},
        {"", 100, ""},
    };
    TestApp app(Scene);
    Text& title = app.Get<Text>("Title");
    for (const auto& [text, width, lines] : cases) {
        // One Text serves all cases, so changes to its text and area have to be noticed each time.
        title.text = text;
        title.area = {width, 100};
        EXPECT_EQ(LinesOf(title), lines) << text;
    }
}

TEST(Text, KeepsToItsArea) {
    TestApp app(Scene);
    Text& title = app.Get<Text>("Title");
    title.text = "A rather long title of a story";
    title.size = 200;
    title.smallest = 10;
    title.area = {600, 300};
    const Box area = Box::Around({}, title.area / PixelsPerUnit), bounds = title.TextBounds();
    EXPECT_TRUE(area.Contains(bounds.min) && area.Contains(bounds.max));
    // Shrinking to the smallest size would fit as well; the text has to stay large enough to fill
    // more than half of the height.
    EXPECT_GT(bounds.Size().y, area.Size().y / 2);

    title.smallest = 0;
    title.size = 40;
    const Vec2 inOneLine = title.PreferredSize();
    // With only 0.6 of the width it needs, the text has to break and grows higher.
    EXPECT_GT(title.PreferredSize(inOneLine.x * 0.6f).y, inOneLine.y);
    title.align = TextAlign::Right;
    title.vertical = TextVertical::Top;
    EXPECT_NEAR(title.TextBounds().max.x, area.max.x, 1e-4f);
    EXPECT_NEAR(title.TextBounds().max.y, area.max.y, 1e-4f);
}

// What code does to single letters stays until the text is laid out anew.
TEST(Text, LetsCodeBendItsLetters) {
    TestApp app(Scene);
    Text& title = app.Get<Text>("Title");
    title.text = "<color=#f00>I</color>I";
    title.size = 300;
    EXPECT_TRUE(title.IsChanged());
    TextLetter& second = title.Letters()[1];
    // Corners 0 and 2 lie opposite each other, so halfway between them is the middle of the
    // letter.
    const Vec2 place = (second.corners[0] + second.corners[2]) * 0.5f;
    for (Vec2& corner : second.corners) corner.y += 2;
    second.color = Color::Hex(0x0000ff);
    // Letters() has laid the text out, and bending them doesn't count as a change; otherwise the
    // next frame would lay it out anew and lose the bends.
    EXPECT_FALSE(title.IsChanged());
    app.Frame(2);
    EXPECT_EQ(SeenAt(place + Vec2(0, 2)), "#0000ff");
    EXPECT_EQ(SeenAt(place), "#ffffff");
    // The text is centred, so the first letter is the mirror image of the second one's old place.
    EXPECT_EQ(SeenAt({-place.x, place.y}), "#ff0000");

    title.text = "II";
    title.color = Color::Black;
    EXPECT_TRUE(title.IsChanged());
    app.Frame();
    // The new layout has put the second letter back and dropped its blue.
    EXPECT_EQ(SeenAt(place), "#000000");
}

TEST(Text, HasOutlinesInTheirOwnColor) {
    TestApp app(Scene);
    Text& title = app.Get<Text>("Title");
    title.text = "I";
    title.size = 400;
    title.color = Color::Hex(0xff0000);
    const TextLetter& letter = title.Letters()[0];
    const Vec2 middle = (letter.corners[0] + letter.corners[2]) * 0.5f;
    title.letterLook = {0.1f, Color::Hex(0x00ff00), 0, {}};
    app.Frame();
    std::string colors;  // from the middle of the stroke outwards
    // Walks outwards in steps of 0.01. A colour counts only after the one before it, and the
    // blends at the edges match none of them and are passed over.
    for (float x = 0; x < 1.2f; x += 0.01f) {
        const std::string color = SeenAt(middle + Vec2(x, 0));
        if (color == "#ff0000" && colors.empty()) colors = "red";
        if (color == "#00ff00" && colors == "red") colors += " green";
        if (color == "#ffffff" && colors == "red green") colors += " white";
    }
    EXPECT_EQ(colors, "red green white");

    title.letterLook = {0, {}, 0.12f, Color::Hex(0x0000ff)};  // a glow: more and more of what lies behind
    app.Frame();
    float edge = 0;
    while (SeenAt(middle + Vec2(edge, 0)).starts_with("#ff0000")) edge += 0.01f;
    const std::string near = SeenAt(middle + Vec2(edge + 0.1f, 0)), far = SeenAt(middle + Vec2(edge + 0.3f, 0));
    // Colours of equal length compare like numbers, red first. From blue to white red and green
    // rise while blue stays ff, so a later text means a fainter glow.
    EXPECT_TRUE("#0000ff" < near && near < far && far < "#ffffff" && far.ends_with("ff")) << near << " " << far;
}

TEST(Text, TakesFontsAndStylesByTag) {
    TestApp app(Scene);
    app.Put("data", "outlined", R"({ "TextStyle": { "outline": 0.1 } })");
    Text& title = app.Get<Text>("Title");
    // The same letter three times, so a different width can only come from a different font.
    title.text = R"(<font="fredoka" material="outlined">M</font>M<font="none">M</font>)";
    const std::vector<TextLetter>& letters = title.Letters();
    ASSERT_EQ(letters.size(), 3u);
    EXPECT_EQ(letters[0].look, &Content::Find<TextStyle>("outlined")->look);
    EXPECT_EQ(letters[1].look, nullptr);
    EXPECT_NE(letters[0].right - letters[0].left, letters[1].right - letters[1].left);
    // A font that can't be found leaves the letter in the font of the text, and a message in the
    // log.
    EXPECT_FLOAT_EQ(letters[2].right - letters[2].left, letters[1].right - letters[1].left);
    EXPECT_TRUE(app.HasLogged("A text names fonts/none, which isn't there"));
}

// Two squares that overlap are one shape: no edge remains where one runs through the other.
TEST(DistanceField, TakesOverlappingOutlinesAsOne) {
    std::vector<Edge> edges;
    for (const Vec2 at : {Vec2(8, 8), Vec2(16, 8)}) {
        const Vec2 corners[] = {at, at + Vec2(16, 0), at + Vec2(16, 16), at + Vec2(0, 16)};
        // The last corner joins the first again through % 4, which closes the square.
        for (int i = 0; i < 4; ++i) edges.push_back({corners[i], corners[(i + 1) % 4]});
    }
    const std::vector<std::uint8_t> distances = DistancesTo(edges, 40, 32, 8);
    // Turns a byte back into pixels: 127.5 is the edge, 255 is 8 inside and 0 is 8 outside. One
    // step is about 0.06, hence the tolerance of 0.1.
    const auto at = [&](int x, int y) { return (float(distances[std::size_t(y) * 40 + x]) - 127.5f) / 127.5f * 8; };
    EXPECT_NEAR(at(8, 16), 0.5f, 0.1f);
    EXPECT_NEAR(at(4, 16), -3.5f, 0.1f);
    // Distances count from the middle of a pixel, here (16.5, 16.5). The nearest outer edge is the
    // upper one at 24, 7.5 away; the inner edge at x = 16 would give 0.5.
    EXPECT_NEAR(at(16, 16), 7.5f, 0.1f);  // an edge of the second one runs here
    EXPECT_NEAR(at(4, 4), -std::hypot(3.5f, 3.5f), 0.1f);
}

}  // namespace
}  // namespace Engine
