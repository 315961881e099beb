#include "games/wordmagic/letterling_draggable.h"

#include "engine/draw/sorting_group.h"
#include "engine/physics/collider.h"
#include "engine/tween/tween.h"

namespace WordMagic {

using namespace Engine;
using Duruzivovaz::Character::Character2D;

static const Registered<WordMagicLetterlingDraggable> registered;

static constexpr int Resting = 20, InHand = 30;  // drawn above the stands, and above the other letters

void WordMagicLetterlingDraggable::Initalise(Character2D& character, std::string key) {
    Object().Rename("Draggable Letterling - " + key);
    m_key = std::move(key);
    canBeTaken = false;
    m_character = character;
    Object().Add<SortingGroup>().order = Resting;
}

// It hangs from the finger by its middle: what the child sees on the stand is on the stand.
void WordMagicLetterlingDraggable::Taken() {
    if (!_return.IsAlive()) m_startPosition = Object().Position();
    _return.Stop();
    _grip.offset = Object().Position() - Vec3(Get<BoxCollider>()->Bounds().Center());
    Get<SortingGroup>()->order = InHand;
    m_character->ShowShadow(false);
    m_character->Speak(true);
}

void WordMagicLetterlingDraggable::LetGo(Vec2 screen, bool isCancelled) {
    if (isCancelled) Reset();
    else Event_Dragged.Raise(this, screen);
}

void WordMagicLetterlingDraggable::Reset() {
    _return = Tween::Position(&Object(), m_startPosition, 0.5f).Ease(Ease::OutSine).Then(this, [this] {
        Get<SortingGroup>()->order = Resting;
        m_character->ShowShadow(true);
    });
}

void WordMagicLetterlingDraggable::Dropped() {
    canBeTaken = false;
    m_character->ForceHide();
}

}  // namespace WordMagic
