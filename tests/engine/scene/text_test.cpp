/*
 * Checks how JSON text becomes objects, components and plain records. A type lists its fields and
 * methods in Describe(), and the text can set or bind what is listed there. The tests cover
 * references, events, templates that build on each other, and the messages for mistakes. Kite
 * exists in two namespaces, so its short name is ambiguous and the texts write Kites.Kite.
 */
#include <gtest/gtest.h>

#include "engine/scene/component.h"
#include "engine/scene/text/json_fields.h"
#include "tests/test_app.h"

namespace Engine {
namespace Kites {

enum class Wind { Calm, Breeze };

// Not a component but a record, described the same way so that it can be an element of a list or
// be written and read on its own.
struct Tail {
    int bows = 0;
    void Describe(Fields& field) { FIELDS(field, bows); }
};

class Kite : public Component {
public:
    void Describe(Fields& field) override {
        // Speed stands first because a plain value such as "Kites.Kite": 7 goes to the first
        // field. The last argument is a further name that the text may use for it.
        field("speed", speed, "_oldSpeed");
        FIELDS(field, wind, color, tails, string, other, onLand, onHeight);
        // An event in the text can bind a method by name only if it is listed here.
        field.Method("UE_Rise", this, &Kite::UE_Rise);
        field.Method("UE_RiseBy", this, &Kite::UE_RiseBy);
    }
    void UE_Rise() { ++height; }
    void UE_RiseBy(int by) { height += by; }

    float speed = 4;
    // Not described, so the text can't set it; it shows which bound methods have run.
    int height = 0;
    Wind wind = Wind::Calm;
    Color color;
    std::vector<Tail> tails;
    Ref<SceneObject> string;
    Ref<Kite> other;
    Event<> onLand;
    Event<int> onHeight;
};
const Registered<Kite> registered;

}  // namespace Kites

namespace Other {
struct Kite : Component {};
const Registered<Kite> registered;
}  // namespace Other

// Uses an empty reference while its fields are filled, so the error arises after the component is
// made.
struct Trap : Component {
    void Describe(Fields&) override { Ref<SceneObject>()->SetActive(false); }
};
// Fails one step earlier, while it is made.
struct Egg : Component {
    Egg() { throw std::runtime_error("crack"); }
};
const Registered<Trap, Egg> registeredTraps;

namespace {

using Kites::Wind;

TEST(SceneText, FillsFieldsAndFindsWhatTheyName) {
    // "String" is looked up below Red, "/Blue" from the root of the scene and "../Blue" beside
    // Red. A bound method is a plain name, or a list with the argument to pass. The key
    // "Kites.Kite 2" adds a second component of the same type.
    TestApp app(R"({ "children": {
        "Red": { "Kites.Kite": { "_oldSpeed": 2.5, "wind": "Breeze", "color": "#ff000080", "tails": [{ "bows": 3 }, {}],
                                 "string": "String", "other": "/Blue",
                                 "onLand": ["UE_Rise", ["../Blue:UE_RiseBy", 5]], "onHeight": "/Blue:UE_RiseBy" },
                 "children": { "String": {} } },
        "Blue": { "Kites.Kite": 7, "Kites.Kite 2": 8 } } })");
    auto& red = app.Get<Kites::Kite>("Red");
    auto& blue = app.Get<Kites::Kite>("Blue");

    EXPECT_EQ(red.speed, 2.5f);
    EXPECT_EQ(red.wind, Wind::Breeze);
    EXPECT_EQ(red.color.r, 1);
    ASSERT_EQ(red.tails.size(), 2u);
    EXPECT_EQ(red.tails[0].bows, 3);
    EXPECT_EQ(red.string, &app["Red/String"]);
    EXPECT_EQ(red.other, &blue);
    EXPECT_EQ(blue.speed, 7) << "a plain value goes to the first field";
    EXPECT_EQ(app["Blue"].GetAll<Kites::Kite>().size(), 2u);

    red.onLand.RemoveAll();  // leaves what the text has bound
    red.onLand.Raise();
    // The event's own argument is passed on here, while onLand passes the 5 from the text: Blue
    // rises by 5 and then by 10, to 15.
    red.onHeight.Raise(10);
    EXPECT_EQ(red.height, 1);
    EXPECT_EQ(blue.height, 15);
}

TEST(SceneText, ACopyOfATemplateCanBeChangedAndAddedTo) {
    TestApp app;
    app.Put(
        "templates", "kite",
        R"({ "scale": 2, "Kites.Kite": { "speed": 1, "wind": "Breeze", "onLand": "UE_Rise" }, "children": { "Tail": {} } })");
    app.Put("templates", "painted kite", R"({ "template": "kite", "Kites.Kite": { "color": "#00ff00" } })");
    app.Put("scenes", "sky", R"({ "children": { "Mine": { "template": "painted kite",
        "Kites.Kite": { "speed": 9, "onLand": [["UE_RiseBy", 5]] },
        "children": { "Tail": { "position": [0, -1] }, "Bell": {} } } } })");
    app.Load("sky");
    app.Frame(2);
    auto& kite = app.Get<Kites::Kite>("Mine");
    // Each layer overrides just what it names: the speed comes from the scene, the wind from kite
    // and the color from painted kite.
    EXPECT_EQ(kite.speed, 9);
    EXPECT_EQ(kite.wind, Wind::Breeze);
    EXPECT_EQ(kite.color.g, 1);
    kite.onLand.Raise();
    // The list in the scene replaces the template's UE_Rise and isn't added to it, which would
    // give 6.
    EXPECT_EQ(kite.height, 5);
    EXPECT_EQ(app["Mine"].LocalScale().x, 2);
    EXPECT_EQ(app["Mine/Tail"].LocalPosition().y, -1);
    // Tail has the same name as the template's child and changes that one; Bell is new. That makes
    // two children, not three.
    EXPECT_EQ(app["Mine"].Children().size(), 2u);
}

// Each with the place where it stands; the rest of the scene is made all the same.
TEST(SceneText, NamesItsMistakes) {
    const struct {
        const char *text, *message;
    } cases[] = {
        {R"("Kites.Kite": { "sped": 1 })", "scenes/test.json:2: /test/A: Kites.Kite.sped: there is no such field"},
        {R"("Kites.Kite": { "speed": "fast" })", "Kites.Kite.speed: a number is wanted here"},
        {R"("Kites.Kite": "fast")", "/test/A: Kites.Kite: a number is wanted here"},
        {R"("Kites.Kite": { "wind": "Storm" })", "there is no value \"Storm\""},
        {R"("Kites.Kite": { "string": "Rope" })", "there is no object \"Rope\""},
        {R"("Kites.Kite": { "onLand": "UE_Fall" })", "there is no method \"UE_Fall\""},
        {R"("Kite": {})", "several types share the name \"Kite\": write Kites.Kite or Other.Kite"},
        {R"("Dragon": {})", "/test/A: there is no type \"Dragon\""},
        {R"("template": "dragon")", "there is no template \"dragon\""},
        {R"("colour": 3)", "colour: there is no such field"},
        {R"("children": [{}])", "children: there is no such field"},
        {R"("template": "doll")",
         "templates/doll.json:1: /test/A/Inner: a template can't be a part of itself: \"doll\""},
        {R"("Trap": {})", "/test/A: Filling the fields of Trap: Engine::EmptyReference"},
        {R"("Egg": {})", "/test/A: Making Egg: std::runtime_error: crack"},
    };
    for (const auto& c : cases) {
        TestApp app;
        app.Put("templates", "doll", R"({ "children": { "Inner": { "template": "doll" } } })");
        app.Put("scenes", "test", "{ \"children\": {\n\"A\": {" + std::string(c.text) + "}, \"B\": {} } }");
        app.Load("test");
        app.Frame(2);
        app.ExpectError(c.message);
        EXPECT_TRUE(Scenes::FindObject("B")) << c.text;
    }
}

TEST(Records, ReadBackWhatTheyWrite) {
    const std::map<std::string, std::vector<Kites::Tail>> tails{{"red", {{3}, {4}}}, {"blue", {}}};
    const Json text = ToJson(tails);
    // The keys come out in the sorted order of the map, and an empty list is written too.
    EXPECT_EQ(text.Write(false), R"({"blue":[],"red":[{"bows":3},{"bows":4}]})");

    std::map<std::string, std::vector<Kites::Tail>> back;
    // An unknown field in a record is passed over and reading still succeeds, whereas in a scene
    // it is an error.
    EXPECT_TRUE(FromJson(Json::Parse(R"({"red":[{"bows":3,"color":"unknown to us"},{"bows":4}]})", "x"), back, "x"));
    EXPECT_EQ(back["red"][1].bows, 4);
}

}  // namespace
}  // namespace Engine
