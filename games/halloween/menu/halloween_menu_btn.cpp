/*
 * Slides a Halloween button into the main menu after a delay, if it is enabled, and registers the
 * kinds of menu panels. A click on it only records which menu is the current one.
 */
#include "games/halloween/menu/halloween_menu_btn.h"

#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "hub/hub_globals.h"

using namespace Engine;
using namespace TC::World::Halloween;
namespace HubGlobals = Hub::HubGlobals;

static const Registered<HalloweenMenuBtn, HalloweenMenuEmptyPanel, HalloweenMenuGamePanel, HalloweenMenuVideoPanel>
    registered;

void HalloweenMenuBtn::Describe(Fields& field) {
    FIELDS(field, _btn, _showDelay, _onScreenPos, _enabled);
    field.Method("UE_OnHalloweenClick", this, &HalloweenMenuBtn::UE_OnHalloweenClick);
}

void HalloweenMenuBtn::OnEnabled() {
    if (_enabled) Start(SlideIn());
}

Task<> HalloweenMenuBtn::SlideIn() {
    co_await Seconds(_showDelay);
    // The button is switched on before the tween, so that its whole way in from its resting place
    // can be seen.
    _btn->SetActive(true);
    Tween::Anchored(_btn->Get<Rect>(), Vec2(_onScreenPos), 0.4f).Ease(Ease::OutBack);
}

void HalloweenMenuBtn::UE_OnHalloweenClick() { HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Special); }
