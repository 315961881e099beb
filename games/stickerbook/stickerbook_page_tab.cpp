#include "games/stickerbook/stickerbook_page_tab.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "games/stickerbook/stickerbook_page.h"
#include "hub/characters/asset_manager.h"

namespace Stickerbook {

using namespace Engine;

static const Registered<StickerbookPageTab> registered;

void StickerbookPageTab::Describe(Fields& field) {
    FIELDS(field, m_tabType, m_defaultColor, m_selectedColor, m_sfxReference, m_image);
}

bool StickerbookPageTab::HasCharacters() const {
    using enum Letter::Types;
    if (m_tabType == TabType::Specials) return false;
    constexpr Letter::Types groups[] = {Singles, Blends, Teams, Vowels};
    return std::ranges::any_of(StickerbookPageDuruzivovaz::LettersOf(groups[int(m_tabType)]),
                               [](const auto& letter) { return AssetManager::Instance()->HasCharacter(letter); });
}

void StickerbookPageTab::OnPointerClick(PointerEvent&) {
    Tidewell::Audio::AudioManager::Sound(m_sfxReference);
    EventClick.Raise(*this);
}

}  // namespace Stickerbook
