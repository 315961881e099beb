#pragma once
#include <string>

#include "engine/scene/component.h"

// Puts another text in the place of what a shared template says.
class TextSwap : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, _copyDuruzivovaz); }
    void OnCreated() override;

private:
    std::string _copyDuruzivovaz;
};
