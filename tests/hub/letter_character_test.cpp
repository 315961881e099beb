/*
 * Lets letter characters from the real content speak, move and change skin, and reads the outcome
 * from their skeletons. Speech ties several of them together, because a new line cuts off the one
 * before, and each character may move its mouth only to its own. Callbacks count how often a line
 * was reported as done. Time has to be run forward between a request and its check, as mouths and
 * animations change with the frames.
 */
#include "hub/characters/character_2d.h"
#include "hub/characters/character_2d_magic_e.h"
#include "tests/hub/hub_app.h"

namespace {

using namespace Engine;
using namespace Duruzivovaz::Character;
using Tidewell::LipSync::LipSyncConfig;

class LetterCharacters : public testing::Test {
protected:
    Character2D& Make(const std::string& letter) { return *app.Make("characters/" + letter).Get<Character2D>(); }
    static std::string Mouth(const Character2D& character) {
        return std::string(character.skeleton()->Shown("mouth_1"));
    }
    // The counter is held by reference, so it has to live until the line is over or cut off.
    Callback<> Count(int& calls) {
        return {&app, [&calls] { ++calls; }};
    }

    Hub::HubApp app;
};

TEST_F(LetterCharacters, MoveTheirMouthsWithTheirOwnLineOnly) {
    Character2D &a = Make("a"), &b = Make("b");
    int heardOut = 0, interrupted = 0;
    a.PlayVO(AssetReference("lip_sync/hello/a"), 0, Count(interrupted));
    app.Run(0.8f);
    const std::string speaking = Mouth(a);
    // The second voice starts while the first still speaks. The mouth of a must come to rest, and
    // its callback isn't called, which is why interrupted stays 0.
    b.PlayVO(AssetReference("lip_sync/hello/b"), 0, Count(heardOut));
    app.Run(0.4f);
    EXPECT_NE(speaking, "mouth/rest");
    EXPECT_EQ(Mouth(a), "mouth/rest");
    app.Run(4);
    EXPECT_EQ(Mouth(b), "mouth/rest");
    EXPECT_EQ(heardOut, 1);
    EXPECT_EQ(interrupted, 0);
}

TEST_F(LetterCharacters, AreDoneAtOnceWithWhatCannotBeSaid) {
    Character2D& a = Make("a");
    int done = 0;
    a.PlayVO(AssetReference(), 0, Count(done));
    // An empty reference is reported as done within the call itself, while a key that names
    // nothing gets its answer by the end of a short run. Callers who wait for the callback
    // therefore don't hang.
    EXPECT_EQ(done, 1);
    a.PlayVO(AssetReference("lip_sync/nothing"), 0, Count(done));
    app.Run(0.2f);
    EXPECT_EQ(done, 2);
}

TEST_F(LetterCharacters, IdleAgainAfterWhatTheyWereAskedFor) {
    for (const char* letter : {"a", "sh"}) {
        Character2D& character = Make(letter);
        app.Frame();
        // The idle is chosen before the wave, to show that the character returns to this one after
        // waving.
        character.PlaySideIdle();
        character.PlayWave(1);
        EXPECT_EQ(character.currentAnimation(), CharacterAnimation::Wave);
        app.Run(3);
        EXPECT_EQ(character.currentAnimation(), CharacterAnimation::IdleSide);
        EXPECT_EQ(character.skeleton()->Playing(), "idle-side");
        // Hiding sets the scale to 0 at once, and popping in has it back at 1 after one frame.
        character.ForceHide();
        EXPECT_EQ(character.Object().LocalScale().x, 0);
        character.PlayPopIn();
        app.Frame();
        EXPECT_EQ(character.Object().LocalScale().x, 1);
    }
}

TEST_F(LetterCharacters, KeepTheirSkinWhenAnotherIsUnknown) {
    Character2D& a = Make("a");
    app.Frame();
    // All split vowels share one skin, so the id tells them apart: it is "i_e" while the skin is
    // "e_magic". After the failed change both must be unchanged.
    a.SetSkin("i_e");
    EXPECT_EQ(a.skeleton()->Skin(), "e_magic");
    app.ExpectError("Setting the id failed. Id=sh");
    a.SetSkin("sh");
    EXPECT_EQ(a.data()->Id(), "i_e");
    EXPECT_EQ(a.skeleton()->Skin(), "e_magic");
}

TEST_F(LetterCharacters, TakeTheTimesOfTheirMouthsFromTheVoice) {
    const auto* line = Content::Find<LipSyncConfig>("lip_sync/letters/b");
    ASSERT_TRUE(line);
    ASSERT_GE(line->totalFrames(), 2);
    EXPECT_EQ(line->GetFrame(0)->phonetic, Tidewell::LipSync::LipSyncPhonetic::MBP);
    EXPECT_EQ(line->GetFrame(1)->phonetic, Tidewell::LipSync::LipSyncPhonetic::AI);
    // A frame number beyond the end of the line gives the first frame and not null.
    EXPECT_EQ(line->GetFrame(99), line->GetFrame(0));
}

}  // namespace
