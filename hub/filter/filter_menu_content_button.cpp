/*
 * Shows one activity as a story or as a film-like picture, and reports a tap on it. Init has to
 * come first, because UpdateViewed and Tell use the activity that it stores. A tap plays its sound
 * and movement at once, while Event_Click follows a moment later.
 */
#include "hub/filter/filter_menu_content_button.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"

namespace Hub {

using namespace Engine;

static const Registered<FilterMenuContentButton> registered;

void FilterMenuContentButton::Describe(Fields& field) {
    FIELDS(field, _thumbnailImage, _thumbnailImageStories, _holderVideo, _holderStory, _changeColorList, _viewed,
           _soundClick);
    field("sizeOfStory", _sizeOfStory);
    field.Method("OnClick", this, &FilterMenuContentButton::OnClick);
}

void FilterMenuContentButton::Init(ActivityConfig& config, Color color, int index) {
    Log::Info("config={0}", config.Name());
    _config = &config;
    const bool isStory = config.GameType() == ActivityConfig::ActivityType::Story;
    _holderVideo->SetActive(!isStory);
    _holderStory->SetActive(isStory);
    (isStory ? _thumbnailImageStories : _thumbnailImage)->picture = config.Thumbnail();
    if (isStory) Get<Rect>()->SetSize(_sizeOfStory);
    for (const Ref<Image>& image : _changeColorList) image->color = color;
    UpdateViewed();

    // They arrive one after the other.
    Object().SetLocalScale(0);
    // The sixth button, index 5, starts after 0.2 + 0.06 * 5 = 0.5 seconds.
    Tween::Scale(&Object(), 1, 0.4f).Ease(Ease::OutBack).Delay(0.2f + 0.06f * float(index));
}

void FilterMenuContentButton::OnClick() {
    // A second tap before Tell has run is dropped, so the activity isn't opened twice.
    if (IsCallWaiting(&FilterMenuContentButton::Tell)) return;
    Tidewell::Audio::AudioManager::Sound(_soundClick);
    // The button itself is still springing back from the finger.
    SceneObject& face = _holderStory->IsActive() ? *_holderStory : *_holderVideo;
    Tween::StopAll(&face);
    // A stopped movement may leave the face half grown, so it starts from 1 again.
    face.SetLocalScale(1);
    Tween::Scale(&face, 1.05f, 0.1f).Ease(Ease::OutQuad).ThereAndBack();
    CallLater(0.1f, &FilterMenuContentButton::Tell);
}

}  // namespace Hub
