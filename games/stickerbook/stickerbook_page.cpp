/*
 * Fills two kinds of page in the open sticker book: one with a button for each character of a
 * letter group, one with a single character, its big letter and the things it loves. Both ask for
 * their assets first and go on in Fill when the load has ended. Fill sets up the buttons, shows
 * them and raises Event_CharactersLoaded, which also goes out when loading fails. The shared
 * m_hidden starts as true and is cleared once the buttons are shown, so Hide touches them just
 * once. The page for one character does nothing until Init gives it a key.
 */
#include "games/stickerbook/stickerbook_page.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "engine/ui/scroll_view.h"
#include "hub/characters/asset_manager.h"

namespace Stickerbook {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<StickerbookPageDuruzivovaz, StickerbookPageStickers> registered;

// A group

void StickerbookPageDuruzivovaz::Describe(Fields& field) {
    FIELDS(field, m_letterType, m_contentTransform, m_stickerPrefab, m_sfxClickAssetReference, m_sfxNewAssetReference,
           _papers);
}

// Singles have no case of their own and come out of the default. The tabs ask here too, so a tab
// and its page agree on what belongs to a group.
std::vector<std::string> StickerbookPageDuruzivovaz::LettersOf(Letter::Types type) {
    switch (type) {
        case Letter::Types::Teams: return Letter::TeamValues();
        case Letter::Types::Vowels: return Letter::VowelValues();
        case Letter::Types::Blends: return Letter::BlendValues();
        default: return Letter::SingleValues();
    }
}

void StickerbookPageDuruzivovaz::OnCreated() {
    std::vector<AssetReference> characters;
    for (const std::string& letter : LettersOf(m_letterType)) {
        // A letter without an asset is left out with a warning, so one gap doesn't keep the others
        // from loading.
        if (AssetManager::Instance()->HasCharacter(letter)) {
            characters.push_back(AssetManager::Instance()->GetCharacterAssetReference(letter));
        } else {
            Log::Warning(this, "Unable to find Letterling Character Asset: {0}", letter);
        }
    }
    m_load = LoadAll<CharacterGameAsset>(this, characters);
    m_load.Then(this, &StickerbookPageDuruzivovaz::Fill);
}

void StickerbookPageDuruzivovaz::Fill(LoadHandle load) {
    // A problem is only logged: whatever characters the handle still gives are shown, and the
    // event at the end is raised either way.
    if (!load.Problem().empty()) {
        Log::Error(this, "[StickerbookPageDuruzivovaz] Character Asset Failed to Load: {0}", load.Problem());
    }
    std::vector<CharacterGameAsset*> characters = load.GetAll<CharacterGameAsset>();
    // Sorted before the buttons are made, so their order comes from the names and not from the
    // order in the load.
    std::ranges::sort(characters, {}, &CharacterGameAsset::Name);
    for (CharacterGameAsset* character : characters) {
        auto button =
            SceneObject::Create(*m_stickerPrefab, m_contentTransform.Get()).Get<StickerbookLetterlingButton>();
        button->Init(*character, m_sfxClickAssetReference, m_sfxNewAssetReference);
        button->EventClick.Add(this, &StickerbookPageDuruzivovaz::HandleStickerClick);
        // The button joins the list last, so the size is still its own index. With three papers
        // the fourth button has index 3 and gets paper 3 % 3 = 0. The list needs at least one
        // colour, as its default has.
        button->LieOn(_papers[m_letterlingButtons.size() % _papers.size()]);
        // The value grows by 0.02 for each button: 0 for the first, 0.2 for the eleventh.
        button->Show(0.02f * float(m_letterlingButtons.size()));
        m_letterlingButtons.push_back(button);
    }
    m_hidden = false;
    Start(ShowNewest());
    Event_CharactersLoaded.Raise();
}

// What was just won may stand far below.
Task<> StickerbookPageDuruzivovaz::ShowNewest() {
    // The buttons stand in order of name, so with several new ones this finds the first by name,
    // not the one won last.
    const auto newest = std::ranges::find_if(m_letterlingButtons, [](const auto& button) { return button->IsNew(); });
    if (newest == m_letterlingButtons.end()) co_return;
    co_await EndOfFrame();  // they are in their places
    if (auto view = m_contentTransform->GetInParents<ScrollView>()) view->Show(*(*newest)->Get<Rect>());
}

void StickerbookPageDuruzivovaz::Hide() {
    // The exchange sets the flag and gives back its old value. A second call ends here, and so
    // does one that comes before Fill has made the buttons.
    if (std::exchange(m_hidden, true)) return;
    for (const auto& button : m_letterlingButtons) button->Hide();
}

void StickerbookPageDuruzivovaz::HandleStickerClick(const CharacterGameAsset& character) {
    // The buttons are disabled before the event goes out, so its listeners already find them so.
    for (const auto& button : m_letterlingButtons) button->Disable();
    EventClick.Raise(character.Name, int(character.FavouriteThings.size()));
}

// A character

void CustomVO::Describe(Fields& field) { FIELDS(field, key, assetReference); }

void StickerbookPageStickers::Describe(Fields& field) {
    FIELDS(field, m_sfxNewAssetReference, m_sfxClickAssetReference, m_voTheseDuruzivovazMakeTheSoundAssetReference,
           m_voMakesSoundAssetReference, m_voCustomSoundAssetReference, m_letterlingButton, m_bigLetterButton,
           m_buttons);
}

void StickerbookPageStickers::Init(const std::string& key) {
    Log::Info("Load Character Asset: {0}", key);
    m_characterAssetLoadHandle =
        Load<CharacterGameAsset>(this, AssetManager::Instance()->GetCharacterAssetReference(key));
    m_characterAssetLoadHandle.Then(this, &StickerbookPageStickers::Fill);
}

// The asset is kept in a member because Show, Introduce and SayLetter read it later. On failure
// m_hidden stays true, so a later Hide leaves the buttons alone.
void StickerbookPageStickers::Fill(LoadHandle load) {
    m_characterGameAsset = load.Get<CharacterGameAsset>();
    if (!m_characterGameAsset) {
        Log::Error(this, "Load Failed for Character Asset: {0}", load.Problem());
        return Event_CharactersLoaded.Raise();  // the page stays empty, and the child can go on
    }
    CharacterGameAsset& character = *m_characterGameAsset;
    const auto stick = [&](StickerbookStickerButton& button, FavouriteThingAsset& thing) {
        button.Init(character, thing, m_sfxClickAssetReference, m_sfxNewAssetReference);
    };
    m_letterlingButton->Init(character, m_sfxClickAssetReference, m_sfxNewAssetReference);
    stick(*m_bigLetterButton, *character.BigLetterAsset);
    // The shorter list decides: with four buttons and three things, the fourth button is never set
    // up. Show must use the same count, or it would show a button without a thing.
    const std::size_t count = std::min(m_buttons.size(), character.FavouriteThings.size());
    for (std::size_t i = 0; i < count; ++i) stick(*m_buttons[i], *character.FavouriteThings[i]);
    Show();
    Event_CharactersLoaded.Raise();
}

// Needs the character that Fill has stored, and must not be called before.
void StickerbookPageStickers::Show() {
    m_letterlingButton->Show(0);
    m_bigLetterButton->Show(0.05f);
    const std::size_t count = std::min(m_buttons.size(), m_characterGameAsset->FavouriteThings.size());
    // The things follow the big letter in steps: 0.10 for the first, 0.15 for the second.
    for (std::size_t i = 0; i < count; ++i) m_buttons[i]->Show(0.05f + 0.05f * float(i + 1));
    // Cleared before Introduce, because SayLetter keeps silent while it is set.
    m_hidden = false;
    Introduce();
}

// A line of the character's own replaces both the usual sentence and the sound after it; otherwise
// SayLetter goes along as the callback of the sentence.
void StickerbookPageStickers::Introduce() {
    auto audio = AudioManager::Instance();
    if (!audio) return;
    const std::string& name = m_characterGameAsset->Name;
    for (const CustomVO& line : m_voCustomSoundAssetReference) {
        // An entry with the right key but no valid asset is passed over, so a later one with the
        // same key can still be used.
        if (line.key != name || !line.assetReference.IsValid()) continue;
        audio->PlayVO(line.assetReference);
        return;
    }
    // The length of the name picks the sentence: "A" has size 1 and takes the first, "Ch" has size
    // 2 and takes the second.
    audio->PlayVO(name.size() == 1 ? m_voMakesSoundAssetReference : m_voTheseDuruzivovazMakeTheSoundAssetReference, 0,
                  Callback<>(this, &StickerbookPageStickers::SayLetter));
}

// Not when the child has already turned the page.
void StickerbookPageStickers::SayLetter() {
    if (!m_hidden) AudioManager::Say(m_characterGameAsset->Sound);
}

// A character that is still on its way doesn't come any more: it would speak on a page that is being turned.
void StickerbookPageStickers::Hide() {
    if (!m_characterGameAsset) m_characterAssetLoadHandle.Release();
    if (std::exchange(m_hidden, true)) return;
    m_letterlingButton->Hide();
    m_bigLetterButton->Hide();
    for (const auto& button : m_buttons) button->Hide();
}

}  // namespace Stickerbook
