/*
 * Switches touches and the linked canvases at once, while the alpha of the HUD's own group may
 * still fade. The shown state has no field of its own: IsShown reads takesTouches of the canvas
 * group.
 */
#include "advent/presentation/hud/hud.h"

#include "advent/presentation/hud/zoom_buttons.h"
#include "engine/base/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHud> registered;

void AdventHud::Describe(Fields& field) { FIELDS(field, _canvasGroup, _linkedCanvases, _zoomButtons, _fadeSeconds); }

bool AdventHud::IsShown() const { return _canvasGroup->takesTouches; }

void AdventHud::SetShown(bool isShown, bool instant) {
    _tween.Stop();
    // Has to be read before the next line overwrites the flag behind it.
    const bool wasShown = IsShown();
    _canvasGroup->takesTouches = _canvasGroup->isInteractable = isShown;
    for (const auto& canvas : _linkedCanvases) {
        if (!canvas) continue;
        canvas->SetEnabled(isShown);
        canvas->takesTouches = isShown;
    }
    const float alpha = isShown ? 1 : 0;
    if (instant || _fadeSeconds <= 0) _canvasGroup->alpha = alpha;
    else _tween = Tween::Alpha(_canvasGroup.Get(), alpha, _fadeSeconds).Ease(Ease::OutSine);
    // Raised last, so that listeners that ask IsShown, as AdventHelpButton does, see the new
    // state.
    if (isShown != wasShown) ShownChanged.Raise(isShown);
}

void AdventHud::SetZoomButtonsShown(bool areShown) {
    if (_zoomButtons) _zoomButtons->SetShown(areShown);
    else if (!areShown) Log::Warning(this, "[Advent] {0} has no zoom buttons to hide", Name());
}

}  // namespace TC::World::Game::AdventCalendar
