#pragma once
#include "engine/data/loading.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "games/ebooks/time_code_trigger.h"

namespace EBooks {

// A letter character on a page. It glows and wiggles when its word is read, and says its letter when it is pressed.
class Letterling : public TimeCodeTrigger {
public:
    static constexpr float HIGHLIGHT_MAX_ALPHA = 0.35f;

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override { m_isPlayingVO = false; }
    void OnPointerDown(Engine::PointerEvent&) override { Select(true); }
    void OnPointerUp(Engine::PointerEvent&) override;

    void Select(bool playVO) override;
    void Deselect() override;
    void HandleVOComplete();

private:
    Engine::Task<> Speak();
    void Wiggle();
    void FadeHighlight();
    void HandleHighlightFadeComplete() { m_highlight->Object().SetActive(false); }

    Engine::Ref<Letterling> m_linkedLetterling;  // lights up along with it
    Engine::AssetReference m_voReference;
    Engine::AssetReference m_sfxReference;
    Engine::Ref<Engine::Sprite> m_default;
    Engine::Ref<Engine::Sprite> m_highlight;
    Engine::Ref<Engine::Sprite> m_magic;
    bool m_isPlayingVO = false;
};

}  // namespace EBooks
