/*
 * Poses a doll of joints, slots and skins by clips on tracks, and compares where its joints end up
 * and which pictures it shows. The fixture writes the doll as text, in units of which a hundred
 * make one of the world, and places it at x = 10. What a clip gives for a joint is added to the
 * joint's place at rest and to what the skin adds, so most expected numbers are such sums. Play
 * replaces what a track holds, Append queues behind it, and Clear empties it.
 */
#include "engine/figure/figure.h"

#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "engine/scene/template.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// A doll of a body and an arm that reaches to the right, on a clock of tenths of a second.
class Figures : public testing::Test {
protected:
    Figures() {
        app.frameTime = 0.1f;
        app.Put("figures", "doll", R"({
            "pictures": "letterling",
            "joints": { "hips": { "at": [0, 100] }, "arm": { "parent": "hips", "at": [50, 0], "angle": 90 },
                        "hand": { "parent": "arm", "at": [100, 0] }, "eye": { "parent": "hips", "gaze": 10 },
                        "mirrored": { "parent": "hips", "scale": [-1, 1] } },
            "slots": { "body": { "joint": "hips", "picture": "body" }, "mouth": { "joint": "hips", "picture": "mouth/rest" } },
            "skins": { "a": {}, "b": { "joints": { "hips": { "at": [0, 20] } }, "pictures": { "mouth": "mouth/o" } } },
            "clips": {
                "rise": { "seconds": 1, "blend": 0, "curves": { "hips:y": "0: 0, 1: 100 Linear", "mouth:picture": "0: mouth/ai" } },
                "turn": { "seconds": 0.5, "blend": 0, "curves": { "hips:x": "0: 0, 0.5: 50 Linear" } },
                "shake": { "seconds": 0.4, "blend": 0.4, "curves": { "hips:y": "0: 300" } },
                "pose": { "seconds": 0, "blend": 0, "curves": { "hips:y": "0: 100" } }
            } })");
        app.Put("templates", "doll", R"({ "position": [10, 0], "Figure": { "figure": "doll", "skin": "a" } })");
        SceneObject::Create(*Content::Find<Template>("doll"));
    }
    Figure& doll() { return app.Get<Figure>("doll"); }
    // The joint has to exist, as the result is dereferenced at once.
    Vec3 At(const char* joint) { return doll().JointPlace(joint)->Position(); }
    // Makes a callback for the end of a clip that leaves its letter in written, so that the order
    // and number of ends can be read as a word.
    Callback<> Write(char letter) {
        return {&app, [this, letter] { written += letter; }};
    }

    TestApp app;
    std::string written;
};

TEST_F(Figures, HangTogether) {
    // The hips are at (10, 1) and the arm half a unit to the right. Its angle of 90 degrees turns
    // the hand's offset of one unit upwards, which gives (10.5, 2).
    EXPECT_NEAR(Distance(At("hand"), {10.5f, 2}), 0, 1e-5f);
    doll().Play("rise");
    app.Run(0.5f);
    EXPECT_NEAR(Distance(At("hand"), {10.5f, 2.5f}), 0, 1e-5f);
    EXPECT_EQ(doll().Playing(), "rise");
    app.Run(1);
    EXPECT_NEAR(At("hand").y, 3, 1e-5f);
    EXPECT_TRUE(doll().IsOver());
}

TEST_F(Figures, HaveRelativesWithALookOfTheirOwn) {
    // The cousin has the joints, slots and clips of the doll, but its own skins take the place of
    // the doll's, so "a" is gone. Its hips rest at 100 + 50 units, and half of "rise" adds 50
    // more: 2.
    app.Put("figures", "cousin",
            R"({ "like": "doll", "skins": { "tall": { "joints": { "hips": { "at": [0, 50] } } } } })");
    app.Put("templates", "cousin", R"({ "Figure": { "figure": "cousin", "skin": "tall" } })");
    Figure& cousin = *SceneObject::Create(*Content::Find<Template>("cousin")).Get<Figure>();
    EXPECT_NEAR(cousin.JointPlace("hips")->Position().y, 1.5f, 1e-5f);
    EXPECT_FALSE(cousin.HasSkin("a"));
    EXPECT_EQ(cousin.Shown("body"), "body");
    cousin.Play("rise");
    app.Run(0.5f);
    EXPECT_NEAR(cousin.JointPlace("hips")->Position().y, 2, 1e-5f);
}

TEST_F(Figures, ChangeTheirSkinWhileClipsRun) {
    doll().Play("rise");
    app.Run(0.5f);
    doll().SetSkin("b");
    EXPECT_EQ(doll().Playing(), "rise");
    app.Run(0.1f);
    // The new skin counts at once while the clip goes on: 1 at rest, 0.2 from the skin and 0.6
    // from the clip make 1.8.
    EXPECT_NEAR(At("hips").y, 1.8f, 1e-5f);
    EXPECT_EQ(doll().Shown("mouth"), "mouth/ai");
    // A picture that is set by hand beats the one of the clip, and the clip's beats the skin's.
    // Once both are taken away, the skin's "mouth/o" is left.
    doll().SetPicture("mouth", "mouth/e");
    app.Frame();
    EXPECT_EQ(doll().Shown("mouth"), "mouth/e");
    doll().ResetPicture("mouth");
    doll().Clear();
    app.Frame();
    EXPECT_EQ(doll().Shown("mouth"), "mouth/o");

    // Unknown names are logged and change nothing, so the skin is still "b".
    doll().SetSkin("q");
    doll().Play("fly");
    EXPECT_TRUE(app.HasLogged("no skin \"q\"") && app.HasLogged("no clip \"fly\""));
    EXPECT_EQ(doll().Skin(), "b");
}

TEST_F(Figures, PlayOneClipAfterTheOther) {
    doll().Append("turn", 0, true, Write('t'));
    app.Run(0.2f);
    EXPECT_NEAR(At("hips").x, 10.2f, 1e-5f);  // at once, as the track was empty
    // The looping clip is at 0.2 of its 0.5 seconds and finishes its round first. "rise" therefore
    // starts at 0.5 and is half way through at 1, which gives 1.5.
    doll().Append("rise", 0, false, Write('r'));
    app.Run(0.2f);
    EXPECT_NEAR(At("hips").y, 1, 1e-5f);  // the round goes on
    app.Run(0.6f);
    EXPECT_NEAR(At("hips").y, 1.5f, 1e-5f);
    EXPECT_EQ(written, "t");
    // Clearing the track drops the callback of "rise" along with the clip, so no "r" is written.
    doll().Clear();
    app.Run(1);
    EXPECT_EQ(written, "t");
}

// A callback for the end puts something else on the very track that is being played.
TEST_F(Figures, EndsMayChangeTheirTrack) {
    const auto again = [&] {
        written += 'e';
        doll().Append("turn", 0, false, Write('a'));
        doll().Append("turn", 0, true);
    };
    // The first "turn" ends at 0.5 and the callback queues two more. At 0.7 the second one is 0.2
    // seconds in, and at 1.2 it has ended and written its "a".
    doll().Play("turn", 0, false, {&app, again});
    app.Run(0.7f);
    EXPECT_EQ(written, "e");
    EXPECT_NEAR(At("hips").x, 10.2f, 1e-5f);
    app.Run(0.5f);
    EXPECT_EQ(written, "ea");

    doll().Play("turn", 0, false, {&app, [&] { doll().Play("rise", 0, false, Write('r')); }});
    app.Run(0.5f);
    EXPECT_EQ(doll().Playing(), "rise");
    EXPECT_NEAR(At("hips").y, 1, 1e-5f);
    // This replaces "rise" before its end, so its "r" never comes. The new callback then destroys
    // the doll while its track is being worked on.
    doll().Play("turn", 0, false, {&app, [&] { DestroyNow(&app["doll"]); }});
    app.Run(1);
    EXPECT_EQ(written, "ea");
}

// Poses take no time, and still the app goes on when each one asks for the next.
TEST_F(Figures, PosesThatFollowEachOtherHaveAFrameEach) {
    std::function<void()> next = [&] {
        written += 'p';
        doll().Append("pose", 0, false, {&app, next});
    };
    // The call itself writes the first letter, and each of the three frames ends one pose and
    // writes one more. If a frame went on until nothing ended, it would never finish.
    next();
    app.Frame(3);
    EXPECT_EQ(written, "pppp");
    EXPECT_NEAR(At("hips").y, 2, 1e-5f);
}

TEST_F(Figures, HigherTracksCountAndGiveBackSoftly) {
    doll().Play("turn");
    doll().Play("shake", 1);
    app.Run(0.2f);
    // The upper clip wants 3 above rest and blends in for 0.4 seconds, so half of that is 1 + 1.5.
    // It has no curve for x, which stays with the lower track.
    EXPECT_NEAR(At("hips").y, 2.5f, 1e-4f);  // half way
    EXPECT_NEAR(At("hips").x, 10.2f, 1e-5f);
    app.Run(0.2f);
    EXPECT_NEAR(At("hips").y, 4, 1e-5f);
    // The upper track fades out over the same 0.4 seconds, although its clip has run to its end
    // and was only being held.
    doll().Clear(1);
    app.Run(0.2f);
    EXPECT_NEAR(At("hips").y, 2.5f, 1e-4f);
    app.Run(0.2f);
    EXPECT_NEAR(At("hips").y, 1, 1e-5f);
}

TEST_F(Figures, AreTouchedWhereTheirPicturesAre) {
    const Box bounds = doll().LocalBounds();
    EXPECT_NEAR(bounds.Center().y, 0.95f, 0.2f);
    EXPECT_TRUE(doll().Covers({-0.6f, 1}));
    EXPECT_FALSE(doll().Covers({-0.95f, 0.2f}));  // beside the round letter
    doll().SetPicture("body", "");
    app.Frame();
    EXPECT_FALSE(doll().Covers({-0.6f, 1}));
    EXPECT_LT(doll().LocalBounds().Size().x, bounds.Size().x);
}

TEST_F(Figures, LookAtWhatTheyAreShown) {
    // The eye rests on the hips at (10, 1). However far away the target is, its gaze of 10 units
    // lets it go no more than 0.1 towards it.
    doll().LookAt({10, 50, 0});
    app.Run(1);
    EXPECT_NEAR(Distance(At("eye"), {10, 1.1f}), 0, 1e-3f);
    doll().LookAway();
    app.Run(1);
    EXPECT_NEAR(Distance(At("eye"), {10, 1}), 0, 1e-3f);
}

TEST_F(Figures, NameTheMistakesOfTheirText) {
    // The joint "b" does exist, but "a" stands before it: a parent has to be written ahead of its
    // children.
    app.Put("figures", "bad", R"({
        "joints": { "a": { "parent": "b" }, "b": {} }, "slots": { "s": { "joint": "c" } },
        "skins": { "x": { "colors": { "t": "#ffffff" } } },
        "clips": { "k": { "curves": { "a:alpha": "0: 1", "b:y": "first" } } } })");
    for (const char* part : {"the joint \"a\" wants \"b\"", "the slot \"s\" wants \"c\"", "the skin \"x\" wants \"t\"",
                             "a clip moves \"a:alpha\"", "by \"first\""}) {
        app.ExpectError(part);
    }
    // The text is checked when the rig is read, so no figure is needed to bring out the errors,
    // which have to be announced before.
    Content::Find<Rig>("bad")->Read();
}

// Every clip of the letter characters, on every skin: nothing is missing, and the figure always comes back to rest.
TEST_F(Figures, OfLettersAreComplete) {
    doll().rig = nullptr;
    app.Put("templates", "letter", R"({ "Figure": { "figure": "letterling", "skin": "a" }, "Idler": {
        "clips": ["idle", "idle-tune", "look-about"], "blink": "blink", "pause": [0.5, 1] } })");
    SceneObject& object = SceneObject::Create(*Content::Find<Template>("letter"));
    Figure& letter = *object.Get<Figure>();
    for (const char* skin : {"a", "b", "c"}) {
        letter.SetSkin(skin);
        for (const Clip& clip : letter.rig->clips.clips) {
            letter.Play(clip.name);
            app.Run(clip.seconds);
            EXPECT_FALSE(letter.LocalBounds().IsEmpty()) << clip.name;
        }
    }
    // No clip is asked for any more, so whatever plays after this second was started by the Idler,
    // whose pauses last at most 1.
    app.Run(1);
    EXPECT_NE(letter.Playing(), "");
    // A line above the level Info means that something was missing on the way, even if the figure
    // still had a size.
    for (const Log::Line& line : app.lines) EXPECT_EQ(line.level, Log::Level::Info) << line.text;
}

}  // namespace
}  // namespace Engine
