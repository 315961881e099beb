#pragma once
#include <string>
#include <vector>

#include "engine/draw/particles.h"
#include "engine/ui/image.h"

namespace HalloweenLW {

// A place on the panel: the shadow of a letter character, until its letter is found.
class UIPanelLetterlingItem : public Engine::Component {
public:
    void Show(float delay);
    void ShowSelected();
    bool IsSelected() const { return _isSelected; }
    std::string Letter;

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    Engine::Ref<Engine::Image> _imageSilhouette, _imageColour;
    Engine::Ref<Engine::Particles> _particleSystem;
    bool _isSelected = false;
};

// Shows which letters the child is hunting for, and which of them it has.
class HalloweenUIPanelDuruzivovaz : public Engine::Component {
public:
    void ShowPanel();
    void ShowSelected(const std::string& letter);  // a letter that occurs twice has two places

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { _panel->Object().SetLocalScale(0); }

private:
    Engine::Ref<Engine::Rect> _panel;
    std::vector<Engine::Ref<UIPanelLetterlingItem>> _panelItems;
    float _showDelay = 0;
};

}  // namespace HalloweenLW
