/*
 * Runs the menu of one category. OnCreated listens for the end of a film and makes the state
 * object of CurrentMenu() the first state. When a StateFilterMenu is switched on, it loads its
 * list, fills the manager's groups and connects their clicks to Open, which chooses by GameType().
 * OnLateUpdate lays the rows out once they are filled, and again when the screen changes. Opening
 * something or going back fades the music out, and leaving a film starts it again.
 */
#include "hub/filter/filter_menu_manager.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "engine/ui/layout_group.h"
#include "hub/analytics_helper.h"
#include "hub/filter/menu_fit.h"
#include "hub/launch/load_game_manager.h"
#include "hub/launch/load_story_manager.h"
#include "hub/launch/ways.h"

namespace Hub {

using namespace Engine;
using Tidewell::Audio::AudioManager;
using MenuType = HubGlobals::MenuType;

static const Registered<FilterMenuManager, StateFilterMenu> registered;

void FilterMenuManager::Describe(Fields& field) {
    FIELDS(field, _prefabThumbnail, _loadingPopup, _stateVideo, _stateSongs, _stateStories, _stateGames, _groups);
    field("screen", _screen);
    field("ridge", _ridge);
    field("sign", _sign);
    FIELDS(field, _videoPlayer, _music);
    field.Method("OnBackClick", this, &FilterMenuManager::OnBackClick);
}

void FilterMenuManager::OnCreated() {
    _videoPlayer->Event_VideoExit.Add(this, &FilterMenuManager::OnVideoExit);
    struct Category {
        MenuType menu;
        const Ref<SceneObject>& state;
        const char* suffix;
    };
    for (const auto& [menu, state, suffix] :
         {Category{MenuType::Videos, _stateVideo, "_videos"}, Category{MenuType::Stories, _stateStories, "_stories"},
          Category{MenuType::Songs, _stateSongs, "_songs"}, Category{MenuType::Games, _stateGames, "_games"}}) {
        // Only the category that was asked for sets the first state and is logged, under its own
        // suffix.
        if (HubGlobals::CurrentMenu() != menu) continue;
        Get<StateMachine>()->firstState = state;
        if (auto analytics = AnalyticsHelper::Instance()) {
            analytics->LogPageView(HubGlobals::SceneNames::hub_filter_menu, suffix);
        }
    }
    PlayMusic();
}

// Also when a window changes its size.
void FilterMenuManager::OnLateUpdate() {
    if (_screen->Size() != _fittedTo) Fit();
}

void FilterMenuManager::Fit() {
    MenuFit::Content content;
    for (const Ref<FilterMenuGroup>& group : _groups) {
        if (group->ActivityCount() == 0) continue;
        ++content.rows;
        // The last row that isn't empty decides the picture size for the whole layout, so the rows
        // are expected to share one.
        content.picture = group->PictureSize();
        content.longestRow = std::max(content.longestRow, group->ActivityCount());
    }
    // This returns before _fittedTo is set, so OnLateUpdate tries again each frame until a row has
    // been filled.
    if (content.rows == 0) return;

    // Padding and spacing come from the first group, even if that one is empty, and count for the
    // others too.
    const Row& row = *_groups.front()->Get<Row>();
    content.margin = {row.padding.left + row.padding.right, row.padding.bottom + row.padding.top};
    content.spacing = row.spacing.x;
    _fittedTo = _screen->Size();
    const MenuFit fit = MenuFit::For(_fittedTo, content);
    for (const Ref<FilterMenuGroup>& group : _groups) group->Resize(fit.pictures);
    _ridge->SetSize({_ridge->Size().x, fit.sign});
    // Makes the sign as high as the ridge: with a ridge of 310 and a sign of 620 the scale is 0.5.
    _sign->SetLocalScale(fit.sign / _sign->Get<Rect>()->Size().y);
}

void FilterMenuManager::Open(ActivityConfig& config) {
    if (LoadingScreen::IsShown()) return;  // the way out was tapped, too
    switch (config.GameType()) {
        case ActivityConfig::ActivityType::Story: return OpenStory(config);
        case ActivityConfig::ActivityType::Game: return OpenGames(config);
        case ActivityConfig::ActivityType::Video: return OpenVideo(config);
        case ActivityConfig::ActivityType::Song: return OpenSongs(config);
        default: Log::Error(this, "OnContentButtonClick: No type setup in switch statement.");
    }
}

void FilterMenuManager::OpenStory(ActivityConfig& config) {
    // The music goes only if LoadStory accepts the activity; otherwise the menu stays as it is and
    // keeps playing.
    if (LoadStoryManager::Instance()->LoadStory(config, MenuType::Stories)) StopMusic();
}

void FilterMenuManager::OpenGames(ActivityConfig& config) {
    for (const std::string& letter : config.FeaturedLetters()) Log::Info("Featuredletter={0}", letter);
    if (LoadGameManager::Instance()->LoadGame(config, MenuType::Games)) StopMusic();
}

void FilterMenuManager::OpenVideo(ActivityConfig& config) {
    StopMusic();
    _videoPlayer->OpenVideo(config);
}

void FilterMenuManager::OpenSongs(ActivityConfig& config) {
    StopMusic();
    _videoPlayer->OpenSong(config);
}

void FilterMenuManager::OnVideoExit() {
    // The film that was just left may count as viewed by now, so the marks are refreshed without
    // building the menu anew.
    UpdateViewed();
    PlayMusic();
}

void FilterMenuManager::OnBackClick() {
    if (LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::hub_main_menu))) StopMusic();
}

void FilterMenuManager::UpdateViewed() {
    for (const Ref<FilterMenuGroup>& group : _groups) group->UpdateViewed();
}

void FilterMenuManager::PlayMusic() { AudioManager::Music(_music); }

void FilterMenuManager::StopMusic() {
    if (auto audio = AudioManager::Instance()) audio->FadeOutAll(0.5f);
}

// A category

void StateFilterMenu::Describe(Fields& field) {
    FIELDS(field, _icon, _activityListAsset, _voIntro, _voDelay);
    field.Method("Introduce", this, &StateFilterMenu::Introduce);
}

void StateFilterMenu::OnEnabled() {
    for (SceneObject* icon : _icon->Parent()->Children()) icon->SetActive(icon == _icon.Get());
    Start(Build());
}

Task<> StateFilterMenu::Build() {
    const LoadHandle content = Load<FilterActivityList>(this, _activityListAsset);
    co_await content.WhenDone();
    const auto* activities = content.Get<FilterActivityList>();
    if (!activities) {
        Log::Error(this, "The menu stays empty: {0}", content.Problem());
        co_return;
    }
    // The state has to lie below the manager in the scene, as the manager is used without a check.
    FilterMenuManager* manager = Object().GetInParents<FilterMenuManager>();
    const std::vector<Activities> rows = activities->List();
    int running = 0;
    // Rows and groups are matched by position, so List() has to give a row for each group. Nothing
    // in this loop waits: Fit therefore finds either no rows or the full menu. With a wait in
    // here, it could note the screen size after half the rows and leave out the rest.
    for (std::size_t i = 0; i < manager->MenuGroups().size(); ++i) {
        FilterMenuGroup& group = *manager->MenuGroups()[i];
        group.Init(rows[i], manager->PrefabThumbnail(), running);
        group.Event_ContentButtonClick.Add(manager, &FilterMenuManager::Open);
        // Counts on across the rows, so that buttons appear in one sequence: after a first row of
        // 4, the second begins with index 4 and a delay of 0.44 seconds.
        running += int(rows[i].size());
    }
    manager->LoadingPopup()->SetActive(false);
    AudioManager::Say(_voIntro, _voDelay);  // what is opened before that silences it
}

void StateFilterMenu::Introduce() { AudioManager::Say(_voIntro); }

}  // namespace Hub
