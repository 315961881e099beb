#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/scene/state_machine.h"
#include "tests/hub/hub_app.h"

namespace Games {

// A word game that a test plays as a child would, from state to state.
class PlayedGame : public testing::Test {
protected:
    explicit PlayedGame(std::string scene) : app(scene), _scene(std::move(scene)) {}

    bool IsIn(std::string_view state) {
        const Engine::SceneObject* present = app.Get<Engine::StateMachine>("Game").CurrentState();
        return present && present->Name() == state;
    }
    void WaitFor(std::string_view state) {
        for (int i = 0; i < 200 && !IsIn(state); ++i) app.Run(0.3f);
        ASSERT_TRUE(IsIn(state)) << state;
    }
    // Opens the game anew for each state and leaves it there, some seconds later.
    void ExpectSilenceAfterLeaving(const std::vector<std::string_view>& states, float later = 0.2f) {
        for (const std::string_view state : states) {
            app.Open(_scene);
            WaitFor(state);
            app.Run(later);
            Leave();
        }
    }
    // Until the loading screen has let in the next scene.
    void Leave() {
        if (!LoadingScreen::Instance) app.Make("loading/screen");
        const std::string state(app.Get<Engine::StateMachine>("Game").CurrentState()->Name());
        app.Tap("Menu/Back");
        for (int i = 0; i < 40 && app.IsActive(_scene); ++i) {
            ASSERT_FALSE(Tidewell::Audio::AudioManager::Instance()->IsPlayingVO()) << state << ": " << app.Sounds();
            app.Run(0.1f);
        }
        EXPECT_FALSE(app.IsActive(_scene)) << state;
    }

    Hub::HubApp app;

private:
    std::string _scene;
};

}  // namespace Games
