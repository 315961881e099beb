#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

// Makes what a template holds when its object is first shown. Until then nothing of it takes memory:
//     "Halloween": { "active": false, "MadeWhenShown": "halloween/menu" }
class MadeWhenShown : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { field("template", _template); }
    void OnFirstFrame() override;

private:
    void Make(Engine::LoadHandle load);

    Engine::ReferenceTo<Engine::Template> _template;
};
