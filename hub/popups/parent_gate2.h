#pragma once
#include <vector>

#include "engine/draw/text/text.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"

// Asks for the year of birth: only an age that a grown-up can have lets somebody pass. It stands in a window, which it
// takes along when it goes.
class ParentGate2 : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { OnClickTextBox(0); }

    void OnClickNumber(int num);
    void OnClickTextBox(int index);  // the next digit goes into that box
    void OnClickClose();

    Engine::Event<bool> Event_Complete;  // true: passed; false: closed

private:
    static constexpr int maxAge = 120;

    void CheckAge();
    Engine::Task<> WrongAnswer();
    void End(bool hasPassed);
    void RemoveWindow();

    std::vector<Engine::Ref<Engine::Text>> textBoxes;  // the year's digits; "_" where none is typed
    std::vector<Engine::Ref<Engine::Image>> boxImages;
    Engine::Color colorNormal, colorNext;  // of the boxes' images: which one the next digit goes into
    int minAge = 18;
    Engine::Ref<Engine::SceneObject> _leanShake;  // what a wrong answer shakes
    int _shakePower = 20;
    Engine::Tween _shaking;
    int _index = 0;
    bool _isOver = false;
};
