/*
 * Plays the stacking game through its scene: taps answers, lets time run, then looks at the stack,
 * the sounds and the state that was reached. The fixture's helpers work on the scene that is open,
 * so a test that needs certain words calls PlayWith first, which sets them and opens the game
 * again. Two tests also build things of their own, one to strain the physics with many shapes, one
 * to try a letter row made from a template.
 */
#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/math/random.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "games/spare/letter_row.h"
#include "games/stacking/stacking_states.h"
#include "hub/launch/load_game_manager.h"
#include "tests/games/played_game.h"

using namespace Engine;

namespace Stacking {

class ToyRoom : public Games::PlayedGame {
protected:
    ToyRoom() : PlayedGame("Game_Stacking") {}

    std::vector<StackingUIAnswerButton*> Answers() {
        return app["Menu/Answers"].GetAllInChildren<StackingUIAnswerButton>();
    }
    void PlayWith(const std::string& word) {
        app.Put("data", "activities/one", R"({ "Hub.ActivityConfigGame": { "_featuredWords": [")" + word + "\"] } }");
        // The entry is stored, then looked up and set, and the scene opens last, so that the game
        // starts with the word it was given.
        Hub::LoadGameManager::Instance()->Config = Content::Find<Hub::ActivityConfig>("activities/one");
        app.Open("Game_Stacking");
        WaitFor("StateInteraction");
    }
    void Choose(bool isRight) {
        for (auto* answer : Answers()) {
            // An object's path begins with "/Game_Stacking/", which is 15 characters long, and Tap
            // takes what follows it. The first match ends the search, so one call makes one tap.
            if (answer->isCorrect() == isRight && answer->IsOffered())
                return app.Tap(answer->Object().Path().substr(15));
        }
        FAIL() << "no such answer";
    }
    int Stacked() { return int(app["Stack"].Children().size()); }
};

// Wrong answers go away, and each word's thing ends up on the stack, over the last one.
TEST_F(ToyRoom, StacksThreeThingsAndReadsThemOut) {
    for (int word = 0; word < 3; ++word) {
        WaitFor("StateInteraction");
        app.Run(0.5f);
        ASSERT_EQ(std::ranges::count_if(Answers(), &StackingUIAnswerButton::IsOffered), 3);
        Choose(false);
        app.Run(0.5f);
        EXPECT_EQ(std::ranges::count_if(Answers(), &StackingUIAnswerButton::IsOffered), 2);
        Choose(true);
        app.Run(0.5f);
        float largest = 0;
        for (auto* answer : Answers()) largest = std::max(largest, answer->Object().LocalScale().x);
        EXPECT_EQ(largest, 1.1f) << "the right one swells";
        WaitFor("StateStack");
        ASSERT_EQ(Stacked(), word + 1);
        app.Run(1);
        const auto things = app["Stack"].Children();
        float top = 0;
        for (SceneObject* thing : things) {
            // The children are expected from the bottom up. As top starts at 0, the first must lie
            // above 0.5 and a later one more than 0.5 over the one before it: heights of 0.8, 1.5
            // and 2.2 pass, 0.8 and 1.2 don't.
            EXPECT_GT(thing->LocalPosition().y, top + 0.5f);
            EXPECT_LT(std::abs(thing->LocalPosition().x), 0.5f);
            top = thing->LocalPosition().y;
        }
        EXPECT_GE(app["Camera"].Position().y, 0);
    }
    WaitFor("StateReward");
    EXPECT_EQ(app.Get<StackingActivity>("Game").rewardFavThings()->size(), 3u);
}

// The physics library ends the app over a shape that it can't take. Far from the middle its numbers are too rough to
// show that.
TEST(Things, HaveABodyInEverySizeAndSlant) {
    TestApp app("{}", "content");
    app.frameTime = Clock::FixedStep;
    std::vector<SceneObject*> things;
    for (const std::string& key : Content::KeysIn("data")) {
        if (!key.starts_with("things/")) continue;
        SceneObject& thing = *things.emplace_back(&SceneObject::Create(key));
        // The thing is already in the list when its place is worked out, so the count starts at 1:
        // the first lands at (3, 0), the 16th at (0, 3). Rows of 16 keep the grid near the middle.
        thing.SetPosition(Vec3(float(things.size() % 16), float(things.size() / 16)) * 3);
        thing.Add<Sprite>().picture = Content::Find<FavouriteThingAsset>(key)->Item;
        thing.Add<PolygonCollider>();
        thing.Add<Body>().gravity = 0;
    }
    ASSERT_FALSE(things.empty());
    // The fixed seed repeats the same sizes and angles, so a failure can be seen again. The loop
    // compares nothing: getting to its end is the proof.
    Random random(1);
    for (int i = 0; i < 1000; ++i) {
        for (SceneObject* thing : things) {
            thing->SetLocalScale(random.Range(0.f, 1.1f));
            thing->SetLocalAngle(random.Range(-2.f, 2.f));
        }
        app.Frame();
    }
}

// With one word there is one answer, and no other one is looked for.
TEST_F(ToyRoom, PlaysWithASingleWord) {
    PlayWith("cat");
    app.Run(0.5f);
    EXPECT_EQ(std::ranges::count_if(Answers(), &StackingUIAnswerButton::IsOffered), 1);
    Choose(true);
    WaitFor("StateReward");
}

// It moves together with the q, and the next letter follows at once.
TEST_F(ToyRoom, LetsAQSpeakForItsU) {
    PlayWith("quilt");
    auto& row = app.Get<Duruzivovaz::WordMagicCharacterController>("Front/Swing/Ropes/Letters");
    const SceneObject& u = row.characters()[1]->Object();
    // A turn takes 0.8 seconds and the u shares that of the q, so five letters make four turns: 4
    // * 0.8 = 3.2. The loop below also spends 0.15 + 0.65 = 0.8 on a letter, and listens 0.15
    // seconds into its turn.
    EXPECT_NEAR(row.PlayLetters(), 3.2f, 0.001f);
    for (const std::string letter : {"q", "i", "l", "t"}) {
        app.Run(0.15f);
        EXPECT_NE(app.Sounds().find("letters/" + letter + "/sound"), std::string::npos) << app.Sounds();
        EXPECT_EQ(u.LocalScale().y < 1, letter == "q");
        app.Run(0.65f);
    }
}

// The game's own row takes the same turns as the one that all word games share.
TEST_F(ToyRoom, HasARowOfItsOwn) {
    PlayWith("quilt");
    app.Put("templates", "own_row", R"({ "Duruzivovaz.WordMagicCharacterDistribution": {},
        "Stacking.StackingCharacterController": { "m_stackingActivity": "../Game" } })");
    auto& row = *SceneObject::Create(*Content::Find<Template>("own_row")).Get<StackingCharacterController>();
    row.SetupCharacters(app.Get<StackingActivity>("Game").favouriteThingLetters());
    row.Show();
    app.Run(0.5f);
    EXPECT_EQ(row.Object().Children().size(), 5u);
    EXPECT_NEAR(row.PlayLetters(), 3.2f, 0.001f);
    app.Run(3.2f);
    row.Hide();
    app.Run(2.1f);
    EXPECT_TRUE(row.Object().Children().empty());
}

TEST_F(ToyRoom, FallsSilentWhenTheChildLeaves) {
    ExpectSilenceAfterLeaving({"StateInstructions", "StateInteraction"});
    ExpectSilenceAfterLeaving({"StateIntro"}, 2.2f);  // the letters sound out
}

}  // namespace Stacking
