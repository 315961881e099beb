/*
 * Picks a letter, puts its character under this object and keeps it cheering until it is asked to
 * step aside. The character is made anew at each enabling and destroyed at disabling, so the
 * letter is chosen afresh each time. When no visitor is found for the letter, the place stays
 * empty and the other methods do nothing.
 */
#include "hub/reward/guest.h"

#include <algorithm>

#include "engine/data/content.h"
#include "engine/figure/figure.h"
#include "engine/input/pointer_event.h"
#include "engine/math/random.h"
#include "engine/physics/collider.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "hub/characters/character_game_asset.h"
#include "hub/launch/load_game_manager.h"

namespace Tc {

using namespace Engine;
using Duruzivovaz::Character::ICharacter2D;

static const Registered<Guest> registered;

void Guest::Describe(Fields& field) {
    FIELDS(field, letter);
    field("featured", _featured);
    field("otherwise", _otherwise);
    field("arrivesAfter", _arrivesAfter);
    field("widest", _widest);
}

// A fixed letter wins. Otherwise place 0 takes the main character if there is one, and places
// within the featured list take their entry, except on a visit: 1 gives the second letter.
std::string Guest::Letter() const {
    if (!letter.empty()) return letter;
    const auto games = Hub::LoadGameManager::Instance();
    const std::string main = games ? games->Character : "";
    if (_featured == 0 && !main.empty()) return main;
    if (games && games->Config && !games->IsVisit() && _featured < int(games->Config->FeaturedLetters().size())) {
        return games->Config->FeaturedLetters()[std::size_t(_featured)];
    }
    return main == _otherwise ? "a" : _otherwise;  // nobody has a twin
}

void Guest::OnCreated() { _scale = Object().LocalScale(); }

void Guest::OnEnabled() {
    const auto* character = Content::Find<CharacterGameAsset>("characters/" + Letter());
    const Template* visitor = character ? character->Visitor() : nullptr;
    if (!visitor) return;
    SceneObject& object = SceneObject::Create(*visitor, &Object());
    _character = {object.Get<ICharacter2D>(), object};
    if (!_character) return;
    // Wide characters shrink, narrow ones keep their size: with _widest 3, a width of 4 gives 0.75
    // and a width of 2 gives 1. Starting from the kept _scale, repeated enabling doesn't shrink it
    // further.
    Object().SetLocalScale(_scale * std::min(1.f, _widest / object.Get<BoxCollider>()->size.x));
    _cheering = Start(Cheer());
}

void Guest::StepAside() {
    // The cheering ends first, or its next celebration could break into the leaving.
    _cheering.End();
    if (_character) _character->StepAside(0.2f).Ease(Ease::InBack);
}

void Guest::OnDisabled() {
    if (_character) Destroy(&_character->gameObject());
}

Task<> Guest::Cheer() {
    _character->ForceHide();
    co_await Seconds(_arrivesAfter);
    _character->PlayPopIn();
    // Waits for the pop-in to play out, so that the celebration doesn't cut it off; without such a
    // clip it goes on at once.
    co_await Seconds(_character->gameObject().GetInChildren<Figure>()->ClipLength("pop-in").value_or(0));
    // This loop has no end of its own; StepAside stops it through _cheering.
    while (true) {
        _character->PlayCelebration();
        co_await Seconds(Random::Shared().Range(3.f, 7.f));
    }
}

void Guest::OnPointerDown(PointerEvent& event) {
    if (!_character || !event.isAlone) return;
    _character->PlayReactionRight();
    _character->Answer();
}

}  // namespace Tc
