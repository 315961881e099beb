#include "games/treasurehunt/parrot.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/figure/animator.h"

namespace TreasureHunt {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<Parrot> registered;

void Parrot::Describe(Fields& field) { FIELDS(field, _hunt, _secret); }

void Parrot::OnPointerClick(PointerEvent&) {
    Get<Animator>()->Play("touched");
    AudioManager::Sound(_secret);
    CancelCalls(&Parrot::Tell);
    CallLater(0.5f, &Parrot::Tell);
}

void Parrot::Tell() {
    const Items& treasures = _hunt->CharacterTreasureItems;
    const auto hidden = std::ranges::find_if(treasures, [](const auto& item) { return !item->IsSelected(); });
    if (hidden != treasures.end()) (*hidden)->Highlight(true);
}

}  // namespace TreasureHunt
