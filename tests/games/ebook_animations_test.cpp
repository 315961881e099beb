/*
 * Checks the things on a storybook page: how they arrive, hint, answer taps, fade in, bend a title
 * and finish a word. Each test opens a page made of a few objects, plays the part of the reader
 * through Hear, Tap and TurnAwayAndBack, lets time pass and looks at scale, alpha, letters or
 * sounds. What happens once per visit is checked by turning the page away and back, which only
 * switches the page object off and on.
 */
#include "core/audio/audio_manager.h"
#include "engine/physics/collider.h"
#include "games/ebooks/animations/arrival.h"
#include "games/ebooks/animations/title_warp.h"
#include "games/ebooks/letterling_word_magic.h"
#include "tests/hub/hub_app.h"

namespace EBooks {

using namespace Engine;

class EBookAnimations : public testing::Test {
protected:
    // A page that is turned to.
    void Open(std::string_view things) {
        // The things are pasted in as the members of the page's children, so they come without
        // outer braces.
        app.Put("scenes", "page",
                Format(R"({ "children": { "Camera": { "position": [0, 0, -10], "Camera": {} },
                    "Page": { "children": { {0} } } } })",
                       things));
        app.Open("page");
    }
    void TurnAwayAndBack() {
        app["Page"].SetActive(false);
        app.Run(0.2f);
        app["Page"].SetActive(true);
    }
    // Takes the place of the voice that reaches a word. The animations are found by a type they
    // share, so one call serves all of them.
    void Hear(const std::string& path) { app.Get<TimeCodeTrigger>("Page/" + path).Select(false); }

    Hub::HubApp app;
};

TEST_F(EBookAnimations, WhatArrivesCanBeTouchedWhenItIsThereAndArrivesOnceInEachVisit) {
    for (const char* arrival : {"EBooks.EBookFallInAnimation", "EBooks.EBookPopInAnimation"}) {
        Open(Format(R"("Hat": { "position": [1, 2], "scale": 0.5, "{0}": { "m_triggered": true, "m_delay": 0.2 },
            "EBooks.EBookInteractiveGO": {}, "Sprite": "hero/pig/hat", "BoxCollider": {} })",
                    arrival));
        for (int visit = 0; visit < 2; ++visit) {
            const SceneObject& hat = app["Page/Hat"];
            const auto isTouchable = [&] {
                return hat.Get<BoxCollider>()->IsEnabled() && hat.Get<EBookInteractiveGO>()->IsEnabled();
            };
            // Far longer than the delay of 0.2: time alone must not bring the thing in. Until it
            // is heard it has no size and can't be touched.
            app.Run(2);
            EXPECT_EQ(hat.LocalScale().x, 0) << arrival;
            EXPECT_FALSE(isTouchable());
            Hear("Hat");
            app.Run(0.4f);
            EXPECT_GT(hat.LocalPosition().y, 2);
            app.Run(0.6f);
            EXPECT_EQ(hat.LocalPosition(), Vec3(1, 2));
            EXPECT_EQ(hat.LocalScale(), Vec3(0.5f, 0.5f, 0.5f));
            EXPECT_TRUE(isTouchable());
            // Heard a second time in the same visit, it has to stay where it is; only turning the
            // page makes it arrive again.
            Hear("Hat");
            app.Run(0.4f);
            EXPECT_EQ(hat.LocalPosition().y, 2);
            TurnAwayAndBack();
        }
    }
}

TEST_F(EBookAnimations, AThingShowsWhatItCanDoUntilTheChildHasFoundOut) {
    Open(R"("Hat": { "Sprite": "hero/pig/hat", "BoxCollider": {}, "EBooks.EBookInteractiveGO": {} })");
    const auto plays = [&](float seconds) {
        int count = 0;
        bool wasMoving = false;
        for (float time = 0; time < seconds; time += app.frameTime) {
            app.Frame();
            const bool isMoving = app["Page/Hat"].LocalScale().x > 1;
            // Counts the starts of a movement and not its frames, so one long swing is one.
            count += isMoving && !wasMoving;
            wasMoving = isMoving;
        }
        return count;
    };
    EXPECT_EQ(plays(5.8f), 0);
    EXPECT_GE(plays(20), 2);
    app.Run(1.2f);
    app.Tap("Page/Hat");
    // The one movement left is the answer to the tap; in 20 seconds no further hint may follow.
    EXPECT_EQ(plays(20), 1);
}

TEST_F(EBookAnimations, OnlyWhatIsTappedAnswersAndNotWhatItSitsOn) {
    Open(R"("Pig": { "Sprite": "hero/pig/head", "BoxCollider": {}, "Hub.AnswersTouch": "audio/sfx/boing", "children": {
                "Pan": { "Sprite": "picnic/pan", "BoxCollider": {}, "EBooks.EBookInteractiveGO": { "m_sfxReference": "audio/sfx/clang" } } } },
            "Bag": { "position": [5, 0], "EBooks.EBookInteractiveGO": { "m_sfxReference": "audio/sfx/flop" }, "children": {
                "Cat": { "Sprite": "hero/cat/head", "BoxCollider": {}, "Hub.AnswersTouch": "audio/sfx/purr" } } })");
    // The pan lies on a pig that also answers touches, and the cat sits in a bag that answers but
    // has no collider of its own. Each tap may sound only for the thing that was hit.
    for (const auto& [thing, sound] : {std::pair{"Page/Pig/Pan", "sfx/clang"}, {"Page/Bag/Cat", "sfx/purr"}}) {
        app.Tap(thing);
        app.Frame();
        EXPECT_EQ(app.Sounds(), sound);
        // Waits for silence, or the first sound would still be heard in the next comparison.
        app.RunUntil([&] { return app.Sounds().empty(); });
    }
}

TEST_F(EBookAnimations, APictureAppearsWithItsWordOrAfterAWhile) {
    Open(R"("Star": { "Sprite": "sparkle/star", "EBooks.EBookFadeAnimation": { "m_trigger": true, "m_repeat": false },
                "children": { "Twinkle": { "Sprite": "sparkle/twinkle" } } },
            "Text": { "Text": "Hat", "EBooks.EBookTMPFadeAnimation": { "m_delay": 1, "m_repeat": false } })");
    const auto alpha = [&](const char* path) { return app.Get<Drawable>(std::string("Page/") + path).color.a; };
    app.Run(0.8f);
    // 0.8 seconds are less than the delay of 1. The text needs no voice, while the star keeps
    // waiting for it.
    EXPECT_EQ(alpha("Text"), 0);
    app.Run(1.5f);
    EXPECT_EQ(alpha("Text"), 0.7f);
    EXPECT_EQ(alpha("Star/Twinkle"), 0);
    Hear("Star");
    app.Run(1.2f);
    EXPECT_EQ(alpha("Star/Twinkle"), 1);
    TurnAwayAndBack();
    // Looked at without another frame: the star has to be hidden as soon as the page is back.
    EXPECT_EQ(alpha("Star"), 0);
}

TEST_F(EBookAnimations, ATitleIsBentAndBentAnewWhenItChanges) {
    Open(R"("Title": { "Text": { "text": "IIIII", "size": 100 }, "EBooks.TitleWarp": { "m_angleMultiplier": 2 } })");
    const auto expectArch = [&] {
        app.Frame();
        const std::vector<TextLetter>& letters = app.Get<Text>("Page/Title").Letters();
        // The letters are all alike, so any difference between them comes from the bend. Lift is
        // how much higher a letter stands than the first one; lean is below 0 when it tips to the
        // left.
        const auto lift = [&](std::size_t i) { return letters[i].corners[0].y - letters.front().corners[0].y; };
        const auto lean = [&](std::size_t i) { return letters[i].corners[1].x - letters[i].corners[0].x; };
        const std::size_t middle = letters.size() / 2;
        EXPECT_GT(lift(middle), 0.3f);
        EXPECT_NEAR(lean(middle), 0, 0.06f);
        EXPECT_LT(lean(0), -0.1f);
        EXPECT_GT(lean(letters.size() - 1), 0.1f);
    };
    expectArch();
    // Seven new letters, so a bend that was applied only once would leave them straight.
    app.Get<Text>("Page/Title").text = "IIIIIII";
    expectArch();
}

// A line that can't be heard leaves neither a light on nor a word dead.
TEST_F(EBookAnimations, LettersComeToRestWhateverBecomesOfTheirVoice) {
    Open(R"("Word": { "EBooks.LetterlingWordMagic": { "m_voReference": "audio/things/hat", "m_duruzivovaz": ["H"] },
        "children": { "H": { "EBooks.Letterling": { "m_highlight": "Light" },
            "children": { "Light": { "Sprite": "sparkle/star" } } } } })");
    auto& letter = app.Get<Letterling>("Page/Word/H");
    letter.Select(true);
    // Let go in the same moment it was chosen; the light must not wait for a voice that never gets
    // to its end.
    letter.Deselect();
    app.Run(2);
    EXPECT_FALSE(app["Page/Word/H/Light"].IsActive());

    auto& word = app.Get<LetterlingWordMagic>("Page/Word");
    int words = 0;
    word.Event_Complete.Add(Callback<>(&app, [&words] { ++words; }));
    for (int i = 1; i <= 2; ++i) {
        word.PlayWordMagic();
        app.Run(1.2f);
        // Another voice cuts in while the word is at work. The word still has to complete, exactly
        // once, and be ready for a second round.
        Tidewell::Audio::AudioManager::Instance()->PlayVO("audio/vo/book_how");
        app.Run(6);
        EXPECT_EQ(words, i);
    }
    Tidewell::Audio::AudioManager::Instance()->ToggleVO();
    word.PlayWordMagic();
    app.Run(1.2f);
    // With the voices off there is no sound to wait for, so the word completes within 1.2 seconds.
    EXPECT_EQ(words, 3);
    EXPECT_EQ(app.Sounds(), "") << "the voices are switched off";
}

}  // namespace EBooks
