#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "hub/help_controller.h"

namespace Games {

// Beside a state in which the child does something: when nothing has been touched for a while, a line says what to do
// and the hand shows where. Both stop with a touch. Several lines take turns.
class IdleHelp : public Engine::Component {
public:
    // The line comes at once the first time, and the wait begins after it, however it ends.
    void Begin(std::vector<Engine::Vec3> places,
               HelpController::AnimationStates gesture = HelpController::AnimationStates::default_click);
    void BeginAnew() { hand->StartHelp(); }  // after something that the child has done
    void End() { hand->StopHelp(); }
    // What is to be done has changed. `instead` is then said in place of the usual lines.
    void PointTo(std::vector<Engine::Vec3> places, Engine::AssetReference instead = {});
    void ShowWay(Engine::Vec3 from, Engine::Vec3 to);  // the same for a drag
    // The child has tried in vain: the hand doesn't wait for long, only until nobody speaks or touches anything.
    void ShowSoon();

    Engine::Event<> Event_Said;  // the child has heard the line out after a while without a touch

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::Task<> Introduce();
    Engine::Task<> ShowInTurn();
    void SayLine();
    void FadeLine();
    const Engine::AssetReference& NextLine();

    Engine::Ref<HelpController> hand;
    std::vector<Engine::AssetReference> line;
    float size = 0.5f;  // of the hand
    Engine::AssetReference _instead, _said;
    std::size_t _next = 0;
    bool _wasSaid = false;
    Engine::Task<> _showing;
};

}  // namespace Games
