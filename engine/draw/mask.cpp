/*
 * Lets pictures act as stencils for other drawing. A Mask only picks how everything below it is
 * cut, while enabled SpriteMasks enter themselves in one shared list that All() hands out.
 */
#include "engine/draw/mask.h"

#include "engine/draw/painter.h"

namespace Engine {
namespace {

const Registered<Mask, SpriteMask> registered;

std::vector<SpriteMask*> spriteMasks;

}  // namespace

void Mask::Apply(Surroundings& below) const {
    below.cut = showsShape ? Surroundings::Cut::ToSeen : Surroundings::Cut::ToUnseen;
}

void SpriteMask::Describe(Fields& field) {
    FIELDS(field, picture);
    Drawable::Describe(field);
}

void SpriteMask::OnEnabled() { spriteMasks.push_back(this); }
// The list holds plain pointers, so leaving it here keeps disabled masks out.
void SpriteMask::OnDisabled() { std::erase(spriteMasks, this); }

void SpriteMask::Draw(Painter& painter) {
    if (picture) painter.Draw(*picture, 1 / PixelsPerUnit);
}

Box SpriteMask::LocalBounds() const { return picture ? picture->BoundsAt(1 / PixelsPerUnit) : Box(); }

const std::vector<SpriteMask*>& SpriteMask::All() { return spriteMasks; }

}  // namespace Engine
