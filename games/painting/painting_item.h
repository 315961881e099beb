#pragma once
#include <array>
#include <string>

#include "engine/data/loading.h"
#include "engine/draw/mask.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"
#include "engine/tween/tween.h"
#include "engine/ui/rect.h"
#include "games/common/grip.h"
#include "games/painting/painting_events.h"
#include "hub/outline_image.h"

class FavouriteThingAsset;

namespace Painting {

// Something that the child has put onto the picture. While the screen is in its mode it wears a frame, can be moved,
// and has another size after each tap; let go beside the picture it is gone.
class PaintingItem : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerClick(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;

    void HandleActivityStateChange(PaintingActivityStates state);
    void Resize();
    void Remove();

protected:
    PaintingItem(PaintingActivityStates mode, const std::array<float, 3>& sizes) : _mode(mode), m_sizes(sizes) {}

    void Begin(Engine::Rect& dragZone);
    void Grow();
    void UpdateBoxCollider(const Engine::Picture& picture);
    virtual void Tint(Engine::Color color, float seconds);

    Engine::Ref<Engine::Sprite> m_selectionSprite;                  // the frame
    Engine::Color m_defaultColor, m_activeColor, m_highlightColor;  // at rest, in its mode, under a finger
    bool m_enabled = false;

private:
    bool IsTap(const Engine::PointerEvent& event) const;
    void SetSize();
    void TintAtRest(float seconds);

    PaintingActivityStates _mode;
    const std::array<float, 3>& m_sizes;  // in the order in which taps lead through them
    int m_size = 0;
    Games::Grip _grip;
    Engine::Tween _growth;
    Engine::Ref<Engine::BoxCollider> m_boxCollider;
    Engine::Ref<Engine::Rect> m_dragZone;
    Engine::AssetReference m_sfxMouseDown, m_sfxMouseUp;
};

// A letter character in lines, to be coloured in. The lines of the picture behind it end at its shape.
class PaintingLetterling final : public PaintingItem {
public:
    PaintingLetterling();
    void Describe(Engine::Fields& field) override;
    void Initalise(const std::string& reference, Engine::Rect& dragZone);

private:
    Engine::Task<> LoadOutline();
    Engine::Task<> LoadMask();
    Engine::LoadHandle LoadPicture(const char* kind);
    void Tint(Engine::Color color, float seconds) override;

    Engine::Ref<Engine::Sprite> m_mainSprite;
    Engine::Ref<Engine::SpriteMask> m_maskSprite;
    std::string m_reference;
};

// A favourite thing or another picture.
class PaintingSticker final : public PaintingItem {
public:
    PaintingSticker();
    void Describe(Engine::Fields& field) override;
    void Initalise(FavouriteThingAsset& favouriteThingAsset, Engine::Rect& dragZone);
    void Initalise(Engine::Picture& sprite, Engine::Rect& dragZone);

private:
    Engine::Ref<OutlineSprite> m_mainSprite;
};

}  // namespace Painting
