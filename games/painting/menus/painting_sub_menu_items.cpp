/*
 * Fills two side panels with buttons that can be dragged onto the picture, one for letter
 * characters and one for stickers. Both read the player's unlocked letters on the first frame,
 * make a button from the prefab for each thing and hand it a Way, which holds the activity, the
 * panel and the dragging zones. The sticker panel empties its container beforehand, when it is
 * created.
 */
#include "games/painting/menus/painting_sub_menu_items.h"

#include "core/player/player_manager.h"
#include "engine/base/log.h"
#include "games/painting/painting_activity.h"

namespace Painting {

using namespace Engine;
using Player::PlayerManager;

static const Registered<PaintingSubMenuDuruzivovaz, PaintingSubMenuStickers> registered;

// Without a player manager the list is empty, so callers act as if nothing were unlocked.
static std::vector<Player::PlayerLetterData*> LettersUnlocked() {
    const auto player = PlayerManager::Instance();
    return player ? player->LettersUnlockedOnly() : std::vector<Player::PlayerLetterData*>();
}

void PaintingSubMenuItems::Describe(Fields& field) {
    PaintingSubMenu::Describe(field);
    FIELDS(field, m_paintingActivity, m_draggingZone, m_draggingDropZone, m_buttonPrefab);
}

PaintingMenuDraggableButton::Way PaintingSubMenuItems::Way() {
    return {m_paintingActivity, this, m_draggingZone, m_draggingDropZone};
}

// Letter characters

void PaintingSubMenuDuruzivovaz::Describe(Fields& field) {
    PaintingSubMenuItems::Describe(field);
    FIELDS(field, _nobody);
}

// Adds to what is there and clears nothing, so a second call would show each letter twice. With no
// letters, _nobody is all there is to see.
void PaintingSubMenuDuruzivovaz::CreateDuruzivovaz() {
    const auto letters = LettersUnlocked();
    for (const auto* letter : letters) CreateLetterling(letter->LetterKey);
    if (_nobody) _nobody->SetActive(letters.empty());
}

void PaintingSubMenuDuruzivovaz::CreateLetterling(const std::string& letter) {
    Create<PaintingMenuDraggableLetterlingButton>()->Initalise(Way(), letter);
}

// Stickers

void PaintingSubMenuStickers::Describe(Fields& field) {
    PaintingSubMenuItems::Describe(field);
    FIELDS(field, m_defaultStickers);
}

void PaintingSubMenuStickers::ClearChildren() {
    if (!m_contentContainer) return Log::Error("[PaintingSubMenuStickers] No Container Set in inspector");
    const auto children = m_contentContainer->Children();
    // Goes through a copy, since destroying a child at once may alter the list that the loop would
    // be walking.
    for (SceneObject* child : std::vector(children.begin(), children.end())) DestroyNow(child);
}

// Won stickers are put into the container first, then those for everybody.
void PaintingSubMenuStickers::OnFirstFrame() {
    CreateStickers();
    CreateDefaultStickers();
}

void PaintingSubMenuStickers::CreateStickers() {
    if (!m_buttonPrefab) return Log::Error("[PaintingSubMenuStickers] No Prefab Set in inspector");
    if (!m_contentContainer) return Log::Error("[PaintingSubMenuStickers] No Container Set in inspector");
    for (auto* letter : LettersUnlocked()) {
        for (const auto* sticker : letter->Stickers()) CreateSticker(sticker->StickerKey);
    }
}

void PaintingSubMenuStickers::CreateDefaultStickers() {
    for (const auto& picture : m_defaultStickers) CreateSticker(*picture);
}

void PaintingSubMenuStickers::CreateSticker(const std::string& reference) {
    Create<PaintingMenuDraggableStickerButton>()->Initalise(Way(), reference);
}

void PaintingSubMenuStickers::CreateSticker(Picture& sprite) {
    Create<PaintingMenuDraggableStickerButton>()->Initalise(Way(), sprite);
}

}  // namespace Painting
