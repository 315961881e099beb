/*
 * Stands for one group of letters: a click plays a sound and hands the tab itself to the
 * listeners. Whether it has characters, and whether its star shows, is worked out anew from the
 * group's letters on each call.
 */
#include "games/stickerbook/stickerbook_page_tab.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "games/stickerbook/stickerbook_page.h"
#include "hub/characters/asset_manager.h"

namespace Stickerbook {

using namespace Engine;

static const Registered<StickerbookPageTab> registered;

void StickerbookPageTab::Describe(Fields& field) {
    FIELDS(field, m_tabType, m_defaultColor, m_selectedColor, m_sfxReference, m_image, _newStar);
}

std::vector<std::string> StickerbookPageTab::Characters() const {
    using enum Letter::Types;
    // Must come before the lookup: Specials has the value 4, and the table ends at index 3.
    if (m_tabType == TabType::Specials) return {};
    // In the order of TabType, whose value is the index: Blends is 1 and finds groups[1].
    constexpr Letter::Types groups[] = {Singles, Blends, Teams, Vowels};
    auto letters = StickerbookPageDuruzivovaz::LettersOf(groups[int(m_tabType)]);
    std::erase_if(letters, [](const auto& letter) { return !AssetManager::Instance()->HasCharacter(letter); });
    return letters;
}

void StickerbookPageTab::ShowNews() const {
    _newStar->SetActive(std::ranges::any_of(Characters(), [](const std::string& letter) {
        const auto* record = Player::PlayerManager::Instance()->GetLetterData(letter);
        return record && record->IsUnlocked() && record->IsNewInStickerBook();
    }));
}

void StickerbookPageTab::OnPointerClick(PointerEvent&) {
    Tidewell::Audio::AudioManager::Sound(m_sfxReference);
    EventClick.Raise(*this);
}

}  // namespace Stickerbook
