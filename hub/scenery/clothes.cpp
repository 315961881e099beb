/*
 * Dresses the nearest figure when it is enabled, and resets the same slots when it is disabled.
 */
#include "hub/scenery/clothes.h"

namespace Hub {

using namespace Engine;

static const Registered<Clothes> registered;

void Clothes::OnEnabled() {
    _figure = Object().GetInParents<Figure>();
    for (const auto& [slot, picture] : _wears) _figure->SetPicture(slot, "/" + picture->Key());
}

void Clothes::OnDisabled() {
    if (!_figure) return;
    for (const auto& [slot, picture] : _wears) _figure->ResetPicture(slot);
}

}  // namespace Hub
