#include "hub/reward/guest.h"

#include "core/audio/audio_manager.h"
#include "engine/data/content.h"
#include "engine/math/random.h"
#include "engine/time/wait.h"
#include "hub/characters/character_game_asset.h"
#include "hub/launch/load_game_manager.h"

namespace Tc {

using namespace Engine;

static const Registered<Guest> registered;

void Guest::Describe(Fields& field) {
    field("featured", _featured);
    field("otherwise", _otherwise);
    field("arrivesAfter", _arrivesAfter);
}

std::string Guest::Letter() const {
    if (!letter.empty()) return letter;
    const auto* games = Hub::LoadGameManager::Instance();
    if (!games || !games->Config || _featured >= int(games->Config->FeaturedLetters().size())) return _otherwise;
    return games->Config->FeaturedLetters()[std::size_t(_featured)];
}

void Guest::OnEnabled() {
    const auto* character = Content::Find<CharacterGameAsset>("characters/" + Letter());
    if (!character || !character->ModelPrefabSpine) return;  // a blend has no character
    _sound = character->Sound;
    _figure = SceneObject::Create(*character->ModelPrefabSpine, &Object()).Get<Figure>();
    if (_figure) Start(Cheer());
}

void Guest::OnDisabled() {
    if (_figure) Destroy(&_figure->Object());
}

Task<> Guest::Cheer() {
    _figure->SetEnabled(false);
    co_await Seconds(_arrivesAfter);
    _figure->SetEnabled(true);
    _figure->Play("pop-in");
    while (true) {
        _figure->Append("celebrate");
        co_await Seconds(Random::Shared().Range(3.f, 7.f));
    }
}

void Guest::OnPointerDown(PointerEvent&) {
    if (_figure) _figure->Play("hop");
    if (auto* audio = Tidewell::Audio::AudioManager::Instance()) audio->PlaySFX(_sound);
}

}  // namespace Tc
