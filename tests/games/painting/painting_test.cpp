/*
 * Plays the painting activity with touches and reads the result from the screen, the scene and the
 * album on disk. The fixture unlocks two stickers and opens the activity; a test then chooses a
 * picture or closes that window for a white sheet, and uses strokes, pulls and buttons. The app's
 * own Press, Move and Release are the first finger, while a friend or a resting palm is finger 2,
 * whose events are handed to the touches directly. Frames matter: events without a frame between
 * them count as happening at the same moment.
 */
#include <filesystem>

#include "core/player/player_manager.h"
#include "engine/app/app.h"
#include "engine/device/gallery.h"
#include "engine/input/touches.h"
#include "games/painting/menus/painting_sub_menu.h"
#include "games/painting/painting_activity.h"
#include "games/painting/painting_item.h"
#include "tests/engine/draw/seen.h"
#include "tests/games/whole_rows.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

namespace Painting {

class Atelier : public testing::Test {
protected:
    Atelier() {
        // Unlocked before the activity opens, as its panels are filled with what the player owns:
        // the letters a and sh, and their stickers.
        Player::PlayerManager::Instance()->UnlockSticker("a", "ant");
        Player::PlayerManager::Instance()->UnlockSticker("sh", "fish");
        app.Open("PaintingActivity");
        app.Run(1);
    }
    void ChoosePage() {
        app.Tap("Windows/Pages/Window/All/Sea");
        app.Run(2.5f);
    }
    // A point of the sheet, from its middle.
    Vec2 OnSheet(Vec2 offset) { return app.ScreenPoint("Atelier/Sheet") + offset; }
    // Draws a frame first, so that the latest paint can be seen, and gives the colour as hex text.
    // Comparisons with < and >= go by the characters, so the red part decides first.
    std::string Seen(Vec2 offset) {
        app.Frame();
        return SeenAt(Vec2(Camera::Main()->ToWorld(OnSheet(offset))));
    }
    void BeginWith(const std::string& panel) {  // on a white sheet
        app.Tap("Windows/Pages/Window/Close");
        app.Run(0.5f);
        app.Tap("Menu/Buttons/" + panel);
        app.Run(0.5f);
    }
    void Stroke(Vec2 from, Vec2 to) {
        app.Press(OnSheet(from));
        app.Move(OnSheet(to));
        app.Release();
    }
    void Pull(const std::string& button, Vec2 to) {
        app.Press(button);
        // Two moves, since the first one only starts the drag; the second brings the thing to its
        // place, and the pause lets panel and thing settle.
        app.Move(OnSheet(to / 2));
        app.Move(OnSheet(to));
        app.Release();
        app.Run(1);
    }
    // One frame for each event, so the friend's finger comes down, draws a line of 300 pixels and
    // is lifted, while the first finger stays as it is.
    void FriendPaints() {
        using Kind = SystemEvent::Kind;
        const std::pair<Kind, float> way[] = {{Kind::FingerDown, 200}, {Kind::FingerMoved, 0}, {Kind::FingerUp, -100}};
        for (const auto& [kind, y] : way) {
            Touches::Take({kind, OnSheet({350, y}), 2, 0, {}});
            app.Frame();
        }
    }
    static std::filesystem::path Album() {
        return std::filesystem::path(AppSettings::Current().data) / "pictures" / "duruzivovaz";
    }
    static int Pictures() {
        if (!std::filesystem::exists(Album())) return 0;
        return int(std::ranges::distance(std::filesystem::directory_iterator(Album())));
    }
    std::size_t Count(const char* container) { return app[container].Children().size(); }

    Hub::HubApp app;
};

TEST_F(Atelier, PaintsWithoutGapsAndRubsOut) {
    app.Tap("Windows/Pages/Window/Close");
    app.Run(0.5f);
    ASSERT_EQ(Seen({}), "#ffffff");
    Stroke({-300, -100}, {300, 100});
    // Points between the two ends, such as (-270, -90): the finger went across in a single move,
    // so the gap must have been filled with stamps.
    for (const float part : {-0.9f, -0.35f, 0.f, 0.6f}) EXPECT_NE(Seen({300 * part, 100 * part}), "#ffffff") << part;
    EXPECT_EQ(Seen({0, 150}), "#ffffff");
    Stroke({0, 150}, {0, 150});
    EXPECT_LT(Seen({0, 150}), "#e33") << "a quick tap is as strong as a stroke";

    app.Tap("Menu/Buttons/Eraser");
    for (int i = 0; i < 3; ++i) Stroke({-60, -20}, {60, 20});
    const std::string rubbed = Seen({});
    EXPECT_GE(rubbed, "#f0f0f0");
    app.Tap("Menu/Buttons/Colours");
    app.Run(0.5f);
    app.Tap("Menu/Colours/All/5");
    for (int i = 0; i < 120; ++i, app.Run(0.1f))
        ASSERT_FALSE(app["Menu/Hand/Hand"].IsActive()) << "the colours that it points at are gone";
    Stroke({-60, -20}, {60, 20});
    EXPECT_NE(Seen({}), rubbed) << "the brush is back in the hand";
}

TEST_F(Atelier, GivesTheBrushToTheFingerThatMoves) {
    using Kind = SystemEvent::Kind;
    app.Tap("Windows/Pages/Window/Close");
    app.Run(0.5f);
    const auto rest = [&](Kind kind, Vec2 at) { Touches::Take({kind, OnSheet(at), 2, 0, {}}); };
    float y = 200;
    // A negative value only tells who comes first: with -0.1 the palm lands after the finger. Each
    // round uses a strip 100 lower, so that it starts on white paper.
    for (const float before : {-0.1f, 0.f, 0.1f, 1.5f}) {  // seconds that the palm comes before the finger
        const Vec2 palm(200, y - 50);
        if (before >= 0) rest(Kind::FingerDown, palm);
        app.Run(before);
        app.Press(OnSheet({-300, y}));
        if (before < 0) rest(Kind::FingerDown, palm);
        app.Frame();
        rest(Kind::FingerMoved, palm + Vec2(before < 1 ? 300 : 0, 0));  // it slides along
        app.Move(OnSheet({0, y}));
        // Move and lift arrive before the next frame, yet the line has to reach x = 90.
        Touches::Take({Kind::FingerMoved, OnSheet({100, y}), 1, 0, {}});  // it is lifted in the same frame
        Touches::Take({Kind::FingerUp, OnSheet({100, y}), 1, 0, {}});
        rest(Kind::FingerUp, palm);
        app.Frame();
        for (const float x : {-300.f, -150.f, 90.f}) EXPECT_NE(Seen({x, y}), "#ffffff") << before << " at " << x;
        // A palm that comes at about the same time as the finger must leave no mark, not even
        // where it first lay. One that has rested for 1.5 seconds without moving has painted, and
        // its mark stays.
        EXPECT_EQ(Seen(palm) == "#ffffff", before < 1) << before;
        y -= 100;
    }
}

TEST_F(Atelier, IsSharedWithAFriendWhoDabs) {
    const auto dab = [&] {
        Touches::Take({SystemEvent::Kind::FingerDown, OnSheet({350, 200}), 2, 0, {}});
        app.Frame();
        Touches::Take({SystemEvent::Kind::FingerUp, OnSheet({350, 200}), 2, 0, {}});
        app.Frame();
    };
    app.Tap("Windows/Pages/Window/Close");
    app.Run(0.5f);
    app.Press(OnSheet({-300, -100}));
    dab();
    app.Move(OnSheet({0, -100}));
    app.Release();
    for (const float x : {-300.f, -150.f, 0.f}) EXPECT_NE(Seen({x, -100}), "#ffffff") << x;

    app.Tap("Menu/Buttons/Stickers");
    app.Run(0.5f);
    Pull("Menu/Stickers/View/All/DraggableButton - ant", {0, 0});
    const SceneObject& sticker = *app["Atelier/Sheet/Stickers"].Children()[0];
    app.Press(OnSheet({}));
    dab();
    app.Release();
    // A tap gives a thing its next size, but a dab in between spoils the tap, so the size stays at
    // 0.6.
    EXPECT_EQ(sticker.LocalScale().x, 0.6f);
    app.Press(OnSheet({}));
    app.Move(OnSheet({-100, 0}));
    app.Run(1.2f);  // the child wonders where to put it
    dab();
    app.Move(OnSheet({-200, 0}));
    app.Release();
    // The dab after the long pause sets the sticker down: it stays at -100, and the move to -200
    // no longer takes it along.
    EXPECT_LT(Distance(Camera::Main()->ToScreen(sticker.Position()), OnSheet({-100, 0})), 1);

    Touches::Take({SystemEvent::Kind::FingerDown, OnSheet({-100, 0}), 2, 0, {}});
    Stroke({0, 200}, {300, 200});
    EXPECT_NE(Seen({150, 200}), "#ffffff") << "a palm on the sticker doesn't hold up who paints";
}

TEST_F(Atelier, LeavesALetterInTheHandWhileAFriendPaints) {
    BeginWith("Letters");
    Pull("Menu/Letters/View/All/DraggableButton - a", {0, 0});
    const SceneObject& letter = *app["Atelier/Sheet/Letters"].Children()[0];
    for (const float wondering : {0.f, 1.2f}) {  // where to put it
        const Vec2 start = Camera::Main()->ToScreen(letter.Position());
        app.Press(start);
        app.Move(start + Vec2(50, 0));  // from here on it follows
        app.Run(wondering);
        FriendPaints();
        app.Move(start - Vec2(50, 0));
        app.Release();
        // The first move only starts the drag, and the letter keeps its distance to the finger
        // from there: from start + 50 to start - 50 it goes 100 to the left. A friend who paints
        // in between must not make it drop or jump.
        EXPECT_NEAR(Camera::Main()->ToScreen(letter.Position()).x, start.x - 100, 1) << wondering;
    }
    app.Run(0.2f);
    EXPECT_EQ(letter.Child("Lines")->Get<Sprite>()->color, Color::Hex(0x2b2454)) << "as all that is painted";
}

TEST_F(Atelier, LeavesALetterWithTheFingerThatPullsIt) {
    BeginWith("Letters");
    const auto other = [&](SystemEvent::Kind kind, Vec2 at) {
        Touches::Take({kind, at, 2, 0, {}});
        app.Frame();
    };
    using enum SystemEvent::Kind;
    const std::string button = "Menu/Letters/View/All/DraggableButton - a";
    const Vec2 inPanel = app.ScreenPoint(button), beside = OnSheet({-600, 0});
    // The other finger taps the button either before the letter is pulled out or while it is
    // already over the sheet; in both rounds one letter must come out.
    for (const bool isPulling : {false, true}) {  // when the other one taps it, too
        app.Press(inPanel);
        if (isPulling) app.Move(OnSheet({-50, 0}));
        other(FingerDown, isPulling ? app.ScreenPoint(button) : inPanel);
        other(FingerUp, inPanel);
        app.Move(OnSheet({}));
        EXPECT_TRUE(app.IsSeen("Menu/Pulled/Icon"));
        app.Release();
        app.Run(1);
        app.Tap("Menu/Buttons/Letters");
        app.Run(0.5f);
    }
    ASSERT_EQ(Count("Atelier/Sheet/Letters"), 2u);

    // A thing that is pulled off the sheet and let go is removed. Here finger 2 goes off the sheet
    // after touching the same letter, and both orders of lifting must leave the two letters alone.
    for (const bool isHeld : {true, false}) {  // while the other one lifts beside the sheet
        app.Press(OnSheet({}));
        other(FingerDown, OnSheet({}));
        app.Move(OnSheet({30, 0}));
        other(FingerMoved, beside);
        if (!isHeld) app.Release();
        other(FingerUp, beside);
        if (isHeld) app.Release();
        app.Frame();
        EXPECT_EQ(Count("Atelier/Sheet/Letters"), 2u) << isHeld;
    }
}

TEST_F(Atelier, HasNoDeadButtonsForQuickFingers) {
    BeginWith("Tools");
    app.Run(0.7f);
    // Only 0.2 seconds pass between the taps, so a panel has to open while the one before may
    // still be moving.
    for (const std::string panel : {"Letters", "Colours", "Tools"}) {
        app.Tap("Menu/Buttons/" + panel);
        app.Run(0.2f);
        EXPECT_TRUE(app.Get<PaintingSubMenu>("Menu/" + panel).IsOpen()) << panel;
    }
}

TEST_F(Atelier, ClosesAPanelForWhoTouchesTheSheetWhileAFriendPaints) {
    using Kind = SystemEvent::Kind;
    app.Tap("Windows/Pages/Window/Close");
    app.Run(0.5f);
    // The friend's finger isn't lifted, so it is still painting when the panel opens and the first
    // finger touches the sheet.
    for (const auto& [kind, y] : {std::pair{Kind::FingerDown, 200.f}, {Kind::FingerMoved, 0.f}}) {
        Touches::Take({kind, OnSheet({350, y}), 2, 0, {}});
        app.Frame();
    }
    app.Tap("Menu/Buttons/Colours");
    app.Run(0.5f);
    ASSERT_TRUE(app.Get<PaintingSubMenu>("Menu/Colours").IsOpen());
    app.Press(OnSheet({300, -200}));
    EXPECT_FALSE(app.Get<PaintingSubMenu>("Menu/Colours").IsOpen());
}

TEST_F(Atelier, LeavesNoFrameAroundALetterThatIsPulledOutWhileAFriendPaints) {
    BeginWith("Letters");
    app.Press("Menu/Letters/View/All/DraggableButton - sh");
    app.Move(OnSheet({50, 0}));
    app.Run(1.2f);  // the child wonders where to put it
    FriendPaints();
    app.Move(OnSheet({}));
    app.Release();
    app.Run(1);
    const SceneObject& letter = *app["Atelier/Sheet/Letters"].Children()[0];
    EXPECT_EQ(letter.Find("Frame")->Get<Sprite>()->color.a, 0);
    EXPECT_EQ(letter.Find("Lines")->Get<Sprite>()->color, Color::Hex(0x2b2454));
}

TEST_F(Atelier, LeavesStickersMovableWhereAPalmHasLain) {
    BeginWith("Stickers");
    Pull("Menu/Stickers/View/All/DraggableButton - ant", {0, 0});
    const SceneObject& sticker = *app["Atelier/Sheet/Stickers"].Children()[0];
    const auto palm = [&](SystemEvent::Kind kind) { Touches::Take({kind, OnSheet({350, 200}), 2, 0, {}}); };
    // Moves the finger by twice y and returns how far the sticker went. As the first half only
    // starts the drag, 50 out of 100 is expected.
    const auto carry = [&](float y) {
        const Vec2 start = Camera::Main()->ToScreen(sticker.Position());
        app.Press(start);
        app.Move(start + Vec2(0, y));  // from here on it follows
        app.Move(start + Vec2(0, y * 2));
        app.Release();
        return Camera::Main()->ToScreen(sticker.Position()).y - start.y;
    };
    for (const float before : {0.1f, 1.2f}) {  // seconds that it comes before the finger
        palm(SystemEvent::Kind::FingerDown);
        app.Run(before);
        EXPECT_NEAR(carry(50), 50, 1) << before;
        palm(SystemEvent::Kind::FingerUp);
        app.Frame();
        EXPECT_NEAR(carry(-50), -50, 1) << before;
    }
    palm(SystemEvent::Kind::FingerDown);
    carry(50);
    app.Press(OnSheet({200, 0}));
    // The palm goes a frame before the finger that taps the sheet: the tap must still paint and
    // close the panel.
    palm(SystemEvent::Kind::FingerUp);  // a moment before the finger
    app.Frame();
    app.Release();
    EXPECT_NE(Seen({200, 0}), "#ffffff") << "who taps the sheet paints again, also beside a palm";
    EXPECT_FALSE(app.Get<PaintingSubMenu>("Menu/Stickers").IsOpen());
}

TEST_F(Atelier, PutsCharactersAndStickersOntoThePicture) {
    ChoosePage();
    app.Tap("Menu/Buttons/Letters");
    app.Run(0.5f);
    EXPECT_EQ(Count("Menu/Letters/View/All"), 2u);
    app.Press("Menu/Letters/View/All/DraggableButton - sh");
    // A slide of 40 pixels is still a tap, which pulls nothing out and leaves the panel open.
    app.Move(app.ScreenPoint("Menu/Letters/View/All/DraggableButton - sh") + Vec2(40, 0));
    app.Release();
    app.Run(0.5f);
    EXPECT_TRUE(app.Get<PaintingSubMenu>("Menu/Letters").IsOpen()) << "a small finger slides when it taps";
    Pull("Menu/Letters/View/All/DraggableButton - sh", {100, 0});
    ASSERT_EQ(Count("Atelier/Sheet/Letters"), 1u);
    app.Run(3);
    EXPECT_FALSE(app["Menu/Hand/Hand"].IsActive()) << "the panel that it pointed at is closed";
    SceneObject& letter = *app["Atelier/Sheet/Letters"].Children()[0];
    for (const float size : {0.8f, 0.4f, 0.6f}) {
        app.Press(OnSheet({100, 0}));
        app.Release();
        EXPECT_EQ(letter.LocalScale().x, size);
    }
    app.Tap("Menu/Buttons/Stickers");
    app.Run(0.5f);
    Pull("Menu/Stickers/View/All/DraggableButton - ant", {200, 100});
    Pull("Menu/Stickers/View/All/DraggableButton - ", {250, -100});
    EXPECT_EQ(Count("Atelier/Sheet/Stickers"), 2u);
    Pull("Menu/Stickers/View/All/DraggableButton - ant", {0, 2000});
    EXPECT_EQ(Count("Atelier/Sheet/Stickers"), 2u) << "let go beside the picture";
    const auto& panel = app.Get<PaintingSubMenu>("Menu/Stickers");
    EXPECT_TRUE(panel.IsOpen()) << "for the next one";
    app.Press("Menu/Stickers/View/All/DraggableButton - ant");
    app.Move(OnSheet({-400, 0}));
    // Held still over the place of the panel, so that the panel slides away before the drop.
    // Without this the release could land on the panel and not on the sheet.
    app.Run(0.5f);  // until the panel has made room
    app.Release();
    EXPECT_EQ(Count("Atelier/Sheet/Stickers"), 3u);
    EXPECT_FALSE(panel.IsOpen()) << "it would hide the sticker";

    app.Press(OnSheet({200, 100}));
    app.Move(OnSheet({200, 300}));
    app.Move(OnSheet({200, 2000}));
    app.Release();
    app.Frame();
    EXPECT_EQ(Count("Atelier/Sheet/Stickers"), 2u) << "pulled off the picture";
}

TEST_F(Atelier, HasAnArrowOnlyWhereAPanelGoesOn) {
    ChoosePage();
    app.Tap("Menu/Buttons/Stickers");
    const auto arrows = [&] {
        app.Run(1.5f);
        return std::string(app.IsSeen("Menu/Stickers/Up") ? "up " : "") +
               (app.IsSeen("Menu/Stickers/Down") ? "down" : "");
    };
    EXPECT_EQ(arrows(), "down");
    app.Tap("Menu/Stickers/Down");
    EXPECT_EQ(arrows(), "up ") << "two pages hold them all";
    EXPECT_TRUE(Games::ShowsWholeRows(app.Get<ScrollView>("Menu/Stickers/View")));
}

// It stays in the save, in case that the thing comes back.
TEST_F(Atelier, LeavesOutAStickerWhoseThingHasGone) {
    Player::PlayerManager::Instance()->UnlockSticker("a", "gone");
    app.ExpectError("Unable to find Favourite Thing: gone");
    // The fixture has opened the activity before this sticker was unlocked, so it is opened anew
    // to fill its panels again.
    app.Open("PaintingActivity");
    ChoosePage();
    app.Tap("Menu/Buttons/Stickers");
    app.Run(0.5f);
    EXPECT_TRUE(app["Menu/Stickers/View/All/DraggableButton - ant"].IsActive());
    EXPECT_FALSE(app["Menu/Stickers/View/All/DraggableButton - gone"].IsActive());
    EXPECT_TRUE(app["Menu/Stickers/View/All/DraggableButton - fish"].IsActive());
}

TEST_F(Atelier, SavesThePictureAndNothingElse) {
    ChoosePage();
    // The first value is the present permission and the second the answer of the system when it is
    // asked, so the activity's own window comes up first.
    Gallery::SetPermission(GalleryPermission::ShouldAsk, GalleryPermission::Granted);
    app.Tap("Menu/Photo");
    app.Run(0.5f);
    ASSERT_TRUE(app["Windows/Permission"].IsActive());
    app.Tap("Windows/Permission/Window/Yes");
    app.Run(0.5f);
    app.Await([&] { return app.HasLogged("Save Image Complete: "); });
    app.Run(0.5f);
    EXPECT_TRUE(app["Windows/Saved"].IsActive());
    const auto files = std::filesystem::directory_iterator(Album());
    EXPECT_TRUE(begin(files)->path().filename().string().starts_with("painting_"));

    const Picture& photo = *app.Get<Image>("Windows/Saved/Window/Photo").picture;
    const Pixels pixels = Pixels::Of(photo);
    EXPECT_NEAR(float(pixels.width) / float(pixels.height), 1.6f, 0.01f);
    // The first and the last column must be almost white, so the photo ends with the paper and
    // shows nothing of the atelier around it.
    for (const int x : {0, pixels.width - 1}) EXPECT_GE(HexAt(pixels, x, pixels.height / 2), "#f8") << x;
}

TEST_F(Atelier, KeepsAPictureWhenTheChildLeaves) {
    struct Case {
        const char* way;
        bool paints;
        GalleryPermission permission;
        int kept;
    };
    using enum GalleryPermission;
    // The numbers are the pictures in the album so far, which isn't emptied between rounds. The
    // first round adds one; leaving without paint or without permission adds none; the way through
    // the album adds the second.
    for (const Case& one : {Case{"Way/Back", true, Granted, 1},
                            {"Way/Back", false, Granted, 1},
                            {"Way/Back", true, ShouldAsk, 1},
                            {"Menu/Album", true, Granted, 2}}) {
        app.Open("PaintingActivity");
        app.Run(1);
        ChoosePage();
        Gallery::SetPermission(one.permission, Granted);
        if (one.paints) Stroke({-60, -20}, {60, 20});
        app.Tap(one.way);
        app.Run(3);
        EXPECT_NE(app.Place(), "PaintingActivity");
        // Returns at once where nothing new is expected, so it is the run of 3 seconds above that
        // would let a needless picture appear.
        app.Await([&] { return Pictures() >= one.kept; });
        EXPECT_EQ(Pictures(), one.kept) << one.way;
    }
    EXPECT_EQ(app.Place(), "StickerBookActivity");

    app.Open("PaintingActivity");
    app.Run(1);
    ChoosePage();
    Stroke({-60, -20}, {60, 20});
    App::Quit();
    app.Await([&] { return Pictures() >= 3; });
}

TEST_F(Atelier, KeepsWhatIsMovedAfterThePhoto) {
    BeginWith("Stickers");
    Pull("Menu/Stickers/View/All/DraggableButton - ant", {0, 0});
    Gallery::SetPermission(GalleryPermission::Granted, GalleryPermission::Granted);
    app.Tap("Menu/Photo");
    app.Await([&] { return Pictures() == 1; });
    app.Run(0.5f);
    app.Tap("Windows/Saved/Window/Close");
    app.Run(0.5f);
    app.Tap("Menu/Buttons/Stickers");
    app.Run(0.5f);
    // Starts on the sticker and so moves it instead of painting. Moving counts as a change since
    // the photo, hence a second picture on leaving.
    Stroke({}, {200, 0});
    app.Tap("Way/Back");
    app.Await([&] { return Pictures() == 2; });
}

TEST_F(Atelier, ShowsNoHandBelowAWindow) {
    ChoosePage();
    Gallery::SetPermission(GalleryPermission::ShouldAsk, GalleryPermission::Granted);
    app.Tap("Menu/Photo");
    app.Run(12);
    EXPECT_FALSE(app["Menu/Hand/Hand"].IsActive());
    app.Tap("Windows/Permission/Window/Close");
    // 12 seconds below the window don't bring the hand, 11 without it do: the window alone held it
    // back.
    app.Run(11);
    EXPECT_TRUE(app["Menu/Hand/Hand"].IsActive());
}

TEST(NewPainter, HearsHowLettersAreWon) {
    // Without the fixture no sticker is unlocked, so the panel has no letters to pull and the
    // narrator explains how they are won.
    Hub::HubApp app("PaintingActivity");
    app.Run(1);
    app.Tap("Windows/Pages/Window/All/Sea");
    app.Run(2.5f);
    app.Tap("Menu/Buttons/Letters");
    app.RunUntil([&] { return app.Sounds().find("painting_nobody") != std::string::npos; }, 3);
    for (int i = 0; i < 150; ++i, app.Run(0.1f))
        ASSERT_FALSE(app["Menu/Hand/Hand"].IsActive()) << "it has nobody to pull";
    app.Tap("Menu/Letters/Nobody");
    EXPECT_NE(app.Sounds().find("purr"), std::string::npos);
}

TEST_F(Atelier, LeadsBackAtAnyMoment) {
    app.Tap("Windows/Pages/Window/All/Sea");
    // Shorter than the 2.5 seconds of ChoosePage, so the page is still opening when the child
    // touches the sheet and leaves.
    app.Run(0.8f);
    app.Press(OnSheet({}));
    app.Release();
    app.Tap("Way/Back");
    app.Run(3);
    EXPECT_EQ(app.Place(), "hub_main_menu");
}

}  // namespace Painting
