/*
 * Switches on two Halloween objects if the player manager reports that special, and raises
 * Event_CharactersLoaded straight from Init, because this page has no characters to wait for.
 */
#include "games/stickerbook/stickerbook_page_special.h"

#include "core/player/player_manager.h"

using namespace Engine;

static const Registered<StickerbookPageSpecial> registered;

void StickerbookPageSpecial::Describe(Fields& field) { FIELDS(field, _halloween21, _halloween21Unlocked); }

void StickerbookPageSpecial::OnEnabled() {
    if (!Player::PlayerManager::Instance()->SpecialHalloween21()) return;
    _halloween21->SetActive(true);
    _halloween21Unlocked->SetActive(true);
}

void StickerbookPageSpecial::Init(const std::string& key) {
    StickerbookPage::Init(key);
    Event_CharactersLoaded.Raise();
}
