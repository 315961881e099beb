/*
 * Switches off the scene's offline popup at creation, if one is set.
 */
#include "hub/spare/menu/modal_manager.h"

namespace Hub {

static const Engine::Registered<ModalManager> registered;

void ModalManager::OnCreated() {
    if (m_offlinePopup) m_offlinePopup->Object().SetActive(false);
}

}  // namespace Hub
