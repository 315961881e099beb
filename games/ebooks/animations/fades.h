#pragma once
#include <vector>

#include "engine/draw/drawable.h"
#include "games/ebooks/time_code_trigger.h"

namespace EBooks {

// Lets the pictures on its object and below appear, after a while or when their word is read: once, or coming and going
// without end.
class EBookFadeAnimation : public TimeCodeTrigger {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void Select(bool /*playVO*/) override { Animate(); }
    void Deselect() override {}

protected:
    virtual std::vector<Engine::Drawable*> Faded() const;

    float m_defaultAlpha = 1;

private:
    void Animate();

    float m_fromAlpha = 0;
    float m_delay = 0;
    float m_duration = 1;
    bool m_trigger = false;  // waits for its word
    bool m_repeat = true;
    std::vector<Engine::Ref<Engine::Drawable>> m_children;
};

// The same for a text.
class EBookTMPFadeAnimation final : public EBookFadeAnimation {
public:
    EBookTMPFadeAnimation() { m_defaultAlpha = 0.7f; }

private:
    std::vector<Engine::Drawable*> Faded() const override;
};

}  // namespace EBooks
