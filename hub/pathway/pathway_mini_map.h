#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace Hub {

// The map in the corner. Tapped, it opens into a large one over a darkened screen; a tap on another level says its name
// and takes the child there.
class PathwayMiniMap : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

    void Init();  // shows where the child is
    Engine::Event<int> Event_ChangeLevel;

    void UE_OnMapClick();
    void UE_OnIndicatorClick(int level);
    void UE_OnModalClick();

private:
    void Open();
    void Close();
    Engine::Task<> Travel(int level);
    void ShowIndicator(int level) const;
    void PlayTap() const;

    Engine::Ref<Engine::Image> _modal;  // darkens the screen
    float _modalAlpha = 0.6f;
    Engine::Ref<Engine::CanvasGroup> _mapSmall, _mapBig;
    std::vector<Engine::Ref<Engine::SceneObject>> _indicatorsSmall, _indicatorsBig;  // a marker for each level
    std::vector<Engine::AssetReference> _vo;                                         // the names of the levels
    Engine::AssetReference _btnTap;
    float bigMapStartingScale = 0.3f, bigMapFinalScale = 1;
    bool _isOpen = false;
    int _level = 0;
    bool _clicked = false;  // the child is on its way
    Engine::Ref<Engine::Button> _button;
};

}  // namespace Hub
