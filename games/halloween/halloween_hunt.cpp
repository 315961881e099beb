/*
 * Runs the hunt as several chains of pumpkins side by side. ShowItem waits, draws a letter and a
 * free pumpkin at random and shows them; when that pumpkin hides or is tapped, its event starts
 * the next ShowItem. Letters and pumpkins are drawn from two pools: a missed letter goes back, a
 * found one stays out, and the pumpkin is freed either way. Once there are as many finds as
 * letters, the hunt waits a little and goes on to the next state.
 */
#include "games/halloween/halloween_hunt.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/math/random.h"
#include "engine/time/wait.h"
#include "games/common/idle_help.h"

namespace HalloweenLW {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<HalloweenHunt> registered;

void HalloweenHunt::Describe(Fields& field) {
    FIELDS(field, _instructionsVO, _voWelldone, _letters, _itemLocations, _activeThreads, _showDuration, _hideDuration,
           _uiPanel, _wordmagicDelay, _hand);
}

Task<> HalloweenHunt::Play() {
    Log::Info("[HalloweenHunt] Start.");
    AudioManager::Say(_instructionsVO);
    // The pools are copies, since drawing removes entries, while the full lists are still needed
    // for counting the finds and aiming the hand.
    _tempLetters = _letters;
    _tempItemLocations = _itemLocations;
    _selectedLetters.clear();
    for (const auto& item : _itemLocations) {
        Listen(item->Event_Hidden, &HalloweenHunt::OnItemHidden);
        Listen(item->Event_Selected, &HalloweenHunt::OnItemSelected);
    }
    // Each chain holds one pumpkin at most, so with no more chains than pumpkins SelectItem finds
    // a free one. With 3 chains and 2 places, 2 are started.
    const int pumpkins = std::min(_activeThreads, int(_itemLocations.size()));
    // The first pumpkin comes within a second, whatever _hideDuration says; the others wait as
    // long as they would between two shows.
    for (int i = 0; i < pumpkins; ++i) Start(ShowItem(i == 0));
    _uiPanel->ShowPanel();
    Listen(_hand->EventHelpStarted, &HalloweenHunt::AimHand);
    Get<Games::IdleHelp>()->BeginAnew();
    co_return;
}

// It taps a letter that peeps out just now. With none in sight it pulls the night to the side.
void HalloweenHunt::AimHand() {
    const Box view = Camera::Main()->View();
    std::vector<Vec3> letters;
    for (const auto& item : _itemLocations) {
        const Vec3 middle = item->Object().Position() + Vec3(0, 1.2f);
        // Letters outside the camera's view don't count, as the child would have to drag there
        // first.
        if (item->ShowsItsLetter() && view.Contains(Vec2(middle))) letters.push_back(middle);
    }
    using enum HelpController::AnimationStates;
    if (!letters.empty()) _hand->Setup({.animation = default_click, .positions = letters});
    else _hand->Setup({.animation = default_clickDragRight, .positions = {{Vec3(view.Center()) - Vec3(1.5f, 0)}}});
}

// One pumpkin after another

Task<> HalloweenHunt::ShowItem(bool isFirst) {
    const Vec2 wait = isFirst ? Vec2(0, 1) : _hideDuration;
    co_await Seconds(Random::Shared().Range(wait.x, wait.y));
    // The letter is drawn after the wait, so that letters given back in the meantime can come up
    // again.
    const std::string letter = SelectLetter();
    SelectItem().Show(letter, Random::Shared().Range(_showDuration.x, _showDuration.y));
}

std::string HalloweenHunt::SelectLetter() {
    // With every remaining letter out on other pumpkins, this one appears without a letter.
    return _tempLetters.empty() ? std::string() : ListExtensions::RemoveRandom(_tempLetters);
}
PumpkinItem& HalloweenHunt::SelectItem() { return *ListExtensions::RemoveRandom(_tempItemLocations); }

void HalloweenHunt::OnItemHidden(PumpkinItem& item, const std::string& letter) {
    _tempItemLocations.emplace_back(item);
    _tempLetters.push_back(letter);
    Start(ShowItem(false));
}

void HalloweenHunt::OnItemSelected(PumpkinItem& item, const std::string& letter) {
    Log::Info("Letter Selected = {0}", letter);
    _tempItemLocations.emplace_back(item);
    _uiPanel->ShowSelected(letter);
    _selectedLetters.push_back(letter);
    // The last find returns here: it gets no praise and starts no further pumpkin.
    if (_selectedLetters.size() == _letters.size()) {
        Start(ChangeToWordMagicState());
        return;
    }
    if (Random::Shared().Value() >= 0.4f) CallLater(0.2f, &HalloweenHunt::Praise);
    Start(ShowItem(false));
}

// Not with a delay of its own: that would cut the letter off.
void HalloweenHunt::Praise() { AudioManager::Say(_voWelldone); }

Task<> HalloweenHunt::ChangeToWordMagicState() {
    co_await Seconds(_wordmagicDelay);
    GoOn();
}

}  // namespace HalloweenLW
