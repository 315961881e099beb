#pragma once
#include "advent/season/unlock/unlock_service.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

// A small round button over the calendar for developers, as large as a finger on every screen. Where they have no
// business it removes itself.
class AdventDebugButton : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnLateUpdate() override;
    void OnDestroyed() override { _punch.Stop(); }

protected:
    virtual void Press() = 0;
    virtual void RefreshLook() = 0;
    void Show(Engine::Color disc, Engine::Color icon);
    void Punch();

    Engine::Ref<AdventUnlockService> _unlockService;
    Engine::Ref<Engine::Image> _disc, _icon;

private:
    void FitFinger();

    Engine::Ref<Engine::Button> _button;
    Engine::Ref<Engine::Rect> _hitArea;
    Engine::Ref<Engine::SceneObject> _visual;
    float _minTapCm = 1.5f;
    float _minUnits = 130, _maxUnits = 260;
    float _punchScale = 0.2f, _punchSeconds = 0.25f;
    Engine::Tween _punch;
    Engine::Vec2 _sizedFor;
    float _sizedDpi = -1;
    Engine::Ref<Engine::Canvas> _rootCanvas;
};

// Begins the season anew.
class AdventDebugResetButton : public AdventDebugButton {
public:
    void Describe(Engine::Fields& field) override;

private:
    void Press() override;
    void RefreshLook() override { Show(_discColour, _iconColour); }

    Engine::Color _discColour{0.95f, 0.45f, 0.1f, 0.55f}, _iconColour{1, 1, 1, 0.9f};
};

// The padlock: opens all windows, and closes them again.
class AdventDebugUnlockAllButton : public AdventDebugButton {
public:
    void Describe(Engine::Fields& field) override;
    void OnLateUpdate() override;

private:
    void Press() override;
    void RefreshLook() override;

    Engine::Ref<Engine::Picture> _offSprite, _onSprite;
    Engine::Color _offDiscColour{0.85f, 0.1f, 0.75f, 0.45f}, _onDiscColour{0.1f, 0.75f, 0.25f, 0.9f};
    Engine::Color _offIconColour{1, 1, 1, 0.7f}, _onIconColour{1, 1, 1, 1};
    bool _shownOn = false;
};

}  // namespace TC::World::Game::AdventCalendar
