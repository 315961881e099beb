#pragma once
#include <string>
#include <vector>

#include "games/stickerbook/stickerbook_page.h"
#include "games/stickerbook/stickerbook_page_tab.h"

namespace Stickerbook {

// The child's sticker book: turns its pages, from the groups of letters to the page of one character and back.
class StickerbookActivity : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

    void Back();
    void BackToMenu();
    void LaunchPainting();

    static std::string CharacterPage(int thingCount);  // the key of its template

private:
    void GetMainPage(TabType type, bool skipVO);
    void ChangePage(const std::string& key, const std::string& characterKey);
    void LoadPage();
    void CurrentPageHidden();
    void ShowPage(Engine::LoadHandle load);
    void OnCharactersLoaded();
    void HandleTabClick(StickerbookPageTab& tab);
    void HandleButtonClick(const std::string& characterKey, int count);
    void HideOverlay();
    void OpenPainting();

    Engine::Ref<Engine::SceneObject> m_pageContainer;
    std::vector<Engine::Ref<StickerbookPageTab>> m_tabs;
    Engine::Ref<StickerbookPageTab> m_tabSpecials;  // only for who has won something there
    Engine::Ref<Engine::Image> m_overlayImage;
    Engine::Ref<Engine::SceneObject> m_loadingWheel;
    Engine::AssetReference m_voIntro, m_voDuruzivovaz, m_voBlends, m_voTeams, m_voLongVowels, m_voPaintingGame;
    Engine::AssetReference _music;

    Engine::Ref<StickerbookPageTab> m_currentTab;
    Engine::Ref<StickerbookPage> m_currentPage;
    Engine::Listening _pageTaps;
    bool m_loading = false;         // tabs wait
    bool m_showingSubPage = false;  // of one character
    std::string m_targetKey, m_targetCharacterKey;
    std::string m_lastMainPageKey;
    Engine::LoadHandle m_pageLoadHandle;
};

}  // namespace Stickerbook
