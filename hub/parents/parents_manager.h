#pragma once
#include <string>

#include "engine/ui/popup.h"
#include "engine/ui/toggle.h"
#include "hub/analytics_helper.h"

namespace Hub {

// The parents' area: what its switches, buttons and links do. A child's progress is only reset after a second question.
class ParentsManager : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    using Section = AnalyticsHelper::ParentsAction;

    void UE_BackClick();
    void UE_OpenLanguage();
    void HideWhatLeadsNowhere();
    void OpenLink(const std::string& address, std::optional<Section> section = {}) const;

    void SetUnlockedAll(bool isUnlocked);
    void SetMuted(bool isMuted);

    void UE_ResetProgressYes();
    void UE_ClearDataYes();
    Engine::Task<> ShowBusy(Engine::Ref<Engine::SceneObject> sign, Engine::Ref<Engine::Popup> window,
                            Engine::Ref<Engine::SceneObject> done);

    void UE_OpenRate();
    void OpenStore() const;

    // Pages of ours; the brand's, the maker's and the law's. What has no address isn't shown.
    std::string urlAboutLW, urlWebsiteLW, urlMoreAppsLW, urlCredits;
    std::string urlPrivacyPolicy, urlPrivacyTerms, urlPrivacyConditions;
    Engine::Ref<Engine::SceneObject> _links;  // each is known by its name
    Engine::Ref<Engine::SceneObject> _web;    // the links and their title

    std::string _rateTitle, _rateDescription, _rateYes, _ratePostpone, _rateNo;
    std::string _storeHost;  // "https://store.example"; without one nobody is asked
    std::string urlRateAndroid_Zoduvuzoduv;
    Engine::Ref<Engine::SceneObject> _rateRow;
    Engine::Ref<Engine::Popup> _ratePopup;

    Engine::Ref<Engine::Popup> _resetConfirmPopup, _clearConfirmPopup;
    Engine::Ref<Engine::SceneObject> _resetSpinningModal, _clearSpinningModal, _resetDone, _clearDone;
    Engine::Ref<Engine::Popup> _languagePopup;  // none while there is one language
    Engine::Ref<Engine::Toggle> _unlockAll, _mute;
};

}  // namespace Hub
