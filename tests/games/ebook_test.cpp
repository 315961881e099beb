#include "games/ebooks/ebook.h"

#include "core/audio/audio_manager.h"
#include "games/ebooks/letterling_word_magic.h"
#include "hub/launch/load_story_manager.h"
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
    app.Get<LetterlingWordMagic>("Book/Pages/5/Stage/Word").Event_Complete.Add(count);
    app.Tap("Book/Pages/5/Stage/Word");
    app.Run(1.5f);
    Tap("Previous");
    app.Run(2);
    Tap("Next");
    app.Run(2);
    EXPECT_EQ(words, 0);
    app.Tap("Book/Pages/5/Stage/Word");
    app.Run(4);
    EXPECT_EQ(words, 1);
}

// An error line would name a word that isn't said, or a thing that isn't there.
TEST(EBooks, AreReadFromTheCoverToTheEnd) {
    for (const char* title : {"ant has a map", "a hat for pig", "fox in a box"}) {
        Hub::HubApp app(Hub::LoadStoryManager::SceneOf(title));
        const auto& book = app.Get<EBook>("Book");
        app.Run(0.5f);
        app.Tap("Book/Controls/How/Read");
        for (int turns = 0; book.State() != States::Complete && turns < 10; ++turns) {
            app.Run(2);
            app.Tap("Book/Controls/Next");
        }
        app.Run(1);
        EXPECT_EQ(book.State(), States::Complete) << title;
        app.Tap("Book/Controls/The End/Continue");
        EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01") << title;
    }
}

TEST_F(EBookTest, SilencesTheCharactersOnlyAsLongAsItIsOpen) {
    const auto hasVoices = [] { return Tidewell::Audio::AudioManager::Instance()->VoOn; };
    Tap("Voices");
    EXPECT_FALSE(hasVoices());
    EXPECT_TRUE(app["Book/Controls/Voices/Face/Off"].IsActive());
    Tap("Exit");
    EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01");
    EXPECT_TRUE(hasVoices());
}

TEST(EBooks, AWordLightsUpAgainWhenItsPageIsOpenedAgain) {
    Hub::HubApp app;
    app.Put("scenes", "page", R"({ "children": { "Page": { "EBooks.EBookPage": {},
        "EBooks.EBookData": { "m_textTargets": ["Text"], "m_audioReference": "audio/vo/ant_6", "clip": "voice/narrator/ant_6",
            "m_timeCodeText": "It" }, "children": { "Text": { "Text": {} } } } } })");
    app.Open("page");
    for (int visit = 0; visit < 2; ++visit) {
        bool hasLit = false;
        for (int i = 0; i < 40; ++i) {
            app.Frame();
            hasLit |= app.Get<Engine::Text>("Page/Text").text != "It";
        }
        EXPECT_TRUE(hasLit);
        app["Page"].SetActive(false);
        EXPECT_EQ(app.Get<Engine::Text>("Page/Text").text, "It");
        app["Page"].SetActive(true);
    }
}

TEST(EBooks, TextWithoutRoomIsNamedOnceAndLeftOut) {
    Hub::HubApp app;
    app.Put("scenes", "page", R"({ "children": { "Page": { "EBooks.EBookPage": {},
        "EBooks.EBookData": { "m_textTargets": ["Text"], "m_audioReference": "audio/vo/ant_6", "clip": "voice/narrator/ant_6",
            "m_timeCodeText": "It is|nb not" }, "children": { "Text": { "Text": {} } } } } })");
    app.ExpectError("has 2 blocks of text and room for 1");
    app.Open("page");
    app.Run(3);
    EXPECT_EQ(std::ranges::count_if(
                  app.lines, [](const auto& line) { return line.text.find("blocks of text") != std::string::npos; }),
              1);
}

}  // namespace EBooks
