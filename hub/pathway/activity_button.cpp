/*
 * Drives one button on a level's path, from set-up through its looks to its taps. Init picks the
 * icon by the activity's type and then calls Begin, which stores the activity and resets the
 * looks. The button doesn't open its preview when tapped: it raises an event and leaves it to the
 * listener to call ShowSelected. Whether the preview object is switched on decides if a tap asks
 * for the preview or launches the activity.
 */
#include "hub/pathway/activity_button.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/tween/tween.h"

namespace Hub {

using namespace Engine;

static const Registered<ActivityButton> registered;

void ActivityButton::Describe(Fields& field) {
    FIELDS(field, _stateCompleted, _stateAsleep, _iconVideos, _iconVideosBorder, _iconStories, _iconStoriesBorder,
           _iconSongs, _iconSongsBorder, _iconGames, _iconGamesBorder, _previewHolder, _previwThumbnailHolderVideo,
           _previwThumbnailHolderStory, _particlesCompleted, _particlesUnlocked, _particlesNew, _coloredItems, _type,
           _sfxTap);
}

// Setting up

void ActivityButton::Begin(int index, ActivityConfig& activity, Color levelColor) {
    // The activity and the colour are stored first because SetAsleep and SetThumbnail below read
    // them.
    Index = index;
    _activity = activity;
    _levelColor = levelColor;
    Object().Rename(Format("Button - Activity {0}/{1}/{2}", activity.GameType(), activity.Name(), activity.Level()));
    _previewHolder->SetActive(false);
    _stateCompleted->SetActive(false);
    SetAsleep(false);
    SetThumbnail();
    _isInteractive = true;
}

void ActivityButton::Init(int index, ActivityConfig& activity, Color levelColor) {
    // Set before Begin, whose SetThumbnail chooses the frame by it.
    _type = int(activity.GameType());
    // The order must match the numbers of GameType, for the type is used as the index: 0 film, 1
    // story, 2 song, 3 game.
    _icons = {_iconVideos, _iconStories, _iconSongs, _iconGames};
    _iconBorders = {_iconVideosBorder, _iconStoriesBorder, _iconSongsBorder, _iconGamesBorder};
    const auto type = std::size_t(activity.GameType());
    // A negative type is caught too, as the cast makes it a huge number. The loop below then
    // matches nothing and hides every icon.
    if (type >= _icons.size()) Log::Error(this, "No option set in switch statement.");
    for (std::size_t i = 0; i < _icons.size(); ++i) {
        _icons[i]->Object().SetActive(i == type);
        _iconBorders[i]->Object().SetActive(i == type);
    }
    Begin(index, activity, levelColor);
}

void ActivityButton::SetAsleep(bool isAsleep) const {
    // Asleep means 45 percent of the way to white: a channel of 0.2 becomes 0.2 + 0.8 * 0.45 =
    // 0.56.
    const Color color = isAsleep ? Lerp(_levelColor, Color::White, 0.45f) : _levelColor;
    for (const Ref<Sprite>& item : _coloredItems) item->color = color;
    _stateAsleep->SetActive(isAsleep);
}

void ActivityButton::SetThumbnail() const {
    const bool isStory = _type == 1;
    _previwThumbnailHolderStory->Object().SetActive(isStory);
    _previwThumbnailHolderVideo->Object().SetActive(!isStory);
    Picture* thumbnail = _activity->Thumbnail();
    if (!thumbnail) Log::Error(this, "[ActivityButton] Thumbnail is null: {0}!", _activity->Key());
    // Both frames get the picture though only one is visible. Without a thumbnail they keep the
    // picture they had.
    for (const Ref<Sprite>& frame : {_previwThumbnailHolderVideo, _previwThumbnailHolderStory}) {
        frame->color = Color::White;
        if (thumbnail) frame->picture = thumbnail;
    }
}

// Looks

void ActivityButton::SetIconColor(Color color) const {
    for (const Ref<Sprite>& icon : _icons) icon->color = color;
}

void ActivityButton::ShowSelected() {
    SetAsleep(false);
    ShowPreview(true);
    ShowEnabled();
}

void ActivityButton::HideSelected() {
    // A preview that is already off needs no closing animation.
    if (CheckIsActive()) ShowPreview(false);
}

// While closing, the preview stays switched on until it has shrunk. For those 0.2 seconds
// CheckIsActive still says yes, though HasOpenPreview already says no.
void ActivityButton::ShowPreview(bool isShown) {
    _hasOpenPreview = isShown;
    SceneObject* preview = _previewHolder.Get();
    // A closing still under way would otherwise work against the opening and switch the preview
    // off at its end.
    Tween::StopAll(preview);
    if (!isShown) {
        Tween::Scale(preview, 0, 0.2f).Ease(Ease::OutSine).Then(this, [preview] { preview->SetActive(false); });
        return;
    }
    // Only a preview that was off starts from nothing; one caught while closing grows on from the
    // size it has.
    if (!preview->IsSwitchedOn()) preview->SetLocalScale(0);
    preview->SetActive(true);
    Tween::Scale(preview, 1, 0.4f).Ease(Ease::OutBack);
}

void ActivityButton::ShowEnabled() {
    SetIconColor(Color::White);
    _isInteractive = true;
}

// Undone by ShowSelected, which restores the level's colour, the white icons and the taps.
void ActivityButton::ShowDisabled() {
    SetAsleep(true);
    SetIconColor(Color::Hex(0xCDCDCD));
    _isInteractive = false;
}

void ActivityButton::ShowCompleted() {
    _isComplete = true;
    _stateCompleted->SetActive(true);
    if (_particlesNew) _particlesNew->Object().SetActive(false);
}

void ActivityButton::ShowActiveWithParticles() {
    ShowSelected();
    _particlesUnlocked->Play();
}

void ActivityButton::ShowCompletedWithParticles() {
    ShowCompleted();
    _particlesCompleted->Play();
}

void ActivityButton::ShowNewContentParticles() {
    // No effect once ShowCompleted has run. In the other order ShowCompleted switches the
    // particles' object off, so a finished place doesn't advertise itself as new.
    if (!_isComplete && _particlesNew) _particlesNew->Play();
}

// Taps

void ActivityButton::OnPointerClick(PointerEvent&) {
    if (!_isInteractive) return;
    Tidewell::Audio::AudioManager::Sound(_sfxTap);
    PulseAnimationPreview();
    if (CheckIsActive()) {
        Event_ButtonClickLaunchActivity.Raise(*_activity);
    } else {
        // The short delay lets the pulse be seen before the listener reacts.
        CallLater(0.15f, &ActivityButton::RaiseShowPreview);
    }
}

void ActivityButton::PulseAnimationButton() {
    Tween::StopAll(&Object());
    // Back to full size before each pulse: the animation returns to where it began, so a tap in
    // mid-pulse, say at 1.03, would otherwise leave the button too large.
    Object().SetLocalScale(1);
    Tween::Scale(&Object(), 1.05f, 0.1f).Ease(Ease::OutQuad).ThereAndBack();
}

}  // namespace Hub
