#pragma once
#include "engine/data/loading.h"
#include "hub/pathway/activity_button.h"

namespace Hub {

// A place where a letter character waits to be met. Until the child gets there, only its shadow shows.
class ActivityButtonLw : public ActivityButton {
public:
    void Describe(Engine::Fields& field) override;

    void Init(int index, ActivityConfig& activity, Engine::Color levelColor) override;
    void ShowSelected() override;
    void ShowDisabled() override;
    void ShowCompleted() override;

private:
    Engine::Task<> LoadPicture(Engine::Ref<Engine::Sprite> icon, std::string letter);
    void ShowCharacter(bool isShown) const;

    Engine::Ref<Engine::Sprite> _iconBoarder, _iconDisabled, _iconOutline, _iconColour;
    std::vector<Engine::LoadHandle> _addressablesToUnload;  // each ends with the button that asked for it
};

}  // namespace Hub
