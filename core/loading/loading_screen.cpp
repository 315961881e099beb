#include "core/loading/loading_screen.h"

#include <cmath>

#include "core/audio/audio_manager.h"
#include "engine/text/format.h"
#include "engine/time/clock.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<LoadingScreen> registered;

void LoadingScreen::Describe(Fields& field) {
    field("backgroundImage", backgroundImage);
    field("backgroundLW", backgroundLW);
    field("barFillMask", barFillMask);
    field("percentLoadedText", percentLoadedText);
    field("iconWheel", iconWheel);
    field("_characters", _characters);
    field("hideProgressBar", hideProgressBar);
    field("hideSpinnyWheel", hideSpinnyWheel);
    field("hidePercentageText", hidePercentageText);
    field.Method("Hide", this, &LoadingScreen::Hide);
}

void LoadingScreen::OnCreated() {
    if (Instance) return Destroy(&Object());
    Instance = this;
    Scenes::Keep(Object());
    animator = Get<Animator>();
    if (barFillMask) barFillMask->Object().Parent()->SetActive(!hideProgressBar);
    if (percentLoadedText) percentLoadedText->Object().SetActive(!hidePercentageText);
    if (backgroundLW) backgroundLW->Object().SetActive(true);
    if (iconWheel) iconWheel->SetActive(!hideSpinnyWheel);
    for (const Image* image : Object().GetAllInChildren<Image>(true)) {
        if (image->picture) _pictures.emplace_back(image->picture->GetResident());
    }
    SetProgress(0);
    Hide();
}

void LoadingScreen::ChangeTo(std::string_view scene) {
    const SceneLoad load = Scenes::Load(scene);
    if (Instance) Instance->Show(load);
}

void LoadingScreen::Show(SceneLoad load) {
    load.SetActivation(SceneActivation::WhenAsked);
    Show();
    currentLoadingOperation = std::move(load);
}

void LoadingScreen::Show() {
    currentLoadingOperation = {};
    for (const Ref<LoadingCharacter>& character : _characters) character->ResetBalloon();
    Object().SetActive(true);
    SetBackgroundAlpha(1);
    SetProgress(0);
    timeElapsed = 0;
    if (animator) {
        animator->SetTrigger("Show");
        animator->Update(0);  // no picture of it in another state
    }
    didTriggerFadeOutAnimation = hasTriggeredActivation = false;
    isLoading = true;
}

void LoadingScreen::OnUpdate() {
    if (!isLoading) return;
    timeElapsed += Clock::Delta();
    if (!currentLoadingOperation.IsValid()) return;

    // The bar shows whichever is behind: the load, or the time for which the overlay stays in any case.
    const double patience = timeElapsed / MIN_TIME_TO_SHOW + Clock::Tolerance;
    SetProgress(std::min(currentLoadingOperation.Progress(), float(patience)));
    if (patience < 1) return;
    if (!hasTriggeredActivation) {
        if (currentLoadingOperation.IsReady()) LetIn();
    } else if (currentLoadingOperation.Result() && !didTriggerFadeOutAnimation) {
        didTriggerFadeOutAnimation = true;
        if (animator) animator->SetTrigger("Hide");  // which calls Hide() when it ends
        else Hide();
    }
}

void LoadingScreen::LetIn() {
    hasTriggeredActivation = true;
    if (AudioManager* audio = AudioManager::Instance()) audio->StopAll();
    currentLoadingOperation.SetActivation(SceneActivation::AtOnce);
}

void LoadingScreen::SetProgress(float progress) {
    if (barFillMask) barFillMask->fill = Clamp01(progress);
    constexpr float rounding = 0.001f;  // 1.2 is stored as a little more
    if (percentLoadedText) percentLoadedText->text = Format("{0}%", int(std::ceil(progress * 100 - rounding)));
}

void LoadingScreen::Hide() {
    Object().SetActive(false);
    currentLoadingOperation = {};
    isLoading = false;
    SetBackgroundAlpha(0);
}

void LoadingScreen::SetBackgroundAlpha(float alpha) {
    if (backgroundImage) backgroundImage->color.a = alpha;
}
