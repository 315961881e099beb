#include "games/ebooks/ebook.h"

#include "games/ebooks/letterling_word_magic.h"
#include "tests/hub/hub_app.h"

namespace EBooks {

class EBookTest : public testing::Test {
protected:
    void Tap(const std::string& button) {
        app.Run(0.5f);
        app.Tap("Book/Controls/" + button);
        app.Run(0.2f);
    }
    std::string Text(const std::string& page) { return app.Get<Engine::Text>("Book/Pages/" + page + "/Text").text; }
    States State() { return app.Get<EBook>("Book").State(); }

    Hub::HubApp app{"Assets/_App/EBooks/Books/AHatForPig/EBook_AHatForPig"};
};

TEST_F(EBookTest, LightsTheWordsThatAreHeardThenLetsTheChildTurnThePage) {
    Tap("How/Listen");
    app.Run(1.6f);
    EXPECT_NE(Text("1").find("<color="), std::string::npos);
    EXPECT_EQ(State(), States::PageDisabled);
    app.Run(5);
    EXPECT_EQ(Text("1"), "Pig has no hat. \nPoor Pig!");
    EXPECT_EQ(State(), States::FirstPage);
}

TEST_F(EBookTest, LeadsAReaderToTheEndAndBackToTheStart) {
    Tap("How/Read");
    for (int page = 1; page <= 6; ++page) {
        app.Run(2);
        Tap("Next");
    }
    app.Run(1);
    EXPECT_EQ(State(), States::Complete);
    Tap("The End/Replay");
    EXPECT_EQ(State(), States::Launch);
    Tap("How/Read");
    app.Run(2);
    EXPECT_EQ(State(), States::FirstPage);
}

TEST_F(EBookTest, AWordWorksItsMagicAgainAfterItWasLeftInTheMiddle) {
    Tap("How/Read");
    for (int page = 1; page <= 4; ++page) {
        app.Run(2);
        Tap("Next");
    }
    app.Run(3);
    int words = 0;
    const Engine::Callback<> count(&app, [&words] { ++words; });
    app.Get<LetterlingWordMagic>("Book/Pages/5/Word").Event_Complete.Add(count);
    app.Tap("Book/Pages/5/Word");
    app.Run(1.5f);
    Tap("Previous");
    app.Run(2);
    Tap("Next");
    app.Run(2);
    EXPECT_EQ(words, 0);
    app.Tap("Book/Pages/5/Word");
    app.Run(4);
    EXPECT_EQ(words, 1);
}

}  // namespace EBooks
