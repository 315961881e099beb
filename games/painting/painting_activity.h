#pragma once
#include <memory>
#include <string>

#include "engine/data/loading.h"
#include "engine/draw/painted.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text/text.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "games/painting/paintin_camera_capture.h"
#include "games/painting/painting_events.h"
#include "games/painting/painting_popover.h"

class FavouriteThingAsset;

namespace Painting {

class PaintingBrushController;
class PaintingMainMenu;

// What grown-ups read when a picture is saved.
class PaintingActivityCopy : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    std::string saveAuthoriseTitle = "Parents!";
    std::string saveAuthoriseBody = "To be able to save artwork to your device we need your permission to do so.";
    std::string saveSuccessTitle = "Artwork saved!";
    std::string saveErrorTitle = "Parents!";
    std::string saveErrorBody =
        "An error has occured while trying to save your artwork. Please goto Settings on your device and ensure we are "
        "able to save to your Photos.";
};

// The atelier: a sheet to paint on, pictures to colour in, letter characters and stickers to put on it. What the child
// has made goes to the device's pictures, at the latest when it leaves; nothing else keeps it.
class PaintingActivity : public Engine::Component {
public:
    static inline Engine::Ref<PaintingActivity> inst;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnQuit() override { KeepImage(); }
    void OnDisabled() override;

    PaintingActivityStates state() const { return m_activityState; }
    void SetActivityState(PaintingActivityStates state);
    PaintingBrushController& brushController() const { return *m_paintingBrushController; }
    PaintingMainMenu& mainMenu() const { return *m_paintingMainMenu; }

    // Put down at a point of the screen.
    void CreateLetterling(const std::string& reference, Engine::Vec2 position);
    void CreateSticker(FavouriteThingAsset& favouriteThingAsset, Engine::Vec2 position);
    void CreateSticker(Engine::Picture& sprite, Engine::Vec2 position);

    void SetPaintingBackground(const Engine::AssetReference& spriteReference);  // an empty one: the sheet stays white

    void HandleSaveImage();
    void HandleSavePermissionRequest();
    void HandleBack();
    void DoLoadPaintingScene();  // the sticker book, in spite of its name

private:
    void SetCopy();
    void DoDisableOverlay();
    void PlayInstructionVO();
    void PlayFeedbackVO();
    void PlayAskForHelpVO();
    Engine::SceneObject& Put(const Engine::Ref<Engine::Template>& item, Engine::SceneObject& container,
                             Engine::Vec2 position);
    Engine::Task<> ShowBackground(Engine::LoadHandle load, std::string key);
    void HandlePictureChange() { _isKept = false; }
    void CaptureImage(const Engine::Callback<Engine::Pixels>& callback);
    void Flash();
    void SaveImageToCameraRoll(Engine::Pixels picture);
    Engine::Task<> Save(Engine::Pixels picture);
    void HandleImageSaveComplete(bool success, const std::string& path);
    void KeepImage();

    Engine::Ref<PaintingActivityCopy> m_copyObject;
    Engine::Ref<Engine::Text> m_saveAuthoriseTitleText, m_saveAuthoriseBodyText, m_saveErrorBodyText,
        m_saveSuccessTitleText;
    Engine::Ref<PaintingBrushController> m_paintingBrushController;
    Engine::Ref<PaintingMainMenu> m_paintingMainMenu;
    Engine::Ref<Engine::SceneObject> m_duruzivovazContainer, m_stickerContainer;
    Engine::Ref<Engine::Template> m_letterlingPrefab, m_stickerPrefab;
    Engine::Ref<Engine::Rect> m_dragZone;  // items that are let go outside are gone
    Engine::Ref<PaintinCameraCapture> m_cameraCapture;
    Engine::Ref<Engine::Sprite> m_paintingBackground;
    Engine::Ref<PaintingPopover> m_saveAuthorisePopover, m_saveErrorPopover, m_saveSuccessPopover;
    Engine::Ref<Engine::Image> m_overlayImage;  // covers the screen while it opens, and flashes for a photo
    Engine::Ref<Engine::Image> _photo;          // on the window that says that it is saved
    Engine::AssetReference m_voInstruction, m_voFeedback, m_voAskForHelp, _music;

    PaintingActivityStates m_activityState = PaintingActivityStates::Painting;
    Engine::LoadHandle m_backgroundSpriteLoadHandle;
    bool m_backgroundSelected = false;
    std::unique_ptr<Engine::Painted> m_saveTexture;  // the last photo
    bool _isSaving = false;
    bool _isKept = true;  // in the device's pictures, as it is now
};

}  // namespace Painting
