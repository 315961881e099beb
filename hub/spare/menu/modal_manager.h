#pragma once
#include "core/spare/singleton.h"
#include "hub/popups/offline_popup.h"

namespace Hub {

// Keeps a pop-up at hand that a scene already holds, unseen until somebody shows it.
class ModalManager : public Tidewell::Singleton<ModalManager> {
public:
    OfflinePopup* offlinePopup() const { return m_offlinePopup.Get(); }

    void Describe(Engine::Fields& field) override { FIELDS(field, m_offlinePopup); }
    void OnCreated() override;

private:
    Engine::Ref<OfflinePopup> m_offlinePopup;
};

}  // namespace Hub
