/*
 * Puts a button's thumbnail on its image and switches off the part that can be pressed when the
 * content is Empty; _thumbnailImage may be left out, but _button must be set.
 */
#include "games/halloween/menu/holiday_menu_button.h"

namespace TC::World::Halloween {

using namespace Engine;

static const Registered<HolidayMenuButton> registered;

void HolidayMenuButton::Describe(Fields& field) {
    FIELDS(field, _contentType, _thumbnail, _gameSceneAssetReference, _videoID, _videoIDUK, _thumbnailImage, _button);
    field.Method("OnPress", this, &HolidayMenuButton::OnPress);
}

void HolidayMenuButton::Setup() {
    if (_thumbnailImage) _thumbnailImage->picture = _thumbnail;
    _button->SetActive(_contentType != ContentType::Empty);
}

}  // namespace TC::World::Halloween
