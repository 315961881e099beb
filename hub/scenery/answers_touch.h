#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"

namespace Hub {

// Answers a curious finger: it sounds, its animator shows "touched", and sparks fly from the particles below it. Any of
// these may be missing. What lies on something, as snow on a tree, may answer along with that.
class AnswersTouch : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnPointerDown(Engine::PointerEvent& event) override;

    Engine::Event<> Event_Touched;

private:
    void Answer();

    Engine::AssetReference _sound;
    bool _isAlong = false;  // it answers when the nearest one above is touched
};

}  // namespace Hub
