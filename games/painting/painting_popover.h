/*
 * Splits windows and buttons into shared bases and small final classes. PaintingPopover switches
 * the Popup beside it on and off, while PaintingPressedButton handles the finger and leaves the
 * meaning of a click to Clicked(). The final buttons turn that click into events, and the choice
 * window waits for those of its picture buttons.
 */
#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/tween/tween.h"
#include "engine/ui/popup.h"

namespace Painting {

// Declared by name only, because this header just keeps a Ref to it; the code that calls it
// includes the full header.
class PaintingActivity;

// A window over the painting screen.
class PaintingPopover : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void Show() { Get<Engine::Popup>()->TurnOn(); }
    virtual void Hide() { Get<Engine::Popup>()->TurnOff(); }

private:
    Engine::AssetReference _sound;  // heard when it opens
};

// Something to tap that gives way under the finger.
class PaintingPressedButton : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_sfxClick); }
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

protected:
    // The size at rest is 1. The overshoot counts for the release only, where the OutBack ease
    // carries the button past 1 and back.
    struct Feel {
        float pressedScale, downSeconds, upSeconds, overshoot;
    };
    explicit PaintingPressedButton(Feel feel) : _feel(feel) {}
    // Runs on a click, before the click sound is started.
    virtual void Clicked() = 0;

private:
    Feel _feel;
    Engine::AssetReference m_sfxClick;
    Engine::Tween _motion;
};

class PaintingMainButton final : public PaintingPressedButton {
public:
    // Shrinks to 0.8 in 0.1 seconds and takes 0.2 to spring back, with a far stronger overshoot
    // than the picture buttons have.
    PaintingMainButton() : PaintingPressedButton({0.8f, 0.1f, 0.2f, 10}) {}
    void Describe(Engine::Fields& field) override;

    Engine::Event<> EventClick;

private:
    void Clicked() override { EventClick.Raise(); }
};

// A picture to colour in, or a blank sheet where it names none.
class PaintingBackgroundButton final : public PaintingPressedButton {
public:
    PaintingBackgroundButton() : PaintingPressedButton({0.95f, 0.25f, 0.25f, 1.70158f}) {}
    void Describe(Engine::Fields& field) override;

    Engine::Event<const Engine::AssetReference&> EventClickHandler;

private:
    void Clicked() override { EventClickHandler.Raise(m_spriteReference); }

    Engine::AssetReference m_spriteReference;
};

// Offers the pictures to colour in, and takes one choice.
class PaintingBackgroundSelectPopover final : public PaintingPopover {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;

    void HandleBackgroundSelected(const Engine::AssetReference& spriteReference);
    void HandleClose();

private:
    Engine::Ref<PaintingActivity> m_paintingActivity;
    Engine::Ref<Engine::SceneObject> m_container;
    // Filled once in OnCreated, so a button put into the container later is not listened to.
    std::vector<Engine::Ref<PaintingBackgroundButton>> m_buttons;
    // Set by the first choice and not cleared again by this class.
    bool m_backgroundSet = false;
};

}  // namespace Painting
