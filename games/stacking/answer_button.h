#pragma once
#include "engine/data/loading.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "hub/characters/favourite_thing_asset.h"

namespace Stacking {

// A toy block with a picture, one of the answers. It can be chosen once, while it is shown.
class StackingUIAnswerButton final : public Engine::Component {
public:
    void Setup(FavouriteThingAsset& favouriteThing, bool isCorrect);  // unseen as yet
    void Show(float delay);
    void Hide();  // the right one stays a little longer
    void Disable() { m_enabled = false; }
    void Reset();

    FavouriteThingAsset* favourite() const { return m_favouriteThingAsset.Get(); }
    bool isCorrect() const { return m_isCorrect; }
    bool IsOffered() const { return m_enabled && !m_selected; }

    Engine::Event<StackingUIAnswerButton*> Event_Click;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { Reset(); }
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    static constexpr float s_mouseDownScale = 0.9f, s_selectedScale = 1.1f;

    Engine::Tween ScaleTo(float scale, float seconds, Engine::Ease ease);  // instead of what it is doing
    void Select();
    void PlaySFXReveal(float delay);

    Engine::Ref<Engine::Image> m_icon, m_background;
    Engine::Color m_defaultColor, m_correctColor, m_incorrectColor;
    Engine::AssetReference m_sfxReveal;
    Engine::Ref<FavouriteThingAsset> m_favouriteThingAsset;
    bool m_isCorrect = false, m_enabled = false, m_selected = false;
};

}  // namespace Stacking
