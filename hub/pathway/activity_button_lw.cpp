/*
 * Shows a letter on a pathway button, as a shadow with an outline or in full colour. Init lets the
 * base set the button up, then starts a separate load for each of the four sprites, and Show fits
 * each picture once it arrives. The state methods switch sprites on and off and don't touch the
 * pictures, so they needn't wait for the loads.
 */
#include "hub/pathway/activity_button_lw.h"

namespace Hub {

using namespace Engine;

static const Registered<ActivityButtonLw> registered;

void ActivityButtonLw::Describe(Fields& field) {
    ActivityButton::Describe(field);
    FIELDS(field, _iconBoarder, _iconDisabled, _iconOutline, _iconColour);
}

void ActivityButtonLw::Init(int index, ActivityConfig& activity, Color levelColor) {
    Begin(index, activity, levelColor);
    // Without a featured letter no picture is loaded, and the sprites stay as they were.
    if (activity.FeaturedLetters().empty()) return;
    const std::string& letter = activity.FeaturedLetters().front();
    Start(LoadPicture(_iconBoarder, letter + "_mask"));
    Start(LoadPicture(_iconDisabled, letter + "_mask"));
    Start(LoadPicture(_iconOutline, letter + "_outline"));
    Start(LoadPicture(_iconColour, letter));
    _iconColour->Object().SetActive(true);
}

// Some of them are larger, and turn about another point, since a child paints them. Here all look the same.
static void Show(Sprite& icon, Picture& picture) {
    constexpr float height = 450;  // pixels
    const float scale = height / picture.size.y;
    icon.picture = &picture;
    // The outline shrinks with the object, so it is enlarged beforehand: a picture 900 high gets
    // scale 0.5, and an outline of 2 becomes 4. This changes the stored value, so call it once for
    // each icon.
    icon.look.outline /= scale;
    icon.Object().SetLocalScale(scale);
    icon.Object().SetLocalPosition((picture.pivot - Vec2(0.5f, 0.5f)) * picture.size * (scale / PixelsPerUnit));
}

Task<> ActivityButtonLw::LoadPicture(Ref<Sprite> icon, std::string letter) {
    const AssetReference key("Assets/_App/Games/PaintingActivity/Textures/Duruzivovaz/painting_letterling_" + letter);
    const LoadHandle load = Load<Picture>(this, key);
    // Kept before the wait, so that the button also holds a load that is still running.
    _addressablesToUnload.push_back(load);
    co_await load.WhenDone();
    if (auto* picture = load.Get<Picture>()) Show(*icon, *picture);
}

void ActivityButtonLw::ShowCharacter(bool isShown) const {
    _iconDisabled->Object().SetActive(!isShown);
    _iconOutline->Object().SetActive(!isShown);
    _iconColour->Object().SetActive(isShown);
}

void ActivityButtonLw::ShowSelected() {
    ActivityButton::ShowSelected();
    ShowCharacter(true);
}

void ActivityButtonLw::ShowDisabled() {
    SetAsleep(true);
    SetInteractive(false);
    ShowCharacter(false);
}

void ActivityButtonLw::ShowCompleted() {
    _stateCompleted->SetActive(true);
    ShowCharacter(true);
}

}  // namespace Hub
