/*
 * Shows one page of the sticker book at a time and exchanges it when the child taps a tab, a
 * character or the way back. A turn goes through ChangePage, which notes the wanted page and hides
 * the present one; CurrentPageHidden destroys that, LoadPage fetches the next template and
 * ShowPage builds it. The target keys hold the latest wish, so a later turn can overrule one under
 * way. While m_loading is set the tabs are deaf, but Back still works.
 */
#include "games/stickerbook/stickerbook_activity.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "engine/base/log.h"
#include "engine/input/hasty_taps.h"
#include "engine/scene/scenes.h"
#include "engine/text/format.h"
#include "hub/analytics_helper.h"
#include "hub/hub_globals.h"
#include "hub/launch/ways.h"

namespace Stickerbook {

using namespace Engine;
namespace HubGlobals = Hub::HubGlobals;
using Tidewell::Audio::AudioManager;

static const Registered<StickerbookActivity> registered;

constexpr std::string_view TAB_PAGE =
    "Assets/_App/Games/StickerbookActivity/Prefabs/Pages/StickerbookPage - {0}.prefab";
constexpr std::string_view CHARACTER_PAGE =
    "Assets/_App/Games/StickerbookActivity/Prefabs/Layouts/StickerbookPage - layout - {0}.prefab";

void StickerbookActivity::Describe(Fields& field) {
    FIELDS(field, m_pageContainer, m_tabs, m_tabSpecials, m_overlayImage, m_loadingWheel, m_voIntro, m_voDuruzivovaz,
           m_voBlends, m_voTeams, m_voLongVowels, m_voPaintingGame, _music);
    field.Method("Back", this, &StickerbookActivity::Back);
    field.Method("BackToMenu", this, &StickerbookActivity::BackToMenu);
    field.Method("LaunchPainting", this, &StickerbookActivity::LaunchPainting);
}

void StickerbookActivity::OnEnabled() {
    m_overlayImage->color.a = 1;  // it lies over the way back, so it goes whatever happens
    Tween::Alpha(m_overlayImage.Get(), 0, 0.5f).Then(this, &StickerbookActivity::HideOverlay);
    for (const auto& tab : m_tabs) {
        Listen(tab->EventClick, &StickerbookActivity::HandleTabClick);
        tab->Deselect();
        tab->Object().SetActive(tab->HasCharacters());
    }
    Listen(m_tabSpecials->EventClick, &StickerbookActivity::HandleTabClick);
    m_tabSpecials->Deselect();
    m_tabSpecials->Object().SetActive(Player::PlayerManager::Instance()->SpecialHalloween21());
    // The book needs at least one tab in m_tabs, since front() of an empty list is undefined.
    m_currentTab = m_tabs.front();
    m_currentTab->Select();
    // Silent, because the introduction is spoken on the first frame.
    GetMainPage(m_currentTab->tabType(), true);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogStickerbookEnter();
}

void StickerbookActivity::OnFirstFrame() {
    AudioManager::Music(_music);
    AudioManager::Say(m_voIntro);
}

void StickerbookActivity::OnDisabled() {
    if (m_currentTab) m_currentTab->Deselect();
    m_currentTab = nullptr;
}

void StickerbookActivity::HideOverlay() { m_overlayImage->Object().SetActive(false); }

// Turning pages

void StickerbookActivity::GetMainPage(TabType type, bool skipVO) {
    // Kept apart from m_targetKey, which a character page overwrites: this is where Back returns
    // to.
    m_lastMainPageKey = Format(TAB_PAGE, type);
    ChangePage(m_lastMainPageKey, "");
    if (skipVO) return;
    switch (type) {
        case TabType::Singles: return AudioManager::Say(m_voDuruzivovaz);
        case TabType::Blends: return AudioManager::Say(m_voBlends);
        case TabType::Teams: return AudioManager::Say(m_voTeams);
        case TabType::Vowels: return AudioManager::Say(m_voLongVowels);
        case TabType::Specials: return;  // its page speaks for itself
    }
}

// A page that is already on its way out only learns what comes after it.
void StickerbookActivity::ChangePage(const std::string& key, const std::string& characterKey) {
    HastyTaps::OutdateRepeated();
    m_targetKey = key;
    m_targetCharacterKey = characterKey;
    m_loading = true;
    if (!m_currentPage) return LoadPage();
    // If the child taps a character and goes back 0.1 seconds later, the call already waiting
    // fires at 0.25 and loads the main page, as the target keys have changed by then.
    if (IsCallWaiting(&StickerbookActivity::CurrentPageHidden)) return;
    m_currentPage->Hide();
    // HandleButtonClick doesn't look at m_loading, so the page that is leaving must stop reporting
    // taps here.
    _pageTaps.End();
    CallLater(0.25f, &StickerbookActivity::CurrentPageHidden);
}

void StickerbookActivity::CurrentPageHidden() {
    DestroyNow(&m_currentPage->Object());
    m_currentPage = nullptr;
    LoadPage();
}

void StickerbookActivity::LoadPage() {
    // The old page has been destroyed before its template is let go. If Back comes while a
    // template is loading, there is no page to hide, and this runs at once for the new key.
    m_pageLoadHandle.Release();
    m_pageLoadHandle = Load<Template>(this, AssetReference(m_targetKey));
    m_pageLoadHandle.Then(this, &StickerbookActivity::ShowPage);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogStickerbookLetter(m_targetKey);
}

void StickerbookActivity::ShowPage(LoadHandle load) {
    const auto* page = load.Get<Template>();
    if (!page) {
        // m_currentPage stays null after a failure, so the next turn loads without hiding anything
        // first.
        m_loading = false;  // the child can still turn to the others
        return Log::Error(this, "Loading failed for Key {0}", m_targetKey);
    }
    m_currentPage = SceneObject::Create(*page, m_pageContainer.Get()).Get<StickerbookPage>();
    for (const auto& tab : m_tabs) tab->ShowNews();
    _pageTaps.To(m_currentPage->EventClick, this, &StickerbookActivity::HandleButtonClick);
    // A main page comes with an empty character key and counts as loaded at once. A character page
    // counts as loaded when it reports its characters; the listener is added before Init so that a
    // report made during Init is heard too.
    if (m_targetCharacterKey.empty()) return OnCharactersLoaded();
    m_currentPage->Event_CharactersLoaded.Add(this, &StickerbookActivity::OnCharactersLoaded);
    m_currentPage->Init(m_targetCharacterKey);
}

void StickerbookActivity::OnCharactersLoaded() {
    Log::Info("[StickerbookActivity] Characters loaded.");
    // The characters may arrive when their page is already being hidden for another turn. The tabs
    // then stay deaf until the page after it has loaded.
    m_loading = IsCallWaiting(&StickerbookActivity::CurrentPageHidden);
    m_loadingWheel->SetActive(false);
}

// A count of 3 gives the key that ends in "layout - 3.prefab".
std::string StickerbookActivity::CharacterPage(int thingCount) { return Format(CHARACTER_PAGE, thingCount); }

// What the child taps

void StickerbookActivity::HandleTabClick(StickerbookPageTab& tab) {
    if (m_loading) return;
    m_showingSubPage = false;
    GetMainPage(tab.tabType(), false);
    // Deselecting comes before selecting, so a tap on the present tab leaves it selected.
    m_currentTab->Deselect();
    m_currentTab = &tab;
    tab.Select();
}

void StickerbookActivity::HandleButtonClick(const std::string& characterKey, int count) {
    m_showingSubPage = true;
    ChangePage(CharacterPage(count), characterKey);
    // The tab loses its mark but is still remembered, so that Back can select it again.
    m_currentTab->Deselect();
}

void StickerbookActivity::Back() {
    if (!m_showingSubPage) return BackToMenu();
    m_showingSubPage = false;
    ChangePage(m_lastMainPageKey, "");
    m_currentTab->Select();
}

void StickerbookActivity::BackToMenu() {
    // When the hub refuses, the child stays in the book and no duration is logged.
    if (!HubGlobals::BackToMenu(false)) return;
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogStickerbookDuration();
}

void StickerbookActivity::LaunchPainting() {
    // A second tap during the half second of fading would otherwise start the fade and the voice
    // again.
    if (IsCallWaiting(&StickerbookActivity::OpenPainting)) return;
    if (!LoadingScreen::CanOpen(EnumName(HubGlobals::SceneNames::PaintingActivity))) return;
    m_overlayImage->Object().SetActive(true);
    // The opening fade may still be running towards 0; it has to stop before the overlay is faded
    // back to 1.
    Tween::StopAll(m_overlayImage.Get());
    Tween::Alpha(m_overlayImage.Get(), 1, 0.5f).Ease(Ease::InOutSine);
    AudioManager::Say(m_voPaintingGame);
    // As long as the fade, so the scene changes when the overlay has covered the book.
    CallLater(0.5f, &StickerbookActivity::OpenPainting);
}

void StickerbookActivity::OpenPainting() { Scenes::Load(EnumName(HubGlobals::SceneNames::PaintingActivity)); }

}  // namespace Stickerbook
