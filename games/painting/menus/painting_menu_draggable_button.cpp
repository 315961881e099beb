/*
 * Lets a picture be pulled out of a panel and dropped on the painting. A press moves the larger
 * icon to the dragging zone, the start of a drag gives it to one finger and hides the panel, and
 * the release puts the icon back under its button. The end of the drag then places the thing and
 * decides whether the panel returns. The two kinds of button differ in what they load, say and
 * place; both may still be waiting for their picture when they are first shown.
 */
#include "games/painting/menus/painting_menu_draggable_button.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/input/pointer_event.h"
#include "games/painting/menus/painting_sub_menu.h"
#include "games/painting/painting_activity.h"
#include "hub/characters/asset_manager.h"

namespace Painting {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<PaintingMenuDraggableLetterlingButton, PaintingMenuDraggableStickerButton> registered;

// A button

void PaintingMenuDraggableButton::Describe(Fields& field) {
    FIELDS(field, m_activeIcon, m_draggableIcon, m_sfxMouseDown, m_sfxMouseUp, m_sfxDrop);
}

void PaintingMenuDraggableButton::Begin(const Way& way, const std::string& reference) {
    _way = way;
    m_reference = reference;
    Object().Rename("DraggableButton - " + reference);
}

void PaintingMenuDraggableButton::OnFirstFrame() {
    // Shows what has arrived so far. With no picture yet the icon becomes transparent until a
    // later ShowPicture.
    ShowPicture(m_characerSprite.Get());
    m_draggableIcon->Object().SetActive(false);
}

void PaintingMenuDraggableButton::ShowPicture(Picture* picture) {
    m_characerSprite = picture;
    m_activeIcon->picture = picture;
    m_activeIcon->color.a = picture ? 1 : 0;
    m_draggableIcon->SetSprite(picture);
}

void PaintingMenuDraggableButton::OnPointerDown(PointerEvent&) {
    PullOut();
    AudioManager::Sound(m_sfxMouseDown);
    PlayVO();
}

void PaintingMenuDraggableButton::PullOut() {
    SceneObject& icon = m_draggableIcon->Object();
    // An active icon is one that is already out. Both a press and the start of a drag come here,
    // and the second call must not start the growth again.
    if (icon.IsActive()) return;
    icon.SetActive(true);
    // Takes the icon out of the panel, which is hidden as soon as the drag begins.
    icon.SetParent(*_way.draggingZone);
    _growth = Tween::Scale(&icon, 2, 0.5f).Ease(Ease::OutBack);
}

void PaintingMenuDraggableButton::OnBeginDrag(PointerEvent& event) {
    // When the grip refuses this finger, the icon and the panel stay as they are.
    if (!_grip.Take(m_draggableIcon->Object(), event)) return;
    PullOut();  // another finger's tap has put it back
    CloseMenu();
}

void PaintingMenuDraggableButton::OnDrag(PointerEvent& event) {
    if (_grip.Finger() == event.pointer) _grip.Follow(m_draggableIcon->Object(), event.screen);
}

void PaintingMenuDraggableButton::OnPointerUp(PointerEvent& event) {
    // While one finger holds the icon, lifting another does not put it back. With no holder, any
    // release does.
    if (_grip.Finger() && _grip.Finger() != event.pointer) return;
    SceneObject& icon = m_draggableIcon->Object();
    // Stopped first, or the growth would go on and overwrite the scale of 1 set below. Position
    // and scale are reset after the change of parent, because they are relative to it.
    _growth.Stop();
    icon.SetActive(false);
    icon.SetParent(Object());
    icon.SetLocalPosition({});
    icon.SetLocalScale(1);
    AudioManager::Sound(m_sfxMouseUp);
}

// Only tapped: it hops towards the sheet, where it wants to be pulled.
void PaintingMenuDraggableButton::OnPointerClick(PointerEvent&) {
    // The grip is held until OnEndDrag, so a click that arrives before then belongs to a drag and
    // makes no hop.
    if (_grip.Finger()) return;
    SceneObject& icon = m_activeIcon->Object();
    // The new hop is measured from where the icon is now. Ending the old one first keeps quick
    // taps from starting in mid-hop and carrying the icon away.
    _hop.Complete();
    _hop = Tween::LocalPosition(&icon, icon.LocalPosition() + Vec3(46, 18), 0.2f).Ease(Ease::OutSine).ThereAndBack(2);
}

// The panel comes back when nothing has come of the drag, and for the next sticker; but not to a child that has gone on
// to something else.
void PaintingMenuDraggableButton::OnEndDrag(PointerEvent& event) {
    if (!_grip.LetGo(event.pointer)) return;
    // OnDrop does the placing itself, so a cancelled drag must not reach it. A placed letter
    // leaves the panel closed; a placed sticker brings it back unless it would cover the spot. The
    // state is read after the drop, so a change made by placing counts.
    const bool isPlaced = !event.isCancelled && OnDrop(event.screen);
    const bool isOneOfMany = Kind() == PaintingActivityStates::Stickers && !_way.menu->HidesStickerAt(event.screen);
    if ((!isPlaced || isOneOfMany) && _way.activity->state() == Kind()) _way.menu->Show(false);
}

bool PaintingMenuDraggableButton::OnDrop(Vec2 screen) {
    const Rect* list = Object().Parent()->Parent()->Get<Rect>();
    // The list is tested before the drop zone: letting go over it counts as putting the thing
    // back, even where the two overlap. It is found two levels above the button, so the scene has
    // to keep that nesting.
    if (list && list->ContainsScreenPoint(screen)) return false;
    if (!_way.draggingDropZone->ContainsScreenPoint(screen)) return false;
    AudioManager::Sound(m_sfxDrop);
    Place(screen);
    PlayVO();
    return true;
}

void PaintingMenuDraggableButton::CloseMenu() { _way.menu->Hide(); }

// A letter character

void PaintingMenuDraggableLetterlingButton::Initalise(const Way& way, const std::string& letter) {
    Begin(way, letter);
    LoadCharacter();
}

void PaintingMenuDraggableLetterlingButton::LoadCharacter() {
    const AssetReference character = AssetManager::Instance()->GetCharacterAssetReference(m_reference);
    if (!character.IsValid()) {
        return Log::Error(this, "[PaintingMenuDraggableButton] Character Load Handle is not valid: {0}", m_reference);
    }
    Load<CharacterGameAsset>(this, character, Sharpness::Half)
        .Then(this, &PaintingMenuDraggableLetterlingButton::HandleCharacter);
}

void PaintingMenuDraggableLetterlingButton::HandleCharacter(LoadHandle load) {
    m_characterAsset = load.Get<CharacterGameAsset>();
    if (!m_characterAsset) {
        return Log::Error(this, "[PaintingMenuDraggableButton] Unable Load Key: {0}", load.Problem());
    }
    ShowPicture(m_characterAsset->Portrait());
}

void PaintingMenuDraggableLetterlingButton::PlayVO() {
    if (m_characterAsset) AudioManager::Answer(m_characterAsset->Sound);
}

void PaintingMenuDraggableLetterlingButton::Place(Vec2 position) {
    // Passes on the key, not the loaded asset, so this does not depend on the load having ended.
    _way.activity->CreateLetterling(m_reference, position);
}

// A sticker

void PaintingMenuDraggableStickerButton::Initalise(const Way& way, const std::string& favouriteThing) {
    Begin(way, favouriteThing);
    LoadFavouriteThing();
}

void PaintingMenuDraggableStickerButton::Initalise(const Way& way, Picture& sprite) {
    // No asset is loaded for a plain picture. m_favouriteThingAsset stays null, which keeps PlayVO
    // silent and makes Place use the picture.
    Begin(way, "");
    ShowPicture(&sprite);
}

void PaintingMenuDraggableStickerButton::OnFirstFrame() {
    PaintingMenuDraggableButton::OnFirstFrame();
    // A sticker without a picture is switched off, not just transparent. HandleFavouriteThing
    // makes the same test, so the load may end before or after the first frame.
    Object().SetActive(bool(m_characerSprite));
}

void PaintingMenuDraggableStickerButton::LoadFavouriteThing() {
    const AssetReference thing = AssetManager::Instance()->GetFavouriteThingAssetReference(m_reference);
    if (!thing.IsValid()) {
        Log::Error(this, "[PaintingMenuDraggableStickerButton] Unable to find Favourite Thing: {0}", m_reference);
        return Object().SetActive(false);
    }
    Load<FavouriteThingAsset>(this, thing).Then(this, &PaintingMenuDraggableStickerButton::HandleFavouriteThing);
}

void PaintingMenuDraggableStickerButton::HandleFavouriteThing(LoadHandle load) {
    m_favouriteThingAsset = load.Get<FavouriteThingAsset>();
    if (!m_favouriteThingAsset) {
        return Log::Error(this, "[PaintingMenuDraggableStickerButton] Loaded Favourite Thing is not valid: {0}",
                          m_reference);
    }
    ShowPicture(m_favouriteThingAsset->Item.Get());
    m_draggableIcon->SetOutline(true);
    Object().SetActive(bool(m_characerSprite));
}

void PaintingMenuDraggableStickerButton::PlayVO() {
    if (m_favouriteThingAsset) AudioManager::Answer(m_favouriteThingAsset->Sound);
}

void PaintingMenuDraggableStickerButton::Place(Vec2 position) {
    if (m_favouriteThingAsset) _way.activity->CreateSticker(*m_favouriteThingAsset, position);
    else _way.activity->CreateSticker(*m_characerSprite, position);
}

}  // namespace Painting
