#pragma once
#include <vector>

#include "advent/season/audio.h"
#include "engine/math/color.h"
#include "engine/math/ease.h"
#include "engine/scene/component.h"

namespace Engine {
class Drawable;
class Rect;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

// A button of the advent. It grows out of nothing when it is shown, sinks under the finger and springs back. The image
// on its own object is what takes the touches.
class AdventUIButton : public Engine::Component {
public:
    void Show();
    void Show(float delay);
    void Hide();
    void Enable();
    void Disable();  // stays where it is, but answers no more

    void SetColor(Engine::Color colour);
    void UpdateColours(bool transition);
    void ForceSelect() { _eventPressed.Raise(); }
    void CancelPressTweens();
    void CancelRevealTween();
    void PlaySFXShow() const { Play(_sfxShow); }
    void PlaySFXPress() const { Play(_sfxPress); }
    void PlayVOClick() const { Play(_voClick); }

    Engine::Event<> Event_Click;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void OnPointerDown(Engine::PointerEvent&) override;
    void OnPointerUp(Engine::PointerEvent&) override;
    void OnPointerClick(Engine::PointerEvent&) override;

private:
    void ShowNow() { Show(); }
    void CancelShadingTweens();
    void ShowPress(bool isDown, float seconds, Engine::Ease ease);
    void Play(const AdventAudioReference& sound) const;

    bool _isEnabled = true;
    bool _hideOnAwake = true, _showOnStart = true;
    float _showStartDelay = 0;
    bool _canUpdateColor = true;
    Engine::Color _colour;
    Engine::Ref<Engine::Rect> _innerTransform;  // grows, shrinks and sinks
    Engine::Ref<Engine::Rect> _shadowTransform;
    Engine::Ref<Engine::Drawable> _shadingUpTransform, _shadingDownTransform;
    std::vector<Engine::Ref<Engine::Drawable>> _colorTransforms;
    AdventAudioReference _voClick, _sfxShow, _sfxPress;
    Engine::Event<> _eventPressed;

    bool _isShowing = false;
    bool _pointerIsDown = false;
    Engine::Vec3 _startingScale;
};

}  // namespace TC::World::Game::AdventCalendar
