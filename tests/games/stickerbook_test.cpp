/*
 * Leafs through the sticker book by tapping tabs, letters, arrows and the way back, and checks
 * which page is open, what is said and which stars mark something new. The fixture wins one
 * sticker before it opens the book, and the tests build on that. Paths are put together from the
 * page that is open at that moment, so a letter can be tapped only while the page that holds it is
 * showing.
 */
#include "core/player/player_manager.h"
#include "games/stickerbook/stickerbook_page.h"
#include "hub/hub_globals.h"
#include "tests/games/whole_rows.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

namespace Stickerbook {

class Album : public testing::Test {
protected:
    // The app is a member and so exists before this body runs, which is why the player manager can
    // be used here. The sticker is won before the book opens, so the book finds it as something
    // new.
    Album() {
        Player::PlayerManager::Instance()->UnlockSticker("c", "cat");
        app.Open("StickerBookActivity");
        app.Run(2);
    }
    std::string Letter(const std::string& letter) { return Page() + "/View/Letters/StickerButton - " + letter; }
    std::string Page() {
        const auto pages = app["Stickerbook/Album/Book/Page"].Children();
        // With no page there, the name "none" keeps pages[0] from being read, and IsOpen then
        // simply answers no.
        return "Stickerbook/Album/Book/Page/" + (pages.empty() ? "none" : pages[0]->Name());
    }
    bool IsOpen(const char* page) { return Page().find(page) != std::string::npos; }
    bool Says(const char* line) { return app.Sounds().find(line) != std::string::npos; }

    Hub::HubApp app;
};

TEST_F(Album, SpeaksOnlyOfWhatIsWon) {
    app.Tap(Letter("c"));
    app.Run(6);
    ASSERT_TRUE(IsOpen("layout"));
    EXPECT_TRUE(app[Page() + "/1/Star"].IsActive());
    app.Tap(Page() + "/2");
    app.Run(0.4f);
    EXPECT_FALSE(Says("things/cap")) << app.Sounds();
    app.Tap(Page() + "/1");
    // The line is heard only while it plays, so it is looked for frame by frame, for 40 frames at
    // the most, and the loop stops as soon as it sounds.
    for (int i = 0; i < 40 && !Says("cat"); ++i) app.Frame();
    EXPECT_TRUE(Says("cat")) << app.Sounds();
    const auto* cat = Player::PlayerManager::Instance()->GetLetterData("c")->GetSticker("cat");
    EXPECT_FALSE(cat->IsNewInStickerBook());
}

TEST_F(Album, TurnsItsPagesHoweverImpatientTheChild) {
    app.Tap(Letter("a"));
    app.Run(0.3f);
    app.Tap("Stickerbook/Back");  // while the page turns
    app.Run(1);
    EXPECT_TRUE(IsOpen("Singles"));
    app.Tap("Stickerbook/Album/Tabs/Vowels");
    app.Tap("Stickerbook/Album/Tabs/Singles");  // waits for the page
    app.Run(1);
    EXPECT_TRUE(IsOpen("Vowels"));
    app.Tap(Letter("e_e"));
    app.Run(1);
    EXPECT_TRUE(IsOpen("layout - 0"));
}

TEST_F(Album, IsNotLeftByTheSecondTapOfADoubleOne) {
    Hub::HubGlobals::SetCurrentMenu(Hub::HubGlobals::MenuType::Stickerbook);
    app.Tap(Letter("a"));
    app.Run(1);
    app.Tap("Stickerbook/Back");
    app.Run(0.4f);
    // This tap comes 0.4 seconds after the first and must not leave the book. The one below, 0.9
    // seconds after the first, does.
    app.Tap("Stickerbook/Back");
    EXPECT_EQ(app.Place(), "StickerBookActivity");
    app.Run(0.5f);
    EXPECT_TRUE(IsOpen("Singles"));
    app.Tap("Stickerbook/Back");
    EXPECT_EQ(app.Place(), "hub_main_menu");
}

TEST_F(Album, GoesOnWhenAPageIsMissingOrStaysEmpty) {
    const auto expectTabsWork = [this] {
        app.Run(1);
        app.Tap("Stickerbook/Album/Tabs/Singles");
        app.Run(1);
        EXPECT_TRUE(IsOpen("Singles"));
    };
    // The letter's data is taken away while its button is still on the page, so the tap leads to a
    // page that can't be filled.
    Content::Remove("data", "characters/a");
    app.ExpectError("returning null. Letter=a");
    app.ExpectError("Load Failed for Character Asset");
    app.Tap(Letter("a"));
    expectTabsWork();
    Content::Remove("templates", "Assets/_App/Games/StickerbookActivity/Prefabs/Pages/StickerbookPage - Vowels.prefab");
    app.ExpectError("Loading failed for Key");
    app.Tap("Stickerbook/Album/Tabs/Vowels");
    expectTabsWork();
}

TEST_F(Album, LetsTheChildLeaveWhenItCantOpen) {
    app.ExpectError("StickerbookActivity.OnEnabled");
    Hub::HubGlobals::SetCurrentMenu(Hub::HubGlobals::MenuType::Stickerbook);
    DestroyNow(&Player::PlayerManager::Instance()->Object());
    app.Open("StickerBookActivity");
    app.Run(1);
    app.Tap("Stickerbook/Back");
    EXPECT_EQ(app.Place(), "hub_main_menu");
}

TEST_F(Album, OpensAtWhatIsNew) {
    // The fixture's sticker has made the c new. Once that counts as viewed, the z is the one new
    // letter the book can open at.
    Player::PlayerManager::Instance()->GetLetterData("c")->HasViewedInStickerBook();
    Player::PlayerManager::Instance()->UnlockLetter("z");
    app.Open("StickerBookActivity");
    app.Run(2);
    EXPECT_TRUE(app.IsSeen(Letter("z")));
    app.Tap(Letter("z"));
    app.Run(1);
    EXPECT_FALSE(IsOpen("Singles"));
}

TEST_F(Album, TurnsByWholeRowsHoweverManyThereAre) {
    for (const std::string tab : {"Teams", "Vowels", "Singles"}) {
        app.Tap("Stickerbook/Album/Tabs/" + tab);
        app.Run(2);
        std::string way;
        for (const char* arrow : {"Down", "Down", "Up", "Up"}) {
            const std::string path = Page() + "/" + arrow;
            // An arrow that isn't seen is skipped and leaves no trace in way. Where one step
            // reaches the end, the second Down and the second Up are missing, which gives
            // "DownUp"; the longer Teams page takes two steps each way.
            if (!app.IsSeen(path)) continue;
            app.Tap(path);
            app.Run(1.5f);
            way += arrow;
            EXPECT_TRUE(Games::ShowsWholeRows(app.Get<ScrollView>(Page() + "/View"))) << tab << " " << way;
        }
        EXPECT_EQ(way, tab == "Teams" ? "DownDownUpUp" : "DownUp");
    }
}

TEST_F(Album, MarksTheTabsWhereSomethingIsNew) {
    const auto news = [&] {
        std::string all;
        for (const std::string tab : {"Singles", "Blends", "Teams", "Vowels"}) {
            if (app["Stickerbook/Album/Tabs/" + tab + "/Star"].IsActive()) all += tab + " ";
        }
        return all;
    };
    Player::PlayerManager::Instance()->UnlockLetter("sh");
    app.Open("StickerBookActivity");
    app.Run(2);
    EXPECT_EQ(news(), "Singles Teams ");
    app.Tap("Stickerbook/Album/Tabs/Teams");
    app.Run(2);
    app.Tap(Letter("sh"));
    app.Run(2);
    // The star of Singles stays, because the c with its new sticker hasn't been opened.
    EXPECT_EQ(news(), "Singles ");
}

}  // namespace Stickerbook
