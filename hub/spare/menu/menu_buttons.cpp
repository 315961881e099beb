/*
 * Carries out the clicks of two menu buttons: one loads the sticker book's scene if the loading
 * screen allows it, the other hands over to HubGlobals.
 */
#include "hub/spare/menu/menu_buttons.h"

#include "core/loading/loading_screen.h"
#include "engine/scene/scenes.h"
#include "hub/launch/ways.h"

namespace Hub {

static const Engine::Registered<StickerBookBtn, BackToMenuBtn> registered;

void StickerBookBtn::UE_OpenStickerBook() {
    constexpr auto scene = "StickerbookActivity";
    if (LoadingScreen::CanOpen(scene)) Engine::Scenes::Load(scene);
}

void BackToMenuBtn::UE_BackToMenu() { HubGlobals::BackToMenu(true); }

}  // namespace Hub
