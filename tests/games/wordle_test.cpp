/*
 * Checks the marking of a row by itself with a table of cases, then plays the baking game through
 * its letter keys and its oven. Tapped letters fill the current row, the oven has it marked, and
 * the marks decide which keys may still be chosen and whether the game moves on. The fixture reads
 * the word from the running game, so the tests build their right, mixed and wrong rows from
 * whatever word was drawn. They count on a word of three letters whose first two differ.
 */
#include "engine/draw/screen.h"
#include "engine/ui/layout_group.h"
#include "games/wordle/wordle_board.h"
#include "games/wordle/wordle_logic.h"
#include "tests/games/played_game.h"

using namespace Engine;

namespace Wordle {

TEST(RowCheck, MarksEachLetterByItself) {
    using enum WordleDuruzivovaZtate;
    struct Case {
        std::string_view word;
        std::vector<std::string_view> row;
        std::vector<WordleDuruzivovaZtate> marks;
        WordleResult result;
    };
    // Repeated letters aren't counted against the word: "ppp" for "pig" gives one Correct and two
    // Almost. Marks are made for the places of the word, so "oxa" for "ox" has two of them, and
    // although both are Correct the row as a whole isn't. A single Almost is enough for
    // ContainsCorrect.
    const Case cases[] = {
        {"pig", {"p", "i", "g"}, {Correct, Correct, Correct}, WordleResult::Correct},
        {"ox", {"x", "o"}, {Almost, Almost}, WordleResult::ContainsCorrect},
        {"pig", {"p", "a", "t"}, {Correct, Incorrect, Incorrect}, WordleResult::ContainsCorrect},
        {"pig", {"p", "p", "p"}, {Correct, Almost, Almost}, WordleResult::ContainsCorrect},
        {"pig", {"c", "a", "t"}, {Incorrect, Incorrect, Incorrect}, WordleResult::Incorrect},
        {"ox", {"o", "x", "a"}, {Correct, Correct}, WordleResult::ContainsCorrect},  // shorter than the row
    };
    for (const Case& one : cases) {
        const RowCheck check = Check(one.word, one.row);
        EXPECT_EQ(check.marks, one.marks) << one.word << " " << one.row[0];
        EXPECT_EQ(check.result, one.result) << one.word << " " << one.row[0];
    }
}

class Bakery : public Games::PlayedGame {
protected:
    Bakery() : PlayedGame("Game_Wordle") {}

    // Leaves the instructions by their skip button and waits for the given state. Callers tap keys
    // straight away, so they depend on the three extra seconds.
    void SkipTo(std::string_view state) {
        WaitFor("StateInstructions");
        app.Run(0.7f);
        app.Tap("Menu/Instructions/Panel/Skip");
        WaitFor(state);
        app.Run(3);  // the last biscuits are there
    }
    std::string Word() { return app.Get<WordleLogic>("Game").favouriteThingAsset()->Name; }
    WordleBoard& Board() { return app.Get<WordleBoard>("Menu/Board"); }
    WordleLetterlingButton& Key(char letter) {
        return app.Get<WordleLetterlingButton>(std::string("Menu/Board/Keys/Cloth/") + letter);
    }
    void TapLetters(std::string_view letters) {
        for (const char letter : letters) app.Tap(std::string("Menu/Board/Keys/Cloth/") + letter);
    }
    // The half second before the oven lets the last biscuit arrive; the one after it lets the
    // marks take effect before the caller reads them.
    void Bake(std::string_view letters) {
        TapLetters(letters);
        app.Run(0.5f);
        app.Tap("Menu/Board/Oven");
        app.Run(0.5f);
    }
    // Letters on offer that the word lacks.
    std::string Others() {
        // Keeps the order of the buttons, so that substr(0, 3) and substr(3, 3) give two rows from
        // separate keys.
        std::string others;
        for (const auto& button : Board().buttons()) {
            if (Word().find(button->letter()) == std::string::npos) others += button->letter();
        }
        return others;
    }
};

TEST_F(Bakery, BakesTheWordThatTheCatDreamsOf) {
    SkipTo("StateInteraction");
    const std::string wrong = Others().substr(0, 3), word = Word();
    EXPECT_EQ(Others().size(), 7u) << "few letters are on offer, and all of the word";
    // Finds a letter that the activity doesn't list as a safe distractor; npos means there is
    // none.
    EXPECT_EQ(Others().find_first_not_of(app.Get<WordleLogic>("Game").activityConfig()->SafeDistractorLetters()),
              std::string::npos);

    TapLetters(wrong);
    app.Run(1);
    // The row is already full, so these taps change nothing, and its state stays Default until the
    // oven is used.
    TapLetters(wrong);
    EXPECT_EQ(Board().rows()[0]->targets()[0]->state(), WordleDuruzivovaZtate::Default)
        << "only the oven has it tasted";
    app.Tap("Menu/Board/Oven");
    app.Run(0.5f);
    EXPECT_FALSE(Key(wrong[0]).CanBeChosen()) << "it isn't in the word";
    TapLetters(wrong);
    EXPECT_EQ(Board().rows()[1]->word(), "") << "a grey biscuit stays where it is";

    // Swaps the first two letters: "pig" would become "ipg", whose first letter is in the word but
    // in the wrong place. Such a letter is Almost and its key stays open, unlike the grey ones
    // above.
    Bake(std::string{word[1], word[0], word[2]});
    EXPECT_EQ(Board().rows()[1]->targets()[0]->state(), WordleDuruzivovaZtate::Almost);
    EXPECT_TRUE(Key(word[0]).CanBeChosen());

    // Six letters are offered to a row of three; the second half must be dropped and not spill
    // into another row.
    TapLetters(word + word);
    EXPECT_EQ(Board().rows()[2]->word(), word) << "a full row takes no more";
    app.Run(0.5f);
    app.Tap("Menu/Board/Oven");
    WaitFor("StateWordMagic");
    app.Tap("Bakery/Cat/Cat/Head");
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds().find("things/"), std::string::npos) << "it listens to the letters";
    WaitFor("StateReward");
    app.Run(8);
    app.Tap("Well Done/Holder/Replay");
    app.Run(5);
    // Five seconds after the replay either state may be current, so both count as a fresh start.
    EXPECT_TRUE(IsIn("StateLaunch") || IsIn("StateIntro")) << "played again from the start";
}

TEST_F(Bakery, LetsAnImpatientChildTapThroughItsInstructions) {
    WaitFor("StateInstructions");
    app.Run(0.7f);
    // Ends as soon as the instructions are over, so further taps don't reach the next state; the
    // limit of 40 stops a game that never moves on.
    for (int tap = 0; tap < 40 && IsIn("StateInstructions"); ++tap) app.Tap("Menu/Instructions/Panel");
    EXPECT_TRUE(IsIn("StateSetup"));
}

TEST_F(Bakery, LetsTheLastLetterSpeakBeforeItAsksForTheOven) {
    SkipTo("StateInteraction");
    const auto isHeard = [&](const char* sound) { return app.Sounds().find(sound) != std::string::npos; };
    TapLetters(Word());
    // The letter's sound has to come first and without the tick; the tick must then follow within
    // the given limit of 3.
    app.Await([&] { return isHeard("/sound"); });
    EXPECT_FALSE(isHeard("bakery_tick"));
    app.RunUntil([&] { return isHeard("bakery_tick"); }, 3);
}

TEST_F(Bakery, ShowsTheWordWhenAllRowsAreUsedUp) {
    SkipTo("StateInteraction");
    const std::string word = Word(), mixed{word[1], word[0], word[2]}, wrong = Others();
    // Four rows without a solution. The first two need six different wrong letters, since a key is
    // closed once its letter has turned out grey; the mixed row can be used twice because Almost
    // keeps its keys open. The assertion at the top of the loop would notice if a double tap on
    // the oven had used up a row too early.
    for (const std::string& row : {wrong.substr(0, 3), wrong.substr(3, 3), mixed, mixed}) {
        ASSERT_TRUE(IsIn("StateInteraction")) << row;
        TapLetters(row);
        app.Run(0.5f);
        app.Tap("Menu/Board/Oven");
        app.Tap("Menu/Board/Oven");  // an impatient finger costs no row
        app.Run(0.5f);
    }
    app.Tap("Bakery/Cat/Dream");  // cuts the line after which the game goes on
    WaitFor("StateWordMagic");
    WaitFor("StateReward");
}

TEST_F(Bakery, FallsSilentWhenTheChildLeaves) {
    ExpectSilenceAfterLeaving({"StateIntro", "StateInstructions", "StateSetup"});
}

// The seasonal edition bakes words of its own, and on high screens the biscuits are larger.
TEST(BakeryEdition, FollowsItsSettings) {
    Hub::HubApp app;
    // Both activities are set, so the flag alone decides which one the game takes.
    app.Put("scenes", "seasonal", R"({ "children": { "Game": { "StateMachine": {}, "Wordle.WordleLogic": {
        "m_defaultActivityConfig": "activities/wordle_pig", "m_christmasActivityConfig": "activities/wordle_bus", "m_isChristmasEdition": true } } } })");
    app.Open("seasonal");
    EXPECT_EQ(app.Get<WordleLogic>("Game").activityConfig(),
              Content::Find<Hub::ActivityConfig>("activities/wordle_bus"));

    const Box whole{{0, 0}, {1500, 1000}};
    // 1500 to 1000 is 1.5 and gets cells of 228; 1600 to 900 is about 1.78 and gets 222. The
    // second size is set while the game is open, so the layout has to follow a change and not just
    // read the screen once.
    Screen::Set({1500, 1000}, 160, whole);  // 3 to 2 counts as high
    app.Open("Game_Wordle");
    // Switched on by hand so that the grid is laid out without playing up to that point.
    app["Menu/Board"].SetActive(true);
    EXPECT_EQ(app.Get<Grid>("Menu/Board/Keys/Cloth").cell.x, 228);
    Screen::Set({1600, 900}, 160, {{0, 0}, {1600, 900}});
    app.Run(0.1f);
    EXPECT_EQ(app.Get<Grid>("Menu/Board/Keys/Cloth").cell.x, 222) << "the window has become wide";
}

}  // namespace Wordle
