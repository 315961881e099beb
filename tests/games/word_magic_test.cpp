#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/scene/state_machine.h"
#include "games/wordmagic/letterling_draggable.h"
#include "games/wordmagic/letterling_target.h"
#include "games/wordmagic/word_magic_engine.h"
#include "tests/hub/hub_app.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

namespace WordMagic {

// Plays with the fingers that a child has.
class Theatre : public testing::Test {
protected:
    bool IsIn(std::string_view state) {
        const SceneObject* present = app.Get<StateMachine>("Game").CurrentState();
        return present && present->Name() == state;
    }
    void WaitFor(std::string_view state) {
        for (int i = 0; i < 900 && !IsIn(state); ++i) app.Frame();
        ASSERT_TRUE(IsIn(state)) << state;
    }
    std::vector<WordMagicLetterlingTarget*> Stands() {
        return app["Stands"].GetAllInChildren<WordMagicLetterlingTarget>();
    }
    // A letter that waits in the front row and is the right one, or a wrong one, for a stand.
    WordMagicLetterlingDraggable* Letter(const std::string& key, bool isRight = true) {
        for (auto* letter : app["Letters"].GetAllInChildren<WordMagicLetterlingDraggable>()) {
            if (letter->canBeTaken && (letter->key() == key) == isRight) return letter;
        }
        return nullptr;
    }
    static Vec2 On(const Collider& area) { return Camera::Main()->ToScreen(Vec3(area.Bounds().Center())); }
    void Carry(WordMagicLetterlingDraggable& letter, WordMagicLetterlingTarget& stand) {
        app.Press(On(*letter.Get<Collider>()));
        app.Move(On(stand.dropzone()));
        app.Release();
        app.Run(0.7f);
    }

    Hub::HubApp app{"Game_WordMagic"};
};

TEST_F(Theatre, TurnsThreeWordsIntoWhatTheyName) {
    for (int word = 0; word < 3; ++word) {
        WaitFor("StateInteraction");
        const auto stands = Stands();
        if (auto* wrong = Letter(stands[0]->key(), false)) {
            const Vec3 place = wrong->Object().Position();
            Carry(*wrong, *stands[0]);
            EXPECT_LT(Distance(wrong->Object().Position(), place), 0.1f) << "a wrong letter goes home";
        }
        for (auto* stand : stands) {
            ASSERT_TRUE(Letter(stand->key())) << stand->key();
            Carry(*Letter(stand->key()), *stand);
        }
        WaitFor("StateWordMagic");
    }
    WaitFor("StateReward");
    EXPECT_EQ(app.Get<WordMagicEngine>("Game").rewardFavThings().size(), 3u);
}

TEST_F(Theatre, FallsSilentWhenTheChildLeaves) {
    for (const char* state : {"StateInstructions", "StateInteraction"}) {
        app.Open("Game_WordMagic");
        WaitFor(state);
        app.Tap("Menu/Back");
        EXPECT_FALSE(AudioManager::Instance()->IsPlayingVO()) << state;
        app.Run(2);
        EXPECT_FALSE(app.IsActive("Game_WordMagic")) << state;
    }
}

}  // namespace WordMagic
