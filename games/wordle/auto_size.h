#pragma once
#include "engine/ui/layout_group.h"

// The bakery on screens of any shape: above 3 to 2 there is room for wide things, else for high ones.
class WordleAutoSize : public Engine::Component {
public:
    void OnCreated() override;
    void OnEnabled() override { Calculate(); }
    void OnFirstFrame() override { Calculate(); }
    virtual void Calculate() = 0;  // also when the screen has changed
};

// Gives the keyboard its width, and its biscuits their size.
class WordleButtonAutoSize final : public WordleAutoSize {
public:
    void Describe(Engine::Fields& field) override;
    void Calculate() override;

private:
    float _minWidth = 400, _maxWidth = 800;
    float _gridMinSize = 130, _gridMaxSize = 130;
    Engine::Ref<Engine::Grid> _grid;
};

// Keeps the rows of the tray off the upper and lower edge.
class WordleTargetAutoSize final : public WordleAutoSize {
public:
    void Describe(Engine::Fields& field) override;
    void Calculate() override;

private:
    float _minPadding = 50, _maxPadding = 0;
};
