/*
 * Runs the painting screen: opens it, puts letter characters and stickers down, loads a
 * background, and saves the result to the device's gallery. PictureChange clears _isKept and
 * CaptureImage sets it again; leaving saves only while it is false. A save by button goes from
 * HandleSaveImage through CaptureImage, SaveImageToCameraRoll and Save to HandleImageSaveComplete,
 * which shows the outcome. A save on leaving shares the capture but shows no window.
 */
#include "games/painting/painting_activity.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/base/log.h"
#include "engine/device/gallery.h"
#include "engine/draw/camera.h"
#include "engine/scene/scenes.h"
#include "engine/text/date_text.h"
#include "engine/time/clock.h"
#include "games/painting/canvas/painting_brush_controller.h"
#include "games/painting/menus/painting_main_menu.h"
#include "games/painting/painting_item.h"
#include "hub/analytics_helper.h"
#include "hub/hub_globals.h"

namespace Painting {

using namespace Engine;
namespace HubGlobals = Hub::HubGlobals;
using Tidewell::Audio::AudioManager;

static const Registered<PaintingActivity, PaintingActivityCopy> registered;

void PaintingActivityCopy::Describe(Fields& field) {
    FIELDS(field, saveAuthoriseTitle, saveAuthoriseBody, saveSuccessTitle, saveErrorTitle, saveErrorBody);
}

void PaintingActivity::Describe(Fields& field) {
    FIELDS(field, m_copyObject, m_saveAuthoriseTitleText, m_saveAuthoriseBodyText, m_saveErrorBodyText,
           m_saveSuccessTitleText, m_paintingBrushController, m_paintingMainMenu, m_duruzivovazContainer,
           m_stickerContainer, m_letterlingPrefab, m_stickerPrefab, m_dragZone, m_cameraCapture, m_paintingBackground,
           m_saveAuthorisePopover, m_saveErrorPopover, m_saveSuccessPopover, m_overlayImage, _photo, m_voInstruction,
           m_voFeedback, m_voAskForHelp, _music);
    field.Method("HandleSaveImage", this, &PaintingActivity::HandleSaveImage);
    field.Method("HandleSavePermissionRequest", this, &PaintingActivity::HandleSavePermissionRequest);
    field.Method("HandleBack", this, &PaintingActivity::HandleBack);
    field.Method("DoLoadPaintingScene", this, &PaintingActivity::DoLoadPaintingScene);
}

void PaintingActivity::OnCreated() {
    inst = this;
    m_paintingBackground->color.a = 0;
    m_paintingBackground->picture = nullptr;
    SetCopy();
}

void PaintingActivity::SetCopy() {
    if (!m_copyObject) return;
    m_saveAuthoriseTitleText->text = m_copyObject->saveAuthoriseTitle;
    m_saveAuthoriseBodyText->text = m_copyObject->saveAuthoriseBody;
    m_saveErrorBodyText->text = m_copyObject->saveErrorBody;
    m_saveSuccessTitleText->text = m_copyObject->saveSuccessTitle;
}

void PaintingActivity::OnEnabled() {
    m_overlayImage->color.a = 1;
    SetActivityState(PaintingActivityStates::Painting);
    Listen(PaintingEvents::PictureChange, &PaintingActivity::HandlePictureChange);
    Tween::Alpha(m_overlayImage.Get(), 0, 0.5f);
    CallLater(0.5f, &PaintingActivity::DoDisableOverlay);
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogPaintingEnter();
}

void PaintingActivity::DoDisableOverlay() { m_overlayImage->Object().SetActive(false); }

void PaintingActivity::OnFirstFrame() {
    AudioManager::Music(_music);
    CallLater(1, &PaintingActivity::PlayInstructionVO);
}

void PaintingActivity::OnDisabled() {
    m_backgroundSpriteLoadHandle.Release();
    if (auto analytics = AnalyticsHelper::Instance()) analytics->LogPaintingDuration();
}

void PaintingActivity::SetActivityState(PaintingActivityStates state) {
    m_activityState = state;
    PaintingEvents::StateChange.Raise(state);
}

void PaintingActivity::PlayInstructionVO() {
    // Skipped when a background was chosen in the second before this call, an empty one included.
    if (!m_backgroundSelected) AudioManager::Say(m_voInstruction);
}
void PaintingActivity::PlayFeedbackVO() { AudioManager::Say(m_voFeedback); }
void PaintingActivity::PlayAskForHelpVO() { AudioManager::Say(m_voAskForHelp); }

// What lies on the picture

SceneObject& PaintingActivity::Put(const Ref<Template>& item, SceneObject& container, Vec2 position) {
    SceneObject& object = SceneObject::Create(*item, &container);
    // The point is on the screen. Vec2 drops the depth that ToWorld gives, so that the item lies
    // at depth 0.
    object.SetPosition({Vec2(Camera::Main()->ToWorld(position)), 0});
    CallLater(1, &PaintingActivity::PlayFeedbackVO);
    PaintingEvents::PictureChange.Raise();
    return object;
}

void PaintingActivity::CreateLetterling(const std::string& reference, Vec2 position) {
    SceneObject& item = Put(m_letterlingPrefab, *m_duruzivovazContainer, position);
    item.Get<PaintingLetterling>()->Initalise(reference, *m_dragZone);
}

void PaintingActivity::CreateSticker(FavouriteThingAsset& favouriteThingAsset, Vec2 position) {
    SceneObject& item = Put(m_stickerPrefab, *m_stickerContainer, position);
    item.Get<PaintingSticker>()->Initalise(favouriteThingAsset, *m_dragZone);
}

void PaintingActivity::CreateSticker(Picture& sprite, Vec2 position) {
    SceneObject& item = Put(m_stickerPrefab, *m_stickerContainer, position);
    item.Get<PaintingSticker>()->Initalise(sprite, *m_dragZone);
}

void PaintingActivity::SetPaintingBackground(const AssetReference& spriteReference) {
    m_backgroundSelected = true;
    m_paintingMainMenu->ResetToPainting();
    if (!spriteReference.IsValid()) return;
    // The new load starts before the old handle is let go. Releasing that one makes it invalid,
    // which ends a ShowBackground still waiting for the earlier choice, so a slow load can't
    // replace a later one.
    const LoadHandle before = m_backgroundSpriteLoadHandle;
    m_backgroundSpriteLoadHandle = Load<Picture>(this, spriteReference);
    before.Release();
    Start(ShowBackground(m_backgroundSpriteLoadHandle, spriteReference.Key()));
}

// Takes the handle and the key by value: the task goes on after SetPaintingBackground has
// returned, and the member may hold another load by then.
Task<> PaintingActivity::ShowBackground(LoadHandle load, std::string key) {
    co_await load.WhenDone();
    if (!load.IsValid()) co_return;  // another one has been chosen meanwhile
    auto* picture = load.Get<Picture>();
    if (!picture) {
        Log::Error(this, "Unable to load Addressable Asset background Sprite: {0}", key);
        co_return;
    }
    m_paintingBackground->picture = picture;
    Tween::Alpha(m_paintingBackground.Get(), 1, 1).Ease(Ease::InOutSine);
    CallLater(1, &PaintingActivity::PlayFeedbackVO);
}

// Saving

void PaintingActivity::HandleSaveImage() {
    if (_isSaving) return;
    const GalleryPermission permission = Gallery::Permission();
    Log::Info("[PaintingActivity] Permission: {0}", permission);
    if (permission == GalleryPermission::Granted) {
        // Set before the capture, because the callback runs inside it and starts Save, which
        // clears the flag. Until then further presses are ignored.
        _isSaving = true;
        CaptureImage(Callback<Pixels>(this, &PaintingActivity::SaveImageToCameraRoll));
        return Flash();
    }
    CallLater(1, &PaintingActivity::PlayAskForHelpVO);
    (permission == GalleryPermission::ShouldAsk ? m_saveAuthorisePopover : m_saveErrorPopover)->Show();
}

void PaintingActivity::HandleSavePermissionRequest() {
    Gallery::AskPermission();
    // Hidden first, since HandleSaveImage reads the permission afresh and shows this window again
    // if it is still ShouldAsk.
    m_saveAuthorisePopover->Hide();
    HandleSaveImage();
}

void PaintingActivity::CaptureImage(const Callback<Pixels>& callback) {
    m_paintingMainMenu->LeaveMenus();  // takes the frames off what lies on the picture
    // An item just put down starts at scale 0 and grows for half a second; finishing its tween
    // puts it on the photo at full size. This comes after LeaveMenus, so that tweens started there
    // are finished too.
    Tween::CompleteAllWithin(m_dragZone->Object());
    // Set before the result is known, so that leaving meanwhile doesn't save the same picture
    // twice; a failed save by button takes it back.
    _isKept = true;
    m_cameraCapture->Capture(callback);
}

void PaintingActivity::Flash() {
    m_overlayImage->Object().SetActive(true);
    m_overlayImage->color.a = 1;
    Tween::Alpha(m_overlayImage.Get(), 0, 0.5f);
    CallLater(0.5f, &PaintingActivity::DoDisableOverlay);
}

static Task<std::string> SaveToGallery(Pixels picture) {
    const std::string name = "painting_" + DateText(Clock::LocalNow(), "yyyyMMddHHmmssfff") + "_.png";
    return Gallery::Save(std::move(picture), "duruzivovaz", name);
}

void PaintingActivity::SaveImageToCameraRoll(Pixels picture) {
    Log::Info("[PaintingActivity] Saving Image to Camera Roll");
    // The member owns the photo that the window shows, until the next one takes its place. The
    // pixels are needed here, so they are moved into Save only afterwards.
    m_saveTexture = std::make_unique<Painted>(picture);
    _photo->picture = m_saveTexture->GetPicture();
    Start(Save(std::move(picture)));
}

Task<> PaintingActivity::Save(Pixels picture) {
    const std::string path = co_await SaveToGallery(std::move(picture));
    // Cleared whether or not the path is empty, so that a failed save can be tried again.
    _isSaving = false;
    HandleImageSaveComplete(!path.empty(), path);
}

void PaintingActivity::HandleImageSaveComplete(bool success, const std::string& path) {
    Log::Info("[PaintingActivity] Save Image Complete: {0}, {1}", success, path);
    (success ? m_saveSuccessPopover : m_saveErrorPopover)->Show();
    // Success doesn't set _isKept: if the child painted while the save ran, PictureChange has
    // cleared it, and leaving must save once more.
    if (success) return;
    _isKept = false;
    CallLater(1, &PaintingActivity::PlayAskForHelpVO);  // a child can't read the window
}

// Leaving

void PaintingActivity::HandleBack() {
    // If the change is refused, the child stays here, so neither the sound nor the picture is
    // touched.
    if (!LoadingScreen::ChangeTo(EnumName(HubGlobals::SceneNames::hub_main_menu))) return;
    AudioManager::Silence();
    KeepImage();
}

void PaintingActivity::DoLoadPaintingScene() {
    const std::string album = EnumName(HubGlobals::SceneNames::StickerBookActivity);
    if (!LoadingScreen::CanOpen(album)) return;
    // A call left from OnEnabled or Flash would switch the overlay off while it covers the change.
    // After a flash at 0 s and leaving at 0.3 s, it would come at 0.5 s, before the fade ends at
    // 0.55 s.
    CancelCalls(&PaintingActivity::DoDisableOverlay);
    m_overlayImage->Object().SetActive(true);
    Tween::Alpha(m_overlayImage.Get(), 1, 0.25f);
    Scenes::Load(album);
    KeepImage();
}

// Without a question or a window: whoever leaves is on its way already.
void PaintingActivity::KeepImage() {
    if (_isKept || Gallery::Permission() != GalleryPermission::Granted) return;
    // Uses no member once the photo is taken, as the screen may be gone before the save ends. No
    // result is looked at, so a failure leaves _isKept true.
    CaptureImage(Callback<Pixels>(this, [](Pixels picture) { SaveToGallery(std::move(picture)); }));
}

}  // namespace Painting
