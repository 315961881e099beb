#include "games/common/game_state.h"

#include "core/audio/audio_manager.h"
#include "engine/scene/state_machine.h"
#include "engine/time/tween.h"
#include "engine/time/wait.h"
#include "engine/ui/canvas.h"
#include "games/common/word_game.h"
#include "hub/reward/rainbow_well_done.h"

namespace Games {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<SpokenState, RewardState> registered;

void GameState::GoTo(std::string_view state) const { Object().GetInParents<StateMachine>()->ChangeState(state); }
void GameState::GoOn() { Object().GetInParents<StateMachine>()->Next(); }

void SpokenState::Describe(Fields& field) {
    field("lines", lines);
    field("scenery", scenery);
    field("delay", delay);
    field("pause", pause);
    field("next", next);
    field("isSaidOnce", isSaidOnce);
    field("waitsForWords", waitsForWords);
}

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
    _wasSaid = true;
    if (waitsForWords) co_await Until([this] { return Game<WordGame>().loadComplete(); });
    GoTo(next);
}

// Whatever the child taps may speak in between. Then the line comes again, but not for ever.
Task<> SpokenState::Say(AssetReference line) {
    for (int tries = 0; tries < 3; ++tries) {
        if (co_await AudioManager::Speak(line)) break;
        co_await Until([] { return !AudioManager::Instance() || !AudioManager::Instance()->IsPlayingVO(); });
    }
}

void RewardState::Describe(Fields& field) {
    field("m_reward", m_reward);
    field("givesStickers", givesStickers);
}

void RewardState::OnEnabled() {
    Game<Hub::GameRoot>().GoOnAfter(*m_reward);
    GameState::OnEnabled();
}

Task<> RewardState::Play() {
    if (givesStickers) m_reward->Show(Game<WordGame>().rewardFavThings());
    else m_reward->Show();
    co_return;
}

}  // namespace Games
