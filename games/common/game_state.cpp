/*
 * Runs the states of a game as routines. GameState starts Play when enabled, and its helpers
 * change the state on the StateMachine found among the parents. SpokenState says its lines one
 * after another, waits until the word game has loaded and goes to `next`. RewardState prepares the
 * reward and shows it.
 */
#include "games/common/game_state.h"

#include <utility>

#include "core/audio/audio_manager.h"
#include "engine/scene/state_machine.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "games/common/word_game.h"
#include "hub/reward/rainbow_well_done.h"

namespace Games {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<SpokenState, RewardState> registered;

void GameState::GoTo(std::string_view state) const { Object().GetInParents<StateMachine>()->ChangeState(state); }
void GameState::GoOn() { Object().GetInParents<StateMachine>()->Next(); }

Task<> GameState::Say(AssetReference line, float delay) {
    // At most three tries, and only the first uses the delay, since the exchange leaves 0 behind.
    for (int tries = 0; line.IsValid() && tries < 3; ++tries) {
        const bool wasHeard = co_await AudioManager::Speak(line, std::exchange(delay, 0.f));
        if (wasHeard) break;
        co_await Quiet();
    }
}

Task<> GameState::Quiet() {
    // A missing AudioManager counts as quiet, so the wait ends without one.
    co_await Until([] { return !AudioManager::Instance() || !AudioManager::Instance()->IsVOTaken(); });
}

void SpokenState::Describe(Fields& field) { FIELDS(field, lines, scenery, delay, pause, next, isSaidOnce); }

void SpokenState::OnDisabled() {
    if (scenery) scenery->Object().SetActive(false);
}

Task<> SpokenState::Play() {
    if (!isSaidOnce || !_wasSaid) {
        if (!lines.empty()) co_await Seconds(delay);
        for (std::size_t i = 0; i < lines.size(); ++i) co_await Say(lines[i]);
        co_await Seconds(pause);
        if (scenery) {
            Tween::Alpha(scenery.Get(), 0, 0.5f);
            co_await Seconds(0.5);
        }
    }
    // Set only after the lines are through, so a state left halfway says them again.
    _wasSaid = true;
    co_await Until([this] { return HasWord(); });
    GoTo(next);
}

bool SpokenState::HasWord() const {
    const auto game = Object().GetInParents<WordGame>();
    return !game || game->loadComplete();
}

void RewardState::Describe(Fields& field) { FIELDS(field, m_reward, givesStickers); }

void RewardState::OnEnabled() {
    // Must precede GameState::OnEnabled, which starts Play and with it the showing of the reward.
    m_reward->LeadOnFrom(Game<Hub::GameRoot>());
    GameState::OnEnabled();
}

Task<> RewardState::Play() {
    if (givesStickers) m_reward->Show(Game<WordGame>().rewardFavThings());
    else m_reward->Show();
    co_return;
}

}  // namespace Games
