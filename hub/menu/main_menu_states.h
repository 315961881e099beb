#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/particles.h"
#include "engine/scene/state_machine.h"
#include "engine/ui/button.h"

// The two states of the main menu, and what joins them later.

// The buttons arrive one after another; then the menu is active.
class MainMenuShow : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    Engine::Task<> ShowButtons();

    std::vector<Engine::Ref<Engine::Button>> _buttons;
    Engine::Ref<Engine::Button> _btnParents;
    float _initialDelay = 0;
    float _buttonInterval = 0.2f;
    Engine::AssetReference _sfxButtonShow;
};

// The play button asks to be pressed.
class MainMenuActive : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    Engine::Task<> Pulse();

    Engine::Ref<Engine::SceneObject> _playBtn;
    Engine::Ref<Engine::Particles> _playBtnParticles;
    float _pulseInterval = 3;
};

// A button for a season slides in after a while.
class MainMenuSeasonalBtn : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    Engine::Task<> SlideIn();

    Engine::Ref<Engine::Rect> m_btnRectTransform;
    float m_showDelay = 0;
    Engine::Vec3 m_screenPos;
};
