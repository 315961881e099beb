/*
 * Gives the things that lie on the picture their looks and their answer to touches. Initalise
 * calls Begin, which shrinks the item to nothing and takes over the present mode, then Grow; the
 * collider is fitted once the picture is there. StateChange decides whether an item takes touches,
 * and a held item follows its finger through _grip. OnPointerUp counts on the grip still being
 * held, so it has to come before OnEndDrag.
 */
#include "games/painting/painting_item.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/input/pointer_event.h"
#include "games/painting/painting_activity.h"
#include "hub/characters/favourite_thing_asset.h"

namespace Painting {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<PaintingLetterling, PaintingSticker> registered;

static constexpr std::array letterlingSizes{0.6f, 0.8f, 0.4f}, stickerSizes{0.5f, 0.6f, 0.4f};
static constexpr float FrameMargin = 0.25f;  // on each side, in units

// An item

void PaintingItem::Describe(Fields& field) {
    FIELDS(field, m_selectionSprite, m_defaultColor, m_activeColor, m_highlightColor, m_sfxMouseDown, m_sfxMouseUp);
}

void PaintingItem::OnCreated() {
    m_boxCollider = Get<BoxCollider>();
    m_boxCollider->SetEnabled(false);
    m_selectionSprite->color.a = 0;
}

void PaintingItem::OnEnabled() { Listen(PaintingEvents::StateChange, &PaintingItem::HandleActivityStateChange); }

void PaintingItem::Begin(Rect& dragZone) {
    Object().SetLocalScale(0);
    m_dragZone = dragZone;
    HandleActivityStateChange(PaintingActivity::inst->state());  // somebody may paint by now
}

void PaintingItem::Grow() { _growth = Tween::Scale(&Object(), m_sizes[std::size_t(m_size)], 0.5f).Ease(Ease::OutBack); }

void PaintingItem::UpdateBoxCollider(const Picture& picture) {
    const Box drawn = picture.BoundsAt(1 / PixelsPerUnit);
    m_boxCollider->offset = drawn.Center();
    m_boxCollider->size = drawn.Size();
    // A drawing of 2 by 3 units gets a frame of 2.5 by 3.5, while the collider keeps the drawing's
    // own size.
    m_selectionSprite->size = drawn.Size() + Vec2::One * (2 * FrameMargin);
    m_selectionSprite->Object().SetLocalPosition(drawn.Center());
    m_selectionSprite->Object().SetActive(true);
}

void PaintingItem::HandleActivityStateChange(PaintingActivityStates state) {
    m_enabled = state == _mode;
    m_boxCollider->SetEnabled(m_enabled);
    TintAtRest(0.25f);
}

void PaintingItem::TintAtRest(float seconds) { Tint(m_enabled ? m_activeColor : m_defaultColor, seconds); }

void PaintingItem::Tint(Color color, float seconds) {
    Tween::StopAll(m_selectionSprite.Get());
    // The alpha depends on the mode and not on the colour given, so out of its mode an item loses
    // its frame whatever the tint.
    Tween::Color(m_selectionSprite.Get(), color.WithAlpha(m_enabled ? 1 : 0), seconds).Ease(Ease::InOutSine);
}

void PaintingItem::Resize() {
    // With three sizes the index goes 0, 1, 2, 0, so a letter character goes 0.6, 0.8, 0.4 and
    // back to 0.6.
    m_size = (m_size + 1) % int(m_sizes.size());
    SetSize();
}

void PaintingItem::SetSize() {
    // A tap may come while the item still grows; left running, the tween would overwrite the new
    // scale.
    _growth.Stop();
    Object().SetLocalScale(m_sizes[std::size_t(m_size)]);
}

void PaintingItem::Remove() { Destroy(&Object()); }

void PaintingItem::OnPointerDown(PointerEvent&) {
    if (!m_enabled) return;
    Tint(m_highlightColor, 0.15f);
    AudioManager::Sound(m_sfxMouseDown);
}

void PaintingItem::OnBeginDrag(PointerEvent& event) {
    if (m_enabled) _grip.Take(Object(), event);
}

void PaintingItem::OnDrag(PointerEvent& event) {
    // Asks for the finger only, not for m_enabled, so a drag goes on when the mode changes, and a
    // second finger can't pull the item away.
    if (_grip.Finger() == event.pointer) _grip.Follow(Object(), event.screen);
}

void PaintingItem::OnPointerUp(PointerEvent& event) {
    // It stays in the hand that has it, also while a friend paints.
    if (_grip.Finger() != event.pointer && !IsTap(event)) return;
    TintAtRest(0.15f);
    PaintingEvents::PictureChange.Raise();
    // The finger's point decides, not the item's middle. A cancelled touch removes nothing.
    if (!event.isCancelled && !m_dragZone->ContainsScreenPoint(event.screen)) Remove();
    AudioManager::Sound(m_sfxMouseUp);
}

// While one finger drags the item, a tap by another doesn't resize it.
bool PaintingItem::IsTap(const PointerEvent& event) const { return m_enabled && !_grip.Finger() && !event.isDragging; }

void PaintingItem::OnPointerClick(PointerEvent& event) {
    if (IsTap(event)) Resize();
}

void PaintingItem::OnEndDrag(PointerEvent& event) { _grip.LetGo(event.pointer); }

// A letter character

// For its first size on this screen. After a tap that makes it larger, what is missing comes by itself.
static Sharpness SharpnessOfLetters() {
    const Camera& camera = *Camera::Main();
    // A view 10 units high on 1080 pixels makes 108 pixels to a unit. At scale 0.6 and, say, 100
    // picture pixels to a unit, SharpnessAt gets 0.648.
    const float pixelsPerUnit = camera.PixelSize().y / camera.ViewSize().y;
    return SharpnessAt(letterlingSizes.front() * pixelsPerUnit / PixelsPerUnit);
}

PaintingLetterling::PaintingLetterling() : PaintingItem(PaintingActivityStates::Duruzivovaz, letterlingSizes) {}

void PaintingLetterling::Describe(Fields& field) {
    PaintingItem::Describe(field);
    FIELDS(field, m_mainSprite, m_maskSprite);
}

void PaintingLetterling::Initalise(const std::string& reference, Rect& dragZone) {
    // Set first, as LoadPicture builds both keys from it.
    m_reference = reference;
    Begin(dragZone);
    Start(LoadOutline());
    Start(LoadMask());
    Grow();
}

LoadHandle PaintingLetterling::LoadPicture(const char* kind) {
    const AssetReference key("Assets/_App/Games/PaintingActivity/Textures/Duruzivovaz/painting_letterling_" +
                             m_reference + kind);
    // A missing picture gives an empty handle, on which the task that asked ends; the other one
    // goes on.
    if (!Content::Find<Picture>(key.Key())) {
        Log::Error(this, "[PaintingMenuDraggableButton] Unable Load Key: {0}", key.Key());
        return {};
    }
    return Load<Picture>(this, key, SharpnessOfLetters());
}

Task<> PaintingLetterling::LoadOutline() {
    const LoadHandle load = LoadPicture("_outline");
    if (!load.IsValid()) co_return;
    co_await load.WhenDone();
    auto* picture = load.Get<Picture>();
    if (!picture) co_return;
    m_mainSprite->picture = picture;
    UpdateBoxCollider(*picture);
}

Task<> PaintingLetterling::LoadMask() {
    const LoadHandle load = LoadPicture("_mask");
    if (!load.IsValid()) co_return;
    co_await load.WhenDone();
    if (auto* picture = load.Get<Picture>()) m_maskSprite->picture = picture;
}

void PaintingLetterling::Tint(Color color, float seconds) {
    // The base fades only the frame. The outline takes the colour with its own alpha, so it can
    // stay visible out of its mode.
    PaintingItem::Tint(color, seconds);
    Tween::StopAll(m_mainSprite.Get());
    Tween::Color(m_mainSprite.Get(), color, seconds).Ease(Ease::InOutSine);
}

// A sticker

PaintingSticker::PaintingSticker() : PaintingItem(PaintingActivityStates::Stickers, stickerSizes) {}

void PaintingSticker::Describe(Fields& field) {
    PaintingItem::Describe(field);
    FIELDS(field, m_mainSprite);
}

void PaintingSticker::Initalise(FavouriteThingAsset& favouriteThingAsset, Rect& dragZone) {
    Initalise(*favouriteThingAsset.Item, dragZone);
}

void PaintingSticker::Initalise(Picture& sprite, Rect& dragZone) {
    m_mainSprite->SetSprite(&sprite);
    Begin(dragZone);
    Grow();
    // The picture is handed over directly, so the collider is fitted here and not after a load, as
    // for a letter character.
    UpdateBoxCollider(sprite);
}

}  // namespace Painting
