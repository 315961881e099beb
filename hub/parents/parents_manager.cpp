/*
 * Runs the parents' page: links, switches, the two confirmed actions and the rating window.
 * Buttons reach it through the names given in Describe. OnCreated first brings the page in line
 * with its settings, hiding links without an address and setting the switches to the current
 * state. Audio, player and analytics are each used only if an instance exists, so the page also
 * works without them.
 */
#include "hub/parents/parents_manager.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "engine/device/device.h"
#include "engine/draw/text/text.h"
#include "engine/net/address.h"
#include "engine/sound/sound_mixer.h"
#include "engine/text/parse.h"
#include "engine/time/wait.h"
#include "hub/hub_globals.h"

namespace Hub {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<ParentsManager> registered;

void ParentsManager::Describe(Fields& field) {
    FIELDS(field, urlAboutLW, urlWebsiteLW, urlMoreAppsLW, urlCredits, urlPrivacyPolicy, urlPrivacyTerms,
           urlPrivacyConditions, _links, _web, _rateTitle, _rateDescription, _rateYes, _ratePostpone, _rateNo,
           _storeHost, urlRateAndroid_Zoduvuzoduv, _rateRow, _ratePopup, _resetConfirmPopup, _resetSpinningModal,
           _resetDone, _clearConfirmPopup, _clearSpinningModal, _clearDone, _languagePopup, _unlockAll, _mute);

    // Binds a name to a lambda, so that a button can call a method with fixed arguments, such as
    // SetMuted(true), without a method of its own.
    const auto action = [&](std::string_view name, auto does) { field.Method(name, Callback<>(this, does)); };
    action("UE_BackClick", [this] { UE_BackClick(); });
    action("UE_OpenLanguage", [this] { UE_OpenLanguage(); });
    action("UE_BtnAbout", [this] { OpenLink(urlAboutLW, Section::About); });
    // No section is given here or for the credits, so these two links open without being logged.
    action("UE_BtnBrand", [this] { OpenLink(urlWebsiteLW); });
    action("UE_BtnMoreApps", [this] { OpenLink(urlMoreAppsLW, Section::MoreApps); });
    action("UE_BtnCredits", [this] { OpenLink(urlCredits); });
    action("UE_OpenPrivacyPolicy", [this] { OpenLink(urlPrivacyPolicy, Section::Privacy); });
    action("UE_OpenTerms", [this] { OpenLink(urlPrivacyTerms, Section::TermsService); });
    action("UE_OpenConditions", [this] { OpenLink(urlPrivacyConditions, Section::TermsConditions); });
    action("UE_UnlockAllOn", [this] { SetUnlockedAll(true); });
    action("UE_UnlockAllOff", [this] { SetUnlockedAll(false); });
    action("UE_MuteAllOn", [this] { SetMuted(true); });
    action("UE_MuteAllOff", [this] { SetMuted(false); });
    // Only opens the question; the reset itself waits for UE_ResetProgressYes.
    action("UE_ResetProgress", [this] { _resetConfirmPopup->TurnOn(); });
    action("UE_ResetProgressYes", [this] { UE_ResetProgressYes(); });
    action("UE_ResetProgressNo", [this] { _resetConfirmPopup->TurnOff(); });
    action("UE_ClearData", [this] { _clearConfirmPopup->TurnOn(); });
    action("UE_ClearDataYes", [this] { UE_ClearDataYes(); });
    action("UE_ClearDataNo", [this] { _clearConfirmPopup->TurnOff(); });
    action("UE_OpenRate", [this] { UE_OpenRate(); });
    action("UE_RateYes", [this] { OpenStore(); });
}

void ParentsManager::OnCreated() {
    _resetConfirmPopup->TurnOff();
    HideWhatLeadsNowhere();
    _unlockAll->Set(HubGlobals::IS_UNLOCKED_ALL());
    // Shown as muted only if music, effects and voices are all off; with just the music off the
    // switch stays at not muted. Without an audio manager it is left as it was.
    if (const auto audio = AudioManager::Instance()) _mute->Set(!audio->MusicOn && !audio->SfxOn && !audio->VoOn);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogPageView(HubGlobals::SceneNames::hub_parents);
}

// Switches each link's row by whether its address is filled in, then the whole block by whether a
// row is left.
void ParentsManager::HideWhatLeadsNowhere() {
    const auto show = [this](std::string_view link, const std::string& address) {
        // A row is found by its name below _links, so renaming it there takes it out of this
        // check; a name that isn't found is passed over.
        if (const auto row = _links->Child(link)) row->SetActive(!address.empty());
    };
    show("About", urlAboutLW);
    show("Website", urlWebsiteLW);
    show("Apps", urlMoreAppsLW);
    show("Credits", urlCredits);
    show("Policy", urlPrivacyPolicy);
    show("Terms", urlPrivacyTerms);
    show("Conditions", urlPrivacyConditions);
    // Has to follow the calls above, as it reads the switches they set. With only urlCredits
    // filled in, the Credits row keeps the block visible. A child under another name counts as
    // well.
    _web->SetActive(std::ranges::any_of(_links->Children(), &SceneObject::IsSwitchedOn));
    _rateRow->SetActive(!_storeHost.empty());
}

// The scene's name is taken from the enumerator itself, so renaming the enumerator changes which
// scene is asked for.
void ParentsManager::UE_BackClick() { LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::hub_main_menu)); }

void ParentsManager::UE_OpenLanguage() {
    if (_languagePopup) _languagePopup->TurnOn();
}

void ParentsManager::OpenLink(const std::string& address, std::optional<Section> section) const {
    Device::OpenAddress(address);
    auto analytics = AnalyticsHelper::Instance();
    // Logged only when the caller named a section and analytics exist; the address is opened in
    // either case.
    if (section && analytics) analytics->LogParentsSection(*section);
}

// Switches

void ParentsManager::SetUnlockedAll(bool isUnlocked) {
    HubGlobals::SetUnlockedAll(isUnlocked);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogParentsUnlockAll(isUnlocked);
}

void ParentsManager::SetMuted(bool isMuted) {
    // The switch says muted while SwitchAll wants to know what is on, hence the negation.
    if (auto audio = AudioManager::Instance()) audio->SwitchAll(!isMuted);
    SoundMixer::SetVolume(isMuted ? 0 : 1);  // films, characters and the advent have switches of their own
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogParentsMute(isMuted);
}

// Beginning anew

void ParentsManager::UE_ResetProgressYes() {
    HubGlobals::ResetActivityCompleted();  // first: who begins anew is owed nothing, even after a crash in between
    if (auto player = Player::PlayerManager::Instance()) player->ResetData();
    // The data is already reset at this point; the sign that follows only shows the parent that
    // something happened.
    Start(ShowBusy(_resetSpinningModal, _resetConfirmPopup, _resetDone));
}

// Nothing that was downloaded is kept beyond the run, so all there is to do is to say so.
void ParentsManager::UE_ClearDataYes() {
    Start(ShowBusy(_clearSpinningModal, _clearConfirmPopup, _clearDone));
    if (auto analytics = AnalyticsHelper::Instance()) {
        analytics->LogParentsSection(Section::Reset);
        analytics->LogParentsReset();
    }
}

// Shows the sign for a fixed second, then closes the question and shows the note that it is done.
// The second isn't tied to any work. The references are taken by value because the task outlives
// the call that started it.
Task<> ParentsManager::ShowBusy(Ref<SceneObject> sign, Ref<Popup> window, Ref<SceneObject> done) {
    sign->SetActive(true);
    co_await Seconds(1);
    sign->SetActive(false);
    window->TurnOff();
    done->SetActive(true);
}

// Rating

void ParentsManager::UE_OpenRate() {
    const auto write = [this](std::string_view place, const std::string& text) {
        // The place is a path below the window, such as "Buttons/Yes/Word". One that isn't found
        // is skipped, but one that is found must carry a Text.
        if (const auto label = _ratePopup->window->Find(place)) label->Get<Text>()->text = Trimmed(text);
    };
    write("Title", _rateTitle);
    write("Text", _rateDescription);
    write("Buttons/Yes/Word", _rateYes);
    write("Buttons/Later/Word", _ratePostpone);
    write("Buttons/No/Word", _rateNo);
    // Opened after the texts are written, so that the window never appears with old words.
    _ratePopup->TurnOn();
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogParentsSection(Section::RateApp);
}

void ParentsManager::OpenStore() const {
    // The host must come without a slash at its end, since the path brings its own. The id is
    // escaped so that no character in it can end or split the query.
    Device::OpenAddress(_storeHost + "/store/apps/details?id=" + Escaped(urlRateAndroid_Zoduvuzoduv));
    _ratePopup->TurnOff();
}

}  // namespace Hub
