/*
 * Checks the letters that stand beside the path while previews of places open next to them. A
 * level is entered with everything unlocked, a preview is opened by a press, and the drawn things
 * are then searched for the one on top at each eye. An eye counts as free when the thing on top
 * there is part of the letter itself. The last test taps a letter while it is moving.
 */
#include "core/player/player_manager.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"
#include "hub/launch/ways.h"
#include "hub/pathway/level_zone.h"
#include "hub/pathway/unlockable_character.h"
#include "tests/hub/hub_app.h"

namespace Hub {
namespace {

using namespace Engine;

// The letters by a path, all of whose places are open to the child.
class Onlookers : public testing::Test {
protected:
    // The place and the unlocking are set before the scene opens, so that it is built with them.
    void Enter(int level, int place) {
        HubGlobals::SetUnlockedAll(true);
        Player::PlayerManager::Instance()->PathwaySetIndex(place, level);
        app.Open(HubGlobals::PathwayScene(level));
        app.Run(1);
    }
    int Places() { return app.Get<LevelZone>("Places").ActivityCount(); }
    const ActivityButton& Place(int index) { return *app.Get<LevelZone>("Places").GetButtonForActivity(index); }
    // The camera moves first, because the point on the screen is worked out from where the camera
    // stands.
    void OpenPreview(int index) {
        const Vec3 place = Place(index).Object().Position();
        Camera::Main()->Object().SetPosition({place.x, 0, -10});
        app.Press(Camera::Main()->ToScreen(place));
        app.Release();
    }

    // Of all letters, places and previews the one that lies on top there; null when none does.
    const SceneObject* SeenAt(Vec3 point) {
        // Later sights are drawn over earlier ones, so the last match is the one on top. Sprites
        // and figures count here, and other drawables are passed over.
        const SceneObject* top = nullptr;
        for (const Sight& sight : Renderer::Seen()) {
            const bool isSolid = dynamic_cast<Sprite*>(sight.drawable) || dynamic_cast<Figure*>(sight.drawable);
            // The point is brought into the object's own space, so moved or scaled things are
            // measured rightly.
            if (!isSolid || !sight.drawable->Covers(Vec2(sight.object->ToLocal(point)))) continue;
            if (sight.object->IsWithin(app["Places"]) || sight.object->IsWithin(app["Friends"])) top = sight.object;
        }
        return top;
    }
    void ExpectEyesInView(const SceneObject& onlooker) {
        for (const Figure* letter : onlooker.GetAllInChildren<Figure>()) {
            for (const char* eye : {"eye-left", "eye-right"}) {
                const Vec3 place = letter->JointPlace(eye)->Position();
                // An eye that isn't drawn or lies outside the view can't be covered, so it is
                // skipped.
                if (Rig::IsNothing(letter->Shown(eye)) || !Camera::Main()->View().Contains(Vec2(place))) continue;
                const SceneObject* seen = SeenAt(place);
                EXPECT_TRUE(seen && seen->IsWithin(onlooker)) << onlooker.Name() << ": " << (seen ? seen->Path() : "");
            }
        }
    }

    HubApp app;
};

TEST_F(Onlookers, HideTheirEyesBehindNoPreview) {
    for (int level = 0; level < 5; ++level) {
        Enter(level, 0);
        for (int place = 0; place < Places(); ++place) {
            // The child stands at place 0 after entering, and the preview there opens without a
            // press.
            if (place > 0) OpenPreview(place);
            app.Run(1);
            ASSERT_TRUE(Place(place).HasOpenPreview());
            SCOPED_TRACE(Place(place).Activity().id());
            for (const auto* onlooker : app["Friends"].GetAllInChildren<UnlockableCharacter>()) {
                ExpectEyesInView(onlooker->Object());
            }
        }
    }
}

TEST_F(Onlookers, AnswerATapInTheAir) {
    app.Build("Game_MeetTheLw");
    Enter(3, 5);
    const Figure& letter = *app["Friends/air"].GetInChildren<Figure>();
    // Asks for the joint anew at each call, as the eye is on the move.
    const auto eye = [&] { return letter.JointPlace("eye-left")->Position(); };
    const Vec3 before = eye();
    OpenPreview(6);
    // Waits until the letter is well on its way, more than 0.4 units higher and 1 unit further
    // left than before. The press then goes to where the eye is now, so what can be touched has to
    // move along with the picture.
    app.RunUntil([&] { return eye().y > before.y + 0.4f && eye().x < before.x - 1; }, 1);
    app.Press(Camera::Main()->ToScreen(eye()));
    app.Release();
    app.Run(1);
    EXPECT_EQ(app.Place(), "Game_MeetTheLw");
}

}  // namespace
}  // namespace Hub
