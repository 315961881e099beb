/*
 * Puts the offline popup on the canvas when this menu is enabled while the connection check fails.
 * It checks once per enabling and doesn't watch the connection afterwards.
 */
#include "hub/menu/menu_not_internet.h"

#include "engine/data/log.h"
#include "hub/hub_globals.h"
#include "hub/launch/offline_popup.h"

namespace Hub {

using namespace Engine;

static const Registered<MenuNotInternet> registered;

void MenuNotInternet::Describe(Fields& field) {
    field("_canvasStatic", _canvasStatic);
    field("_modalOfflinePopupPrefab", _modalOfflinePopupPrefab);
    field.Method("DEV_ShowPopup", this, &MenuNotInternet::DEV_ShowPopup);
}

void MenuNotInternet::OnEnabled() {
    if (!HubGlobals::CheckInternetConnection()) DEV_ShowPopup();
}

void MenuNotInternet::DEV_ShowPopup() {
    if (!_modalOfflinePopupPrefab) {
        return Log::Error(this, "[MainMenu] Failed to load the offlinepopupPrefab addressable.");
    }
    SceneObject& notice = SceneObject::Create(*_modalOfflinePopupPrefab, _canvasStatic.Get());
    // The popup is looked for among the new object's children; if none is found, the object just
    // stays as it was created.
    if (auto* popup = notice.GetInChildren<OfflinePopup>(true)) popup->Show(true);
}

}  // namespace Hub
