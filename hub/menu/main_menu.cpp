/*
 * Runs the hub's home screen. The menu buttons reach MenuChoosen through methods bound by name,
 * and the grown-ups' button leads through a parent gate to the parents' scene. On both ways the
 * change of scene has to be accepted before the stored menu, the analytics or the sound is
 * touched, so after a refusal the screen carries on as it was.
 */
#include "hub/menu/main_menu.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "hub/analytics_helper.h"
#include "hub/launch/ways.h"
#include "hub/popups/open_popup.h"

namespace Hub {

using namespace Engine;
using Tidewell::Audio::AudioManager;
using MenuType = HubGlobals::MenuType;
using SceneNames = HubGlobals::SceneNames;

static const Registered<MainMenu> registered;

void MainMenu::Describe(Fields& field) {
    FIELDS(field, _btnGrownups, _newContentLevel, _modalParentGate, _musicLW);

    const auto choice = [&](std::string_view name, MenuType menu) {
        // The menu is captured by value, because the callback runs long after this function has
        // returned.
        field.Method(name, Callback<>(this, [this, menu] { MenuChoosen(menu); }));
    };
    choice("UE_ClickPathwayMenu", MenuType::Pathway);
    choice("UE_ClickPathwayNewContent", MenuType::NewContent);
    choice("UE_ClickVideosMenu", MenuType::Videos);
    choice("UE_ClickStoriesMenu", MenuType::Stories);
    choice("UE_ClickSongsMenu", MenuType::Songs);
    choice("UE_ClickGamesMenu", MenuType::Games);
    choice("UE_ClickStickerbook", MenuType::Stickerbook);
    choice("UE_ClickPainting", MenuType::Painting);
}

void MainMenu::OnCreated() {
    // Takes no presses until OnFirstFrame switches it on.
    _btnGrownups->isInteractable = false;
    _btnGrownups->onPress.Add(this, &MainMenu::OnGrownUps);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogPageView(SceneNames::hub_main_menu);
}

void MainMenu::OnFirstFrame() {
    _btnGrownups->isInteractable = true;
    AudioManager::Music(_musicLW);
}

// Choices

std::string MainMenu::SceneOf(MenuType menu) const {
    switch (menu) {
        case MenuType::Pathway: {
            const auto player = Player::PlayerManager::Instance();
            // Without a player this falls back to level 0, the scene ending in "_01", where the
            // way back in ways.cpp would refuse.
            return HubGlobals::PathwayScene(player ? player->PathwayLevel() : 0);
        }
        // New content uses a pathway scene too, but its level comes from this component's field
        // and not from the player's progress.
        case MenuType::NewContent: return HubGlobals::PathwayScene(_newContentLevel);
        case MenuType::Stickerbook: return EnumName(SceneNames::StickerBookActivity);
        case MenuType::Painting: return EnumName(SceneNames::PaintingActivity);
        default: return EnumName(SceneNames::hub_filter_menu);
    }
}

void MainMenu::MenuChoosen(MenuType menu) {
    if (!LoadingScreen::ChangeTo(SceneOf(menu))) return;
    // Videos, Stories, Songs and Games open the same filter scene, so the stored menu is what
    // tells them apart.
    HubGlobals::SetCurrentMenu(menu);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogMenuButton(menu);
    AudioManager::Silence();
}

// Grown-ups

void MainMenu::OnGrownUps() {
    if (_parentGate) return;  // two quick presses open one gate
    _parentGate = OpenPopup<ParentGate2>("parentgate", _modalParentGate.Get());
    // If no gate was opened the Ref stays empty, and the next press tries again.
    if (_parentGate) _parentGate->Event_Complete.Add(this, &MainMenu::OnGateComplete);
}

void MainMenu::OnGateComplete(bool success) {
    // Cleared after a failure as well, or OnGrownUps would ignore every later press.
    _parentGate = nullptr;
    if (!success || !LoadingScreen::ChangeTo(EnumName(SceneNames::hub_parents))) return;
    if (auto audio = AudioManager::Instance()) audio->FadeOutAll(0.5f);
}

}  // namespace Hub
