/*
 * Opens or closes the eyes by shifting their pictures, and hides the pupils while they are closed,
 * as those are objects of their own.
 */
#include "hub/spare/characters/character_3d_eyes.h"

using namespace Engine;

static const Registered<Character3DEyes> registered;

void Character3DEyes::Describe(Fields& field) {
    FIELDS(field, textureOffset, _blinkInterval, _blinkDuration, _pupils, _eyeMaterials);
}

void Character3DEyes::OpenEyes(bool isOpen) {
    for (const Ref<Sprite>& eye : _eyeMaterials) eye->shift = isOpen ? Vec2() : textureOffset;
    for (const Ref<SceneObject>& pupil : _pupils) pupil->SetActive(isOpen);
}
