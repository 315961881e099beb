/*
 * Shrinks a letter to nothing. Its object needs a Collider, and StopAll comes before the new
 * tween, which it would otherwise stop too.
 */
#include "hub/characters/i_character_2d.h"

#include "engine/physics/collider.h"
#include "engine/tween/tween.h"

namespace Duruzivovaz::Character {

using namespace Engine;

Tween ICharacter2D::StepAside(float seconds) {
    SceneObject& letter = gameObject();
    letter.Get<Collider>()->SetEnabled(false);
    Tween::StopAll(&letter);
    return Tween::Scale(&letter, 0, seconds);
}

}  // namespace Duruzivovaz::Character
