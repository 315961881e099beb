/*
 * Carries the overlay from one scene to the next as a small state machine. ChangeTo() starts the
 * load and hands it to Show(), which resets the state; OnUpdate() then asks the load for its
 * progress, lets the new scene in through LetIn() once it is ready and the minimum time is over,
 * and closes the overlay when the scene is there. A load of its own that fails goes through
 * GoBack(). Every path ends in Hide(), which also clears the load.
 */
#include "core/loading/loading_screen.h"

#include <cmath>

#include "core/audio/audio_manager.h"
#include "engine/app/app.h"
#include "engine/base/log.h"
#include "engine/text/format.h"
#include "engine/time/clock.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<LoadingScreen> registered;

void LoadingScreen::Describe(Fields& field) {
    FIELDS(field, backgroundImage, backgroundLW, barFillMask, percentLoadedText, iconWheel, _characters,
           hideProgressBar, hideSpinnyWheel, hidePercentageText);
    field.Method("Hide", this, &LoadingScreen::Hide);
}

void LoadingScreen::OnCreated() {
    // A second overlay goes before it touches Instance, so the first one keeps its load and its
    // state.
    if (Instance) return Destroy(&Object());
    Instance = this;
    _firstScene = Scenes::Active()->Name();
    Scenes::Keep(Object());
    animator = Get<Animator>();
    if (barFillMask) barFillMask->Object().Parent()->SetActive(!hideProgressBar);
    if (percentLoadedText) percentLoadedText->Object().SetActive(!hidePercentageText);
    if (backgroundLW) backgroundLW->Object().SetActive(true);
    if (iconWheel) iconWheel->SetActive(!hideSpinnyWheel);
    for (const Image* image : Object().GetAllInChildren<Image>(true)) {
        if (image->picture) _pictures.emplace_back(image->picture->GetResident(), Sharpness::Half);
    }
    SetProgress(0);
    Hide();
}

bool LoadingScreen::CanOpen(std::string_view scene) {
    if (!Scenes::Exists(scene)) {
        Log::Info("[LoadingScreen] There is no scene {0}: the child stays here", scene);
        return false;
    }
    if (Instance && Instance->IsLeaving()) {
        Log::Info("[LoadingScreen] The child is on its way elsewhere: {0} stays closed", scene);
        return false;
    }
    return true;
}

bool LoadingScreen::ChangeTo(std::string_view scene) {
    if (!CanOpen(scene)) return false;
    // The load comes before the overlay: where there is no Instance, the change goes on without
    // one, and nothing here holds its activation back.
    const SceneLoad load = Scenes::Load(scene);
    if (Instance) {
        Instance->Show(load);
        // This must come after Show(), which sets the flag to false for loads from elsewhere.
        Instance->_isOwnLoad = true;
    }
    AudioManager::Hush();
    return true;
}

// A failed load no longer counts as leaving. GoBack() needs that, because its own ChangeTo() would
// otherwise be refused by CanOpen().
bool LoadingScreen::IsLeaving() const {
    return isLoading && _isOwnLoad && !hasTriggeredActivation && currentLoadingOperation.IsValid() &&
           !currentLoadingOperation.HasFailed();
}

void LoadingScreen::Show(SceneLoad load) {
    load.SetActivation(SceneActivation::WhenAsked);
    Show();
    // Stored last, because Show() without a load empties this field.
    currentLoadingOperation = std::move(load);
}

void LoadingScreen::Show() {
    currentLoadingOperation = {};
    _isOwnLoad = false;
    for (const Ref<LoadingCharacter>& character : _characters) {
        if (character) character->ResetBalloon();
    }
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
    // Without a load the caller sets the progress and hides the overlay; there is nothing to ask
    // below.
    if (currentLoadingOperation == SceneLoad()) return;
    if (!currentLoadingOperation.IsValid()) return Hide();  // another load has come in its place
    if (_isOwnLoad && currentLoadingOperation.HasFailed()) return GoBack();

    SetProgress(currentLoadingOperation.Progress());
    // The tolerance is for sums of frame times that end a hair below the limit: without it, sixty
    // frames of a sixtieth second could need one more.
    if (timeElapsed + Clock::Tolerance < MIN_TIME_TO_SHOW) return;
    if (!hasTriggeredActivation) {
        if (currentLoadingOperation.IsReady()) LetIn();
    } else if (currentLoadingOperation.Result() && !didTriggerFadeOutAnimation) {
        // isLoading stays true until Hide(), so this branch is reached again in later frames; the
        // flag keeps the trigger to one.
        didTriggerFadeOutAnimation = true;
        if (animator) animator->SetTrigger("Hide");  // which calls Hide() when it ends
        else Hide();
    }
}

// From here IsLeaving() is false, so the new scene may ask for the next change. Sound ends before
// the activation, so that nothing the new scene starts is cut off.
void LoadingScreen::LetIn() {
    hasTriggeredActivation = true;
    AudioManager::Silence();
    currentLoadingOperation.SetActivation(SceneActivation::AtOnce);
}

void LoadingScreen::GoBack() {
    const std::string scene = Scenes::Active()->Name();
    if (scene != _firstScene) {
        // This loads the scene that is still active once more, with the overlay's time starting at
        // zero. If even that is refused, the overlay goes and the scene is left as it is.
        if (!ChangeTo(scene)) Hide();
        return;
    }
    Log::Error(this, "[LoadingScreen] There is no scene to go back to: the app ends");
    App::Quit(1);
}

void LoadingScreen::SetProgress(float progress) {
    if (barFillMask) barFillMask->fill = Clamp01(progress);
    constexpr float rounding = 0.001f;  // 1.2 is stored as a little more
    // Parts of a percent count as a whole one: 0.421 gives 42.099 and shows 43%, while 0 gives
    // -0.001 and shows 0%. The bar stops at full, but the text doesn't: 1.2 shows 120%.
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
