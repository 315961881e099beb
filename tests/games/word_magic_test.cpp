/*
 * Plays the word game as a finger would: the fixture finds letters and stands by key, turns their
 * world places into screen points and drags one onto the other. What the game did is then read
 * from positions, sounds, colours, states and which objects are active. The tests wait for named
 * states before they act, because a letter can't be taken until the game allows it. Several of
 * them depend on short timings, so the waits between the steps are part of what they check.
 */
#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/ui/image.h"
#include "games/wordmagic/letterling_draggable.h"
#include "games/wordmagic/letterling_target.h"
#include "games/wordmagic/word_magic_engine.h"
#include "hub/help_controller.h"
#include "tests/games/played_game.h"

using namespace Engine;

namespace WordMagic {

// Plays with the fingers that a child has.
class Theatre : public Games::PlayedGame {
protected:
    Theatre() : PlayedGame("Game_WordMagic") {}

    std::vector<WordMagicLetterlingTarget*> Stands() {
        return app["Stands"].GetAllInChildren<WordMagicLetterlingTarget>();
    }
    // A letter that waits in the front row and is the right one, or a wrong one, for a stand.
    WordMagicLetterlingDraggable* Letter(const std::string& key, bool isRight = true) {
        // Goes through the letters in child order and returns the first that can be taken and
        // fits. The comparison with isRight serves both wishes: for the key "c", true finds a "c",
        // false finds the first letter that is anything else. The result is null when nothing
        // fits, so callers that dereference it need a letter to be there.
        for (auto* letter : app["Letters"].GetAllInChildren<WordMagicLetterlingDraggable>()) {
            if (letter->canBeTaken && (letter->key() == key) == isRight) return letter;
        }
        return nullptr;
    }
    static Vec2 On(const Collider& area) { return Camera::Main()->ToScreen(Vec3(area.Bounds().Center())); }
    static Vec2 OnPlate(const WordMagicLetterlingTarget& stand) {
        return Camera::Main()->ToScreen(stand.Object().Position());
    }
    // Grips the letter at the centre of its collider but lets go at the stand's own position. The
    // 0.7 seconds at the end give it time to settle or to go home, so positions may be compared
    // right after the call.
    void Carry(WordMagicLetterlingDraggable& letter, WordMagicLetterlingTarget& stand) {
        app.Press(On(*letter.Get<Collider>()));
        app.Move(OnPlate(stand));
        app.Release();
        app.Run(0.7f);
    }
};

TEST_F(Theatre, TurnsThreeWordsIntoWhatTheyName) {
    int inOrder = 0;
    for (int word = 0; word < 3; ++word) {
        WaitFor("StateInteraction");
        const auto stands = Stands();
        const auto letters = app["Letters"].GetAllInChildren<WordMagicLetterlingDraggable>();
        // Adds 1 when the letters, in child order, already spell the word from stand to stand. One
        // or two such words pass as chance; three out of three fail the test below.
        inOrder += std::ranges::equal(letters, stands, {}, &WordMagicLetterlingDraggable::key,
                                      &WordMagicLetterlingTarget::key);
        if (auto* wrong = Letter(stands[0]->key(), false)) {
            const Vec3 place = wrong->Object().Position();
            Carry(*wrong, *stands[0]);
            EXPECT_LT(Distance(wrong->Object().Position(), place), 0.1f) << "a wrong letter goes home";
        }
        for (auto* stand : stands) {
            // Letters are looked up anew for each stand, since one that has been placed can no
            // longer be taken. The assertion ends the test before a null letter would be
            // dereferenced.
            ASSERT_TRUE(Letter(stand->key())) << stand->key();
            Carry(*Letter(stand->key()), *stand);
        }
        // Without this wait the next round could still find the interaction of the finished word
        // and collect its old stands.
        WaitFor("StateWordMagic");
    }
    EXPECT_LT(inOrder, 3) << "the letters are mixed, and now and then chance puts them in order";
    WaitFor("StateReward");
    EXPECT_EQ(app.Get<Image>("Menu/Magic").fill, 1) << "the stars above the stage";
    EXPECT_EQ(app.Get<WordMagicEngine>("Game").rewardFavThings()->size(), 3u);
}

TEST_F(Theatre, LetsATappedLetterBeHeardOut) {
    WaitFor("StateIntro");
    app.Run(2.3f);
    // Makes sure that the first tap below falls into the intro, where a letter has to stay silent.
    ASSERT_TRUE(IsIn("StateIntro"));
    const Collider& letter = *app["Letters"].GetAllInChildren<WordMagicLetterlingDraggable>().at(0)->Get<Collider>();
    const Vec3 place = letter.Object().Position();
    const auto tap = [&] {
        app.Press(On(letter));
        app.Release();
    };
    const auto isHeard = [&](const char* sound) { return app.Sounds().find(sound) != std::string::npos; };
    tap();
    app.Run(0.2f);
    EXPECT_FALSE(isHeard("/sound")) << "before it may be taken";
    WaitFor("StateInteraction");
    tap();
    // The order is the point: first the letter's sound while the instruction is still silent, then
    // the instruction.
    app.Await([&] { return isHeard("/sound"); });
    EXPECT_FALSE(isHeard("theatre_start"));
    app.RunUntil([&] { return isHeard("theatre_start"); });  // then it hears what to do
    EXPECT_LT(Distance(letter.Object().Position(), place), 0.1f);
}

TEST_F(Theatre, RemindsOfTheWordWhenAskedAndWhenTheChildHesitates) {
    WaitFor("StateInteraction");
    const SceneObject& thing = app["Menu/Icon/Reveal"];
    // Six idle seconds must not be enough for a reminder. After the tap on the sign it shows at
    // once and is gone four seconds later; then the loop allows up to 100 steps of 0.2 seconds, 20
    // in all, for it to come by itself.
    app.Run(6);
    EXPECT_FALSE(thing.IsActive());
    app.Tap("House/Sign");
    EXPECT_TRUE(thing.IsActive());
    app.Run(4);
    EXPECT_FALSE(thing.IsActive());
    for (int i = 0; i < 100 && !thing.IsActive(); ++i) app.Run(0.2f);
    EXPECT_TRUE(thing.IsActive());
}

TEST_F(Theatre, ShowsTheRightLetterAfterTwoWrongOnes) {
    WaitFor("StateInteraction");
    WordMagicLetterlingTarget& stand = *Stands()[0];
    const auto& hand = app.Get<HelpController>("Hand");
    for (int i = 0; i < 2; ++i) {
        // Checked before each wrong letter, so it also proves that a single mistake doesn't bring
        // the hand.
        EXPECT_NE(hand.State(), HelpController::HelpState::Animating);
        Carry(*Letter(stand.key(), false), stand);
    }
    // Steps of 0.1 seconds stop close to the moment the animation begins, while the hand is still
    // at the letter and not on its way to the stand.
    for (int i = 0; i < 40 && hand.State() != HelpController::HelpState::Animating; ++i) app.Run(0.1f);
    const Vec3 right(Letter(stand.key())->Get<Collider>()->Bounds().Center());
    EXPECT_LT(Distance(hand.Object().Position(), right), 0.3f);
}

TEST_F(Theatre, HasGreenStandsForRightLettersHoweverQuick) {
    WaitFor("StateInteraction");
    WordMagicLetterlingTarget& stand = *Stands()[0];
    const Sprite& platform = *stand.Object().GetInChildren<Sprite>();
    // The wrong letter goes first and gets just 0.4 seconds, less than Carry would wait, so the
    // right one lands soon after the mistake. The 1.5 seconds after the right one let the colour
    // reach its final value.
    for (const bool isRight : {false, true}) {
        app.Press(On(*Letter(stand.key(), isRight)->Get<Collider>()));
        app.Move(OnPlate(stand));
        app.Release();
        app.Run(isRight ? 1.5f : 0.4f);
    }
    EXPECT_EQ(platform.color, Color::Hex(0x6ECE77));
}

TEST_F(Theatre, HasAHandWhoseWayIsRight) {
    WaitFor("StateInteraction");
    for (auto* stand : Stands()) {
        for (int wait = 0; !app["Hand/Hand"].IsActive() && wait < 300; ++wait) app.Run(0.1f);
        const auto finger = [&] { return Camera::Main()->ToScreen(app["Hand/Hand/Size"].Position()); };
        // The finger is sampled 0.8 and 2 seconds after the hand is found active. These moments
        // have to match the start and the end of the shown way; if the animation's timing changes,
        // they must change too.
        app.Run(0.8f);
        const Vec2 from = finger();
        app.Run(1.2f);
        const Vec2 to = finger();
        app.Press(from);
        app.Move(to);
        app.Release();
        app.Run(0.7f);
        // A letter that was accepted can't be taken any more, so finding none proves that the
        // copied gesture worked.
        EXPECT_FALSE(Letter(stand->key())) << "whoever does what the hand has shown is right";
    }
}

TEST_F(Theatre, HasLettersThatAnswerOnTheirStandsUntilTheyAreTheWord) {
    WaitFor("StateInteraction");
    const auto isHeard = [&](const std::string& voice) { return app.Sounds().find(voice) != std::string::npos; };
    const auto tap = [&](const WordMagicLetterlingTarget& stand) {
        app.Press(On(stand.dropzone()));
        app.Release();
    };
    const auto stands = Stands();
    for (auto* stand : stands) {
        Carry(*Letter(stand->key()), *stand);
        if (stand != stands[0]) continue;
        app.Run(2);  // by then it has said its sound
        // The letter must have fallen silent by itself, or the sound awaited below couldn't be put
        // down to the tap.
        ASSERT_FALSE(isHeard("letters/"));
        tap(*stand);
        app.RunUntil([&] { return isHeard("letters/" + stand->key()); }, 1);
    }
    const std::string word = "things/" + app.Get<WordMagicEngine>("Game").favouriteThingAsset()->Name;
    app.RunUntil([&] { return isHeard(word); });
    // Taps on two finished stands while the word is being spoken: two frames later it must still
    // be heard, so neither letter has cut it off.
    for (const auto* stand : {stands[0], stands[1]}) {
        tap(*stand);
        app.Frame(2);
        EXPECT_TRUE(isHeard(word)) << app.Sounds();
    }
}

// It may lead nowhere yet.
TEST_F(Theatre, PlaysOnWhenThereIsNoWayBack) {
    // The tap on the back button then has nowhere to go, and the game must carry on to its
    // interaction instead of getting stuck.
    app.TakeOut("hub_pathway_menu_LW_01");
    WaitFor("StateInstructions");
    app.Tap("Menu/Back");
    WaitFor("StateInteraction");
}

TEST_F(Theatre, FallsSilentWhenTheChildLeaves) {
    ExpectSilenceAfterLeaving({"StateInstructions", "StateInteraction"});
    app.Open("Game_WordMagic");
    WaitFor("StateInteraction");
    // Carry returns after 0.7 seconds, so the child leaves while a sound is still pending, a case
    // that leaving in the two states above doesn't cover.
    Carry(*Letter(Stands()[0]->key()), *Stands()[0]);  // it is about to say its sound
    Leave();
}

}  // namespace WordMagic
