#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "hub/help_controller.h"

namespace Games {

// Beside a state in which the child does something: when nothing has been touched for a while, a line says what to do
// and the hand shows where. Both stop with a touch.
class IdleHelp : public Engine::Component {
public:
    // The line comes at once the first time, and the wait begins after it, however it ends.
    void Begin(std::vector<Engine::Vec3> places,
               HelpController::AnimationStates gesture = HelpController::AnimationStates::default_click);
    void BeginAnew() { hand->StartHelp(); }  // after something that the child has done

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::Task<> Introduce();
    void SayLine();
    void FadeLine();

    Engine::Ref<HelpController> hand;
    Engine::AssetReference line;
    float size = 0.5f;  // of the hand
    bool _wasSaid = false;
};

}  // namespace Games
