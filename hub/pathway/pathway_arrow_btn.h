/*
 * Declares a signpost that holds its own sound but no target, which is left to Event_Click's
 * listeners.
 */
#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"

// The signpost to another level.
class PathwayArrowBtn : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void UE_OnClick();
    Engine::Event<> Event_Click;

private:
    Engine::AssetReference _sfx;
};
