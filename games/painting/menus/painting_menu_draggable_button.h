#pragma once
#include <string>

#include "engine/data/loading.h"
#include "engine/tween/tween.h"
#include "engine/ui/rect.h"
#include "games/common/grip.h"
#include "games/painting/painting_events.h"
#include "hub/outline_image.h"

class CharacterGameAsset;
class FavouriteThingAsset;

namespace Painting {

class PaintingActivity;
class PaintingSubMenu;

// Something in a panel that the child pulls onto the picture. What follows the finger is an icon, twice as large; each
// drag ends in one drop, wherever that is.
class PaintingMenuDraggableButton : public Engine::Component {
public:
    // Where a panel's buttons may go, and who takes them there.
    struct Way {
        Engine::Ref<PaintingActivity> activity;
        Engine::Ref<PaintingSubMenu> menu;
        Engine::Ref<Engine::SceneObject> draggingZone;  // what the icon lies on while it is dragged
        Engine::Ref<Engine::Rect> draggingDropZone;
    };

    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerClick(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;

    void CloseMenu();

protected:
    void Begin(const Way& way, const std::string& reference);
    void ShowPicture(Engine::Picture* picture);
    virtual void PlayVO() = 0;
    virtual void Place(Engine::Vec2 position) = 0;
    virtual PaintingActivityStates Kind() const = 0;

    Way _way;
    std::string m_reference;  // a letter key or the name of a thing
    Engine::Ref<OutlineImage> m_draggableIcon;
    Engine::Ref<Engine::Picture> m_characerSprite;

private:
    void PullOut();
    bool OnDrop(Engine::Vec2 screen);  // whether it now lies on the picture

    Engine::Ref<Engine::Image> m_activeIcon;
    Engine::AssetReference m_sfxMouseDown, m_sfxMouseUp, m_sfxDrop;
    Engine::Tween _growth, _hop;
    Games::Grip _grip;
};

class PaintingMenuDraggableLetterlingButton final : public PaintingMenuDraggableButton {
public:
    void Initalise(const Way& way, const std::string& letter);

private:
    void LoadCharacter();
    void HandleCharacter(Engine::LoadHandle load);
    void PlayVO() override;
    void Place(Engine::Vec2 position) override;
    PaintingActivityStates Kind() const override { return PaintingActivityStates::Duruzivovaz; }

    Engine::Ref<CharacterGameAsset> m_characterAsset;
};

class PaintingMenuDraggableStickerButton final : public PaintingMenuDraggableButton {
public:
    void OnFirstFrame() override;
    void Initalise(const Way& way, const std::string& favouriteThing);
    void Initalise(const Way& way, Engine::Picture& sprite);

private:
    void LoadFavouriteThing();
    void HandleFavouriteThing(Engine::LoadHandle load);
    void PlayVO() override;
    void Place(Engine::Vec2 position) override;
    PaintingActivityStates Kind() const override { return PaintingActivityStates::Stickers; }

    Engine::Ref<FavouriteThingAsset> m_favouriteThingAsset;
};

}  // namespace Painting
