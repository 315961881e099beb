#pragma once
#include "engine/data/loading.h"
#include "engine/tween/tween.h"
#include "hub/outline_image.h"

namespace Stickerbook {

// A picture stuck into the book: grey until it is won, with a star while it is new. It gives way under a finger.
class StickerbookButton : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;

    void Show(float delay);
    void Hide();
    bool IsNew() const { return m_isNew; }

protected:
    virtual bool AnswersTouch() const = 0;
    void Prepare(Engine::Picture* picture, const Engine::AssetReference& clickSfx,
                 const Engine::AssetReference& newSfx);
    void SetState(bool isUnlocked, bool isNew);
    void PlayNewSFX();
    void HideStar();

    Engine::Ref<OutlineImage> m_outlineImage;
    Engine::Ref<Engine::SceneObject> m_newStar;  // may be missing
    Engine::AssetReference m_clickSfxAssetReference, m_newSfxAssetReference;
    bool m_isUnlocked = false;
    bool m_isNew = false;

private:
    static constexpr float m_defaultScale = 1, m_selectedScale = 0.9f;
    void ScaleTo(float scale, float seconds, Engine::Ease ease);

    Engine::Tween _press;
};

}  // namespace Stickerbook
