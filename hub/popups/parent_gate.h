#pragma once
#include <string>
#include <vector>

#include "engine/draw/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

// Shows a number in words, which a grown-up types in digits.
class ParentGate : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;  // draws a new number

    void Show() { Object().SetActive(true); }
    void Hide(bool autoDestroy);
    void OnClickNumber(int num);
    void OnClickTextBox(int box);
    void OnCloseClick();
    void ResetBoxColor() { Paint(colorNormal); }

    Engine::SceneObject* ModalBlock() const { return modalBlock.Get(); }

    Engine::Event<bool> Event_Success;  // after it has been right for a moment; the caller closes the gate
    Engine::Event<> Event_Close;

private:
    void GenerateCode();
    void ResetInput();
    void CheckCode();
    void Pass() { Event_Success.Raise(true); }
    void Paint(Engine::Color color);

    Engine::Ref<Engine::Text> textCodeDisplay;
    int codeLen = 4;
    float correctDuration = 2;
    float wrongDuration = 1;
    std::vector<std::string> codes{"zero", "one", "two",   "three", "four",
                                   "five", "six", "seven", "eight", "nine"};  // the word of each digit
    std::vector<Engine::Ref<Engine::Text>> textBoxes;
    std::vector<Engine::Ref<Engine::Image>> boxImages;
    Engine::Color colorNormal, colorCorrect, colorWrong;
    Engine::Ref<Engine::Button> btnClose;
    Engine::Ref<Engine::SceneObject> modalBlock;

    std::vector<int> codeValues;
    std::vector<int> userCode;  // -1 where nothing has been typed
    int index = 0;
    bool isTestingCode = false;
};
