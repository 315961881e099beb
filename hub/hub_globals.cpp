#include "hub/hub_globals.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "engine/app/at_start.h"
#include "engine/data/log.h"
#include "engine/data/save_file.h"
#include "engine/device/device.h"
#include "engine/net/network.h"
#include "engine/text/parse.h"
#include "engine/time/wait.h"
#include "hub/launch/load_game_manager.h"

namespace Hub {

using namespace Engine;
using Player::PlayerManager;
using Tidewell::Audio::AudioManager;

namespace {

struct State {
    bool isUnlockedAll = false;
    HubGlobals::MenuType currentMenu = HubGlobals::MenuType::Pathway;
    bool proceedToNextActivity = false;
    bool isActivityComplete = false;
    bool isStickerUnlocked = false;
};
State state;
const AtStart reset([] { state = {}; });

bool OpenMenu(HubGlobals::MenuType menu) {
    using enum HubGlobals::MenuType;
    switch (menu) {
        case Pathway: {
            const PlayerManager* player = PlayerManager::Instance();
            return player && HubGlobals::LoadPathwayMenu(player->PathwayLevel());
        }
        case NewContent: return false;
        case Stickerbook:
        case Painting:
        case Special: return LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::hub_main_menu));
        default: return LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::hub_filter_menu));
    }
}

std::vector<std::string> SplitAndTrim(const std::string& list) {
    std::vector<std::string> parts;
    for (std::size_t begin = 0; begin <= list.size();) {
        const std::size_t end = std::min(list.find(',', begin), list.size());
        parts.emplace_back(Trimmed(std::string_view(list).substr(begin, end - begin)));
        begin = end + 1;
    }
    return parts;
}

}  // namespace

// State

void HubGlobals::Init() { state.isUnlockedAll = SaveFile().Read<bool>(UNLOCKED_ALL_KEY); }
bool HubGlobals::IS_UNLOCKED_ALL() { return state.isUnlockedAll; }

void HubGlobals::SetUnlockedAll(bool isUnlocked) {
    state.isUnlockedAll = isUnlocked;
    SaveFile().Write(UNLOCKED_ALL_KEY, isUnlocked);
}

HubGlobals::MenuType HubGlobals::CurrentMenu() { return state.currentMenu; }
void HubGlobals::SetCurrentMenu(MenuType menu) { state.currentMenu = menu; }

bool HubGlobals::ProceedToNextActivity() { return state.proceedToNextActivity; }
void HubGlobals::ForceProceedToNextActivity() { state.proceedToNextActivity = true; }
bool HubGlobals::IsActivityComplete() { return state.isActivityComplete; }
void HubGlobals::ActivityCompleted() { state.isActivityComplete = true; }
bool HubGlobals::IsStickerUnlocked() { return state.isStickerUnlocked; }
void HubGlobals::SetStickerUnlocked(bool isUnlocked) { state.isStickerUnlocked = isUnlocked; }

void HubGlobals::ResetActivityCompleted() {
    state.proceedToNextActivity = state.isActivityComplete = state.isStickerUnlocked = false;
}

// Ways

bool HubGlobals::CanOpen(std::string_view scene) {
    const bool exists = Scenes::Exists(scene);
    if (!exists) Log::Info("[hubGlobals] There is no scene {0}: the child stays here", scene);
    return exists;
}

bool HubGlobals::BackToMenu(bool proceed) {
    if (!OpenMenu(state.currentMenu)) return false;
    if (proceed) ForceProceedToNextActivity();
    return true;
}

std::string HubGlobals::PathwayScene(int level) {
    return Format("{0}{1}_{2:00}", SceneNames::hub_pathway_menu, GetSceneSuffix(), level + 1);
}

bool HubGlobals::LoadPathwayMenu(int level) {
    if (!LoadingScreen::ChangeTo(PathwayScene(level))) return false;
    if (AudioManager* audio = AudioManager::Instance()) audio->FadeOutAll(0.3f);
    return true;
}

Task<> HubGlobals::LoadMeetTheDuruzivovazGame(std::string name) {
    co_await Seconds(0.3);
    const bool leaves =
        LoadGameManager::Instance()->LoadGameMeetTheLetterling("Game_MeetTheLw", MenuType::Pathway, 0, name, {});
    AudioManager* audio = AudioManager::Instance();
    if (leaves && audio) audio->StopAll();
}

// The device

bool HubGlobals::CheckInternetConnection() { return Network::Reach() != Reachability::None; }

bool HubGlobals::IsLocalUK() {
    const std::string region = Device::Region();
    const bool isUk = region == "gb";
    Log::Info("Locale={0} IsUk={1}", region, isUk);
    return isUk;
}

// Letters

void HubGlobals::CheckLettersAreUnlocked(const std::vector<std::string>& letters) {
    PlayerManager& player = *PlayerManager::Instance();
    for (const std::string& letter : letters) {
        if (player.IsLetterUnlocked(letter)) continue;
        Log::Warning("[hubGlobals] CheckLettersAreUnlocked: Letter is not unlocked. Letter: {0}", letter);
        player.UnlockLetter(letter);
    }
}

std::vector<std::string> HubGlobals::ChooseSafeDistractoryLetters(const std::string& letter,
                                                                  const std::string& safeDistractorLetters) {
    const auto soundsLikeC = [](const std::string& key) { return key == "c" || key == "k" || key == "ck"; };
    std::vector<std::string> letters = SplitAndTrim(safeDistractorLetters);
    std::erase_if(letters, [&](const std::string& other) {
        return other == letter || (soundsLikeC(letter) && soundsLikeC(other));
    });
    return letters;
}

std::vector<std::string> HubGlobals::ChooseSafeFavouriteThings(const std::string& letter,
                                                               const std::string& safeDistractorLetters) {
    std::vector<std::string> things = SplitAndTrim(safeDistractorLetters);
    const auto found = std::find(things.begin(), things.end(), letter);
    if (found != things.end()) things.erase(found);
    return things;
}

}  // namespace Hub
