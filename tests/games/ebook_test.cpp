/*
 * Plays picture books in a test app the way a child would: it taps the controls, lets time run and
 * then checks the book's state, the text of a page or what is sounding. The fixture opens one book
 * and puts a pause before and after a tap; tests without it open other books or build a single
 * page from JSON. Many checks ask what holds at a certain moment of a fade or a sentence, so the
 * pauses are part of what is tested.
 */
#include "games/ebooks/ebook.h"

#include <cctype>
#include <set>

#include "core/audio/audio_manager.h"
#include "engine/scene/state_machine.h"
#include "engine/scene/text/builder.h"
#include "games/ebooks/ebook_data.h"
#include "games/ebooks/letterling_word_magic.h"
#include "hub/activity_config.h"
#include "hub/launch/load_story_manager.h"
#include "tests/hub/hub_app.h"

namespace EBooks {

using namespace Engine;

// In small letters, without the pictures among them.
static std::vector<std::string> WordsOf(const std::string& text) {
    // Letters are added to the last word, and another character opens a new one only if the last
    // has letters, so ". \n" makes a single cut. A text that ends in a full stop leaves an empty
    // word at the end, which callers have to put up with.
    std::vector<std::string> words(1);
    bool isTag = false;
    for (const char c : text) {
        // Characters within a tag aren't taken as letters, yet they end the word before them:
        // "c<sprite>at" gives "c" and "at".
        isTag = (isTag || c == '<') && c != '>';
        if (!isTag && std::isalpha(static_cast<unsigned char>(c))) words.back() += char(std::tolower(c));
        else if (!words.back().empty()) words.emplace_back();
    }
    return words;
}

class EBookTest : public testing::Test {
protected:
    // The first pause lets the controls of the step before come to rest. The second is part of the
    // time that tests count: what follows a Tap begins 0.2 seconds after the touch.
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
    EXPECT_EQ(Text("1"), "Pig has no hat. \nSad Pig!");
    EXPECT_EQ(State(), States::FirstPage);
}

TEST_F(EBookTest, LeadsAReaderToTheEndAndBackToTheStart) {
    Tap("How/Read");
    for (int page = 1; page <= 7; ++page) {
        EXPECT_FALSE(Hub::HubGlobals::ProceedToNextActivity()) << page;
        app.Run(2);
        Tap("Next");
    }
    EXPECT_TRUE(Hub::HubGlobals::ProceedToNextActivity()) << "also when the app is closed there";
    app.Run(1);
    EXPECT_EQ(State(), States::Complete);
    Tap("The End/Replay");
    EXPECT_EQ(State(), States::Launch);
    Tap("How/Read");
    app.Run(2);
    EXPECT_EQ(State(), States::FirstPage);
}

TEST_F(EBookTest, FadesWhenItIsLeftInTheMiddleOfASentence) {
    const auto hears = [&] { return app.Sounds().find("pig_7") != std::string::npos; };
    app.Make("loading/screen");
    Tap("How/Listen");
    app.Get<StateMachine>("Book/Pages").ChangeState("7");
    app.Run(1.6f);
    ASSERT_TRUE(hears());
    Tap("Exit");
    // Tap returns 0.2 seconds after the touch: the voice must still be there then and be gone at
    // 0.6 seconds, so it fades instead of breaking off.
    EXPECT_TRUE(hears());
    app.Run(0.4f);
    EXPECT_FALSE(hears());
    EXPECT_EQ(State(), States::PageDisabled) << "who leaves the last page hasn't heard it";

    app.Run(2);
    app.Open("Assets/_App/EBooks/Books/CatCanNap/EBook_CatCanNap");
    Tap("How/Listen");
    app.Run(1.6f);
    const auto* narrator = Tidewell::Audio::AudioManager::Instance()->GetChannel("audio/vo/cat_1");
    ASSERT_TRUE(narrator) << "the next book is read as ever";
    EXPECT_EQ(narrator->audioSource()->volume, 1);
}

// A finger that taps twice, or where something has been, reaches nothing behind the cover.
TEST_F(EBookTest, ItsCoverHidesThePageFromImpatientFingersToo) {
    const auto hears = [&](const char* sound) { return app.Sounds().find(sound) != std::string::npos; };
    Tap("How/Read");
    app.Tap("Book/Pages/1/Stage/Pig/Head");
    EXPECT_FALSE(hears("boing"));
    app.Run(1.5f);
    app.Tap("Book/Pages/1/Stage/Pig/Head");
    EXPECT_TRUE(hears("boing"));

    app.Get<StateMachine>("Book/Pages").ChangeState("7");
    app.Run(2);
    // Taken while the hen is on show, because the finger presses this point of the screen after
    // the page has been left.
    const Vec2 hen = app.ScreenPoint("Book/Pages/7/Stage/Pig/Head/Top/Hen/Hen/Head");
    Tap("Next");
    app.Run(1);
    app.Press(hen);
    app.Release();
    for (int i = 0; i < 240; ++i) {
        app.Frame();
        ASSERT_FALSE(hears("squeak")) << "the hen of the last page, after " << i << " frames";
    }

    const Vec2 again = app.ScreenPoint("Book/Controls/The End/Replay");
    // The second tap falls on the spot where Replay was, and mustn't count as an answer to the
    // question that has come up.
    for (int i = 0; i < 2; ++i) {
        app.Press(again);
        app.Release();
        app.Run(0.2f);
    }
    EXPECT_EQ(State(), States::Launch) << "how to read is a question for the child";
}

TEST_F(EBookTest, AWordWorksItsMagicAgainAfterItWasLeftInTheMiddle) {
    Tap("How/Read");
    for (int page = 1; page <= 4; ++page) {
        app.Run(2);
        Tap("Next");
    }
    app.Run(3);
    int words = 0;
    const Callback<> count(&app, [&words] { ++words; });
    app.Get<LetterlingWordMagic>("Book/Pages/5/Stage/Word").Event_Complete.Add(count);
    app.Tap("Book/Pages/5/Stage/Word");
    app.Run(1.5f);
    Tap("Previous");
    app.Run(2);
    Tap("Next");
    app.Run(2);
    // The 1.5 seconds were too short for the word to finish. A count of 0 after coming back shows
    // that leaving neither completes it nor lets the rest run on unseen.
    EXPECT_EQ(words, 0);
    app.Tap("Book/Pages/5/Stage/Word");
    app.Run(4);
    EXPECT_EQ(words, 1);
}

// Each level of the path has stories of its own, in words that can be read alone with the letters that it has brought
// by then. An error line would name a word that isn't said, or a thing that isn't there.
TEST(EBooks, AreReadFromTheCoverToTheEndByWhoeverHasComeToTheirLevel) {
    Hub::HubApp app;
    // Grows over the levels and isn't cleared, since a child keeps the letters of earlier levels.
    // The letters of a level are all gathered before its stories are read, wherever a story stands
    // in the list. Duplicates do no harm: only membership is asked.
    std::string letters;
    std::set<std::string> titles;
    for (int level = 1; level <= 5; ++level) {
        std::vector<std::string> stories;
        for (const auto& activity : Content::Find<Hub::ActivityStepList>("pathway/0" + std::to_string(level))->List()) {
            for (const std::string& letter : activity->FeaturedLetters()) letters += letter;
            const bool isStory = activity->GameType() == Hub::ActivityConfig::ActivityType::Story;
            if (isStory) stories.push_back(activity->PathFull());
        }
        EXPECT_GE(stories.size(), 2u) << level;
        for (const std::string& title : stories) {
            EXPECT_TRUE(titles.insert(title).second) << title << " is told twice";
            app.Open(Hub::LoadStoryManager::SceneOf(title));
            const auto& book = app.Get<EBook>("Book");
            app.Run(0.5f);
            app.Tap("Book/Controls/How/Read");
            for (int page = 1; book.State() != States::Complete && page < 12; ++page) {
                app.Run(2);
                for (const std::string& word :
                     WordsOf(app.Get<Text>("Book/Pages/" + std::to_string(page) + "/Text").text)) {
                    // Two words are allowed from the start, whatever their letters. The empty word
                    // that WordsOf may leave passes as well, because it holds no unknown letter.
                    const bool isKnown = word == "the" || word == "no" || word.find_first_not_of(letters) == word.npos;
                    EXPECT_TRUE(isKnown) << word << " in " << title << " has letters that the path brings later";
                }
                app.Tap("Book/Controls/Next");
            }
            app.Run(1);
            EXPECT_EQ(book.State(), States::Complete) << title;
            app.Tap("Book/Controls/The End/Continue");
            EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01") << title;
        }
    }
}

TEST_F(EBookTest, SilencesTheCharactersOnlyAsLongAsItIsOpen) {
    auto& audio = *Tidewell::Audio::AudioManager::Instance();
    // The setting belongs to the whole app and not to the book, so the book has to give it back
    // when it closes.
    const auto hasVoices = [&] { return audio.VoOn; };
    Tap("How/Listen");
    app.Run(1.6f);
    Tap("Voices");
    EXPECT_FALSE(hasVoices());
    EXPECT_TRUE(app["Book/Controls/Voices/Face/Off"].IsActive());
    EXPECT_GT(audio.GetChannel("audio/vo/pig_1")->audioSource()->volume, 0) << "the narrator reads on";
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
        for (int i = 0; i < 90; ++i) {
            app.Frame();
            hasLit |= app.Get<Text>("Page/Text").text != "It";
        }
        EXPECT_TRUE(hasLit);
        app["Page"].SetActive(false);
        // No frame runs in between: switching the page off has to restore the plain text at once.
        EXPECT_EQ(app.Get<Text>("Page/Text").text, "It");
        app["Page"].SetActive(true);
    }
}

TEST(EBooks, TextWithoutRoomIsNamedOnceAndLeftOut) {
    Hub::HubApp app;
    // The mark nb opens a new block, so "It" and "is a" need two targets while the page names one.
    app.Put("scenes", "page", R"({ "children": { "Page": { "EBooks.EBookPage": {},
        "EBooks.EBookData": { "m_textTargets": ["Text"], "m_audioReference": "audio/vo/ant_6", "clip": "voice/narrator/ant_6",
            "m_timeCodeText": "It is|nb a" }, "children": { "Text": { "Text": {} } } } } })");
    app.ExpectError("has 2 blocks of text and room for 1");
    app.Open("page");
    app.Run(3);
    EXPECT_EQ(std::ranges::count_if(
                  app.lines, [](const auto& line) { return line.text.find("blocks of text") != std::string::npos; }),
              1);
}

// Slowly enough for small eyes, and not so slowly that a sentence is forgotten on the way.
TEST(Books, AreReadAtTheirReadersPace) {
    const Hub::HubApp app;
    SceneObject& shelf = SceneObject::Create("Shelf");
    shelf.SetActive(false);
    for (const std::string& key : Content::KeysIn("scenes")) {
        if (key.find("/EBook_") == key.npos) continue;
        SceneObject& book = SceneObject::Create(key, &shelf);
        Builder(book).Build(*Content::Text("scenes", key), key);
        for (EBookData* page : book.GetAllInChildren<EBookData>(true)) {
            page->OnCreated();
            std::vector<NarratorTimeCodeData> words = page->timecodes();
            // Tokens without a time of their own, such as punctuation, have a negative end. They
            // would count as words and could spoil the end of the last one.
            std::erase_if(words, [](const auto& token) { return token.endTime < 0; });
            ASSERT_FALSE(words.empty()) << page->Object().Path();
            for (const auto& word : words) EXPECT_GE(word.endTime - word.startTime, 0.25f) << word.m_value;
            const float minutes = (words.back().endTime - words.front().startTime) / 60;
            // Allows 88 to 112 words a minute, from the start of the first word to the end of the
            // last: 10 words in 6 seconds are 10 / 0.1 = 100. Pauses in between count as time.
            EXPECT_NEAR(float(words.size()) / minutes, 100, 12) << page->Object().Path();
        }
    }
}

}  // namespace EBooks
