/*
 * Checks the connection whenever the menu is enabled, and opens the offline popup with the given
 * canvas if there is none. The registered method opens the same popup without a check.
 */
#include "hub/spare/menu/menu_not_internet.h"

#include "hub/device.h"
#include "hub/popups/offline_popup.h"

namespace Hub {

using namespace Engine;

static const Registered<MenuNotInternet> registered;

void MenuNotInternet::Describe(Fields& field) {
    FIELDS(field, _canvasStatic, _modalOfflinePopupPrefab);
    field.Method("DEV_ShowPopup", this, &MenuNotInternet::DEV_ShowPopup);
}

void MenuNotInternet::OnEnabled() {
    if (!HubGlobals::CheckInternetConnection()) DEV_ShowPopup();
}

void MenuNotInternet::DEV_ShowPopup() { OfflinePopup::Open(_modalOfflinePopupPrefab.Get(), true, _canvasStatic.Get()); }

}  // namespace Hub
