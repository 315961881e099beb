/*
 * Plays an animation on each tap and, unless an earlier telling is still running, speaks a line
 * once no voice is heard and then highlights a treasure.
 */
#include "games/treasurehunt/parrot.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/figure/animator.h"
#include "engine/time/wait.h"

namespace TreasureHunt {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<Parrot> registered;

void Parrot::Describe(Fields& field) { FIELDS(field, _hunt, _secret); }

void Parrot::OnPointerClick(PointerEvent&) {
    Get<Animator>()->Play("touched");
    if (!_telling || _telling.IsOver()) _telling = Start(Tell());
}

Task<> Parrot::Tell() {
    const auto isQuiet = [] { return !AudioManager::Instance()->IsVOTaken(); };
    co_await Until(isQuiet);
    co_await AudioManager::Speak(_secret);
    co_await Until(isQuiet);
    const Items& treasures = _hunt->CharacterTreasureItems;
    // Searched only after the waiting, so a treasure found meanwhile is not chosen; with none
    // left, nothing lights up.
    const auto hidden = std::ranges::find_if(treasures, [](const auto& item) { return !item->IsSelected(); });
    if (hidden != treasures.end()) (*hidden)->Highlight(true);
}

}  // namespace TreasureHunt
