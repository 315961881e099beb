/*
 * Tries the two gates that keep children out of the parents' part: one asks for a year of birth,
 * the other for digits written as words. Digits are mostly handed straight to the gate's click
 * methods, and the tests read the result from the boxes on screen and from the events. Both gates
 * judge as soon as the last digit is in and then need some time before they clear or close, so the
 * checks stand just before and just after those moments.
 */
#include "engine/draw/text/text.h"
#include "engine/ui/image.h"
#include "hub/popups/parent_gate.h"
#include "hub/popups/parent_gate2.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

// It is 2026.
class BirthYearGate : public testing::Test {
protected:
    BirthYearGate() {
        // Each answer is kept in order, so a test sees not only what was answered but also that it
        // was answered once.
        gate->Event_Complete.Add(Callback<bool>(&app, [this](bool passed) { answers.push_back(passed); }));
    }
    void Type(std::string_view digits) {
        for (const char digit : digits) gate->OnClickNumber(digit - '0');
    }
    std::string Boxes() {
        std::string all;
        for (const char* box : {"1", "2", "3", "4"})
            all += window->Find("Gate/Window/Boxes/" + std::string(box))->GetInChildren<Text>(true)->text;
        return all;
    }
    Hub::HubApp app;
    // The order of these members matters: the window is made from content that the app has opened,
    // and the gate is looked up in the window. The window is held as a Ref, which turns empty when
    // the object is destroyed, and tests rely on that to see it gone.
    Ref<SceneObject> window = app.Make("gate/birth_year");
    ParentGate2* gate = window->GetInChildren<ParentGate2>();
    std::vector<bool> answers;
};

TEST_F(BirthYearGate, LetsGrownUpsPass) {
    app.Frame();
    // In 2026 the year 2009 gives 17, which is too young, while 2008 below gives 18 and passes.
    // 2030 lies ahead, and 1905 would make the parent 121. A refused year sends no answer; it only
    // empties the boxes.
    for (const char* year : {"2009", "2030", "1905", "0007"}) {
        Type(year);
        EXPECT_TRUE(answers.empty()) << year;
        app.Run(0.6f);
        EXPECT_EQ(Boxes(), "____") << year;
    }
    Type("200");
    EXPECT_TRUE(answers.empty());
    Type("8");
    EXPECT_EQ(answers, std::vector{true});
    app.Run(0.6f);
    EXPECT_FALSE(window);
}

TEST_F(BirthYearGate, TakesDigitsWhereTheyAreWanted) {
    // Boxes are counted from 0 here, so 1 is the second box. After 9 and 7 the 5 fills the last
    // box ("_975"), the 1 replaces it ("_971"), and the 1 in the first box completes 1971.
    gate->OnClickTextBox(1);
    Type("97");
    EXPECT_EQ(Boxes(), "_97_");
    Type("51");  // the last box is typed over, and the year judged again
    gate->OnClickTextBox(0);
    Type("1");
    EXPECT_EQ(Boxes(), "1971");
    EXPECT_EQ(answers, std::vector{true});
}

TEST_F(BirthYearGate, ShowsWhereTheNextDigitGoes) {
    const auto next = [&] {
        std::string all;
        for (const char* box : {"1", "2", "3", "4"}) {
            const auto rim = window->Find("Gate/Window/Boxes/" + std::string(box) + "/Rim")->Get<Image>();
            // The coloured rim marks the box that takes the next digit; if two were marked, both
            // numbers would appear in the result.
            if (rim->color == Color::Hex(0xff9a3d)) all += box;
        }
        return all;
    };
    EXPECT_EQ(next(), "1");
    Type("20");
    EXPECT_EQ(next(), "3");
    gate->OnClickTextBox(1);
    EXPECT_EQ(next(), "2");
}

TEST_F(BirthYearGate, TakesItsWindowAlongWhenItIsClosed) {
    app.Frame();
    app.Tap("birth_year/Gate/Window/Close");
    // Closing a second time while the window is still on its way out must not send a second
    // answer.
    gate->OnClickClose();
    EXPECT_EQ(answers, std::vector{false});
    app.Run(0.6f);
    EXPECT_FALSE(window);
}

class CodeGate : public testing::Test {
protected:
    CodeGate() {
        gate.Event_Success.Add(Callback<bool>(&app, [this](bool) { ++passes; }));
    }
    // The digits that are asked for, each changed by `difference`.
    void Type(int difference) {
        const std::string words = app["code/Window/Question"].Get<Text>()->text;
        constexpr const char* names[] = {"zero", "one", "two",   "three", "four",
                                         "five", "six", "seven", "eight", "nine"};
        // The question is cut at each ", ", and a word's place in the list is its digit. With a
        // difference of 1, "three, nine" types 4 and 0, because 9 + 1 wraps round to 0. After the
        // last word find gives npos, so min takes the end of the text, and end + 2 ends the loop.
        for (std::size_t begin = 0; begin < words.size();) {
            const std::size_t end = std::min(words.find(", ", begin), words.size());
            const auto name = std::find(std::begin(names), std::end(names), words.substr(begin, end - begin));
            gate.OnClickNumber((int(name - std::begin(names)) + difference) % 10);
            begin = end + 2;
        }
    }
    std::string Box(int number) {
        return app["code/Window/Boxes/" + std::to_string(number) + "/Digit"].Get<Text>()->text;
    }

    Hub::HubApp app;
    ParentGate& gate = *app.Make("gate/code").Get<ParentGate>();
    int passes = 0;
};

TEST_F(CodeGate, AsksAgainForTheSameNumber) {
    const std::string words = app["code/Window/Question"].Get<Text>()->text;
    Type(1);
    const Color wrong = app["code/Window/Boxes/1/Rim"].Get<Image>()->color;
    gate.OnClickNumber(5);  // while it is judged nothing counts
    // A wrong number stays visible for about a second: it is still there after 0.9 seconds and
    // gone after 1.1, when the rims have lost their colour too.
    app.Run(0.9f);
    EXPECT_NE(Box(4), "");
    app.Run(0.2f);
    EXPECT_EQ(Box(4), "");
    EXPECT_FALSE(app["code/Window/Boxes/1/Rim"].Get<Image>()->color == wrong);
    EXPECT_EQ(app["code/Window/Question"].Get<Text>()->text, words);

    Type(0);
    // Success is reported about two seconds after the right number, not at once.
    app.Run(1.9f);
    EXPECT_EQ(passes, 0);
    app.Run(0.2f);
    EXPECT_EQ(passes, 1);
}

TEST(CodeGates, AskForNoMoreDigitsThanTheyHaveBoxesFor) {
    Hub::HubApp app;
    // The template takes over the normal gate and changes just the length of its code. The error
    // tells that 6 digits don't fit, and the fifth digit must not overwrite the 4 in the last box.
    app.Put("templates", "long_code", R"({ "template": "gate/code", "ParentGate": { "codeLen": 6 } })");
    app.ExpectError("A number of 6 digits has no room in 4 boxes");
    ParentGate& gate = *app.Make("long_code").Get<ParentGate>();
    for (const int digit : {1, 2, 3, 4, 5}) gate.OnClickNumber(digit);
    EXPECT_EQ(app["long_code/Window/Boxes/4/Digit"].Get<Text>()->text, "4");
}
