#include "games/halloween/menu/holiday_menu_button.h"

namespace TC::World::Halloween {

using namespace Engine;

static const Registered<HolidayMenuButton> registered;

void HolidayMenuButton::Describe(Fields& field) {
    field("_contentType", _contentType);
    field("_thumbnail", _thumbnail);
    field("_gameSceneAssetReference", _gameSceneAssetReference);
    field("_videoID", _videoID);
    field("_videoIDUK", _videoIDUK);
    field("_thumbnailImage", _thumbnailImage);
    field("_button", _button);
    field.Method("OnPress", this, &HolidayMenuButton::OnPress);
}

void HolidayMenuButton::Setup() {
    if (_thumbnailImage) _thumbnailImage->picture = _thumbnail;
    _button->SetActive(_contentType != ContentType::Empty);
}

}  // namespace TC::World::Halloween
