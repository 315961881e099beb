/*
 * Turns a story's title into the key of its scene, loads that scene behind the loading screen and
 * later takes the child back to the menu. LoadStory keeps the handle of the load; OnUpdate feeds
 * its progress to the loading screen until OnLoaded hides the screen again, with a popup if the
 * load has failed. The config of the book stays here so that HasBeenRead can mark it as viewed.
 */
#include "hub/launch/load_story_manager.h"

#include <algorithm>

#include "core/loading/loading_screen.h"
#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/scene/template.h"
#include "engine/text/letters.h"
#include "hub/popups/offline_popup.h"

namespace Hub {

using namespace Engine;

static const Registered<LoadStoryManager> registered;

namespace {

constexpr std::string_view ADDRESSABLE_PATH = "Assets/_App/EBooks/Books";
constexpr std::string_view EBOOK_PREFIX = "EBook_";
constexpr std::string_view OFFLINE_POPUP = "Assets/_App/Hub/Prefabs/Menu/Modal - Offline Popup wCanvas";

// An apostrophe belongs to the word that it stands in, but a quotation mark before it doesn't.
bool IsOfWord(char c) { return IsLetterOrDigit(c) || c == '\'' || (c & 0x80); }

// The length of a printed quotation mark that opens there, or 0.
std::size_t OpeningMark(std::string_view text) {
    // These marks take more than one byte each in UTF-8, so they are compared as strings, and the
    // size tells the caller how far to skip.
    for (const std::string_view mark : {"“", "‘", "„", "‚", "«", "‹"}) {
        if (text.starts_with(mark)) return mark.size();
    }
    return 0;
}

// Each word with a capital and small letters behind it; one that is all capitals stays so.
std::string TitleCase(std::string text) {
    for (std::size_t begin = 0; begin < text.size();) {
        const std::size_t mark = OpeningMark(std::string_view(text).substr(begin));
        // The mark is looked for first, because IsOfWord takes every byte from 0x80 up as part of
        // a word. An apostrophe is skipped at the start of a word but stays inside one, as in
        // "don't".
        if (mark || !IsOfWord(text[begin]) || text[begin] == '\'') {
            // Without a mark the step is 1 and not 0, or the loop would never end.
            begin += std::max<std::size_t>(mark, 1);
            continue;
        }
        const std::size_t end =
            std::ranges::find_if_not(text.begin() + std::ptrdiff_t(begin), text.end(), IsOfWord) - text.begin();
        // "a BIG dOG" becomes "A BIG Dog": BIG has no small letter and is left alone, dOG has one
        // and is rewritten.
        const bool hasSmall = std::ranges::any_of(text.substr(begin, end - begin), IsSmall);
        for (std::size_t i = begin; hasSmall && i < end; ++i) text[i] = i == begin ? Upper(text[i]) : Lower(text[i]);
        begin = end;
    }
    return text;
}

}  // namespace

std::string LoadStoryManager::SceneOf(const std::string& story) {
    std::string title = TitleCase(story);
    // Only spaces go; an apostrophe stays in the key, so "don't stop" becomes "Don'tStop".
    std::erase(title, ' ');
    return Format("{0}/{1}/{2}{1}", ADDRESSABLE_PATH, title, EBOOK_PREFIX);
}

bool LoadStoryManager::LoadStory(ActivityConfig& config, HubGlobals::MenuType menuType) {
    // Asked before the other overload runs, since that one shows the loading screen and sets the
    // menu at once.
    if (!LoadingScreen::CanOpen(SceneOf(config.PathFull()))) return false;
    LoadStory(config.PathFull(), config.Level(), menuType);
    // Has to follow the call, which clears _config.
    _config = config;
    return true;
}

void LoadStoryManager::LoadStory(const std::string& nameOfStoryScene, int, HubGlobals::MenuType menuType) {
    const std::string scene = SceneOf(nameOfStoryScene);
    if (LoadingScreen::Instance) LoadingScreen::Instance->Show();
    HubGlobals::SetCurrentMenu(menuType);
    // A config left from an earlier book would otherwise be marked as viewed when this one has
    // been read.
    _config = nullptr;
    Log::Info("[LoadStoryManager] LoadStory: ebookPath={0}", scene);
    m_sceneLoadHandle = Scenes::LoadByKey(AssetReference(scene));
    m_sceneLoadHandle.Then(Callback<SceneLoad>(this, &LoadStoryManager::OnLoaded));
    m_loading = true;
}

void LoadStoryManager::OnUpdate() {
    if (!m_loading || !m_sceneLoadHandle.IsValid() || !LoadingScreen::Instance) return;
    LoadingScreen::Instance->SetProgress(m_sceneLoadHandle.Progress());
}

void LoadStoryManager::OnLoaded(SceneLoad load) {
    // A second LoadStory replaces the handle. The answer of the earlier load is then ignored, so
    // it can't hide the screen while the newer one is still loading.
    if (load != m_sceneLoadHandle) return;
    Log::Info("[StoryManager] Scene Loaded {0}", load.HasFailed() ? LoadStatus::Failed : LoadStatus::Succeeded);
    if (load.HasFailed()) OfflinePopup::Open(Content::Find<Template>(OFFLINE_POPUP), false);
    else Log::Info("Loaded Scene {0}", load.Result() ? load.Result()->Name() : "");
    if (LoadingScreen::Instance) LoadingScreen::Instance->Hide();
    m_loading = false;
}

void LoadStoryManager::HasBeenRead() {
    if (_config) _config->SetViewed(true);
    HubGlobals::ForceProceedToNextActivity();
}

void LoadStoryManager::Finished() {
    // Completion is noted only when the menu has opened, and ActivityCompleted keeps it only for
    // Pathway.
    if (GoBackToScene()) HubGlobals::ActivityCompleted();
}

// Leaving early still sets the proceed flag for a story from the pathway, because GoBackToScene
// passes true; only the completion isn't noted.
void LoadStoryManager::Exit() { GoBackToScene(); }

}  // namespace Hub
