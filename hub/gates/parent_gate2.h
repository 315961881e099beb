#pragma once
#include <vector>

#include "engine/draw/text/text.h"
#include "engine/scene/component.h"

// Asks for the year of birth: only an age that a grown-up can have lets somebody pass.
class ParentGate2 : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;

    void OnClickNumber(int num);
    void OnClickTextBox(int index);  // the next digit goes into that box
    void OnClickClose();

    Engine::Event<bool> Event_Complete;  // true: passed; false: closed

private:
    static constexpr int maxAge = 120;

    void CheckAge();
    Engine::Task<> WrongAnswer();
    void RemoveGate() { Engine::Destroy(&Object()); }
    void RemoveWindow();

    std::vector<Engine::Ref<Engine::Text>> textBoxes;  // the year's digits
    int minAge = 18;
    Engine::Ref<Engine::SceneObject> _leanShake;  // what a wrong answer shakes
    int _shakePower = 20;
    int _index = 0;
    bool _hasPassed = false;
};
