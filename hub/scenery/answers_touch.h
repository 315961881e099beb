#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"

namespace Hub {

// Answers a curious finger: it sounds, its animator shows "touched", and sparks fly from the particles below it. Any of
// these may be missing.
class AnswersTouch : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { field("sound", _sound); }
    void OnPointerDown(Engine::PointerEvent& event) override;

private:
    Engine::AssetReference _sound;
};

}  // namespace Hub
