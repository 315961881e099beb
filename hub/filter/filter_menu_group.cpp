/*
 * Builds the buttons of one row from a list of activities and passes their clicks on as its own
 * event. An empty list switches the row off.
 */
#include "hub/filter/filter_menu_group.h"

namespace Hub {

using namespace Engine;

static const Registered<FilterMenuGroup> registered;

void FilterMenuGroup::Describe(Fields& field) { FIELDS(field, _activityHolder, _color, _borders); }

void FilterMenuGroup::OnCreated() {
    for (const Ref<Image>& border : _borders) border->color = _color;
}

void FilterMenuGroup::Init(const Activities& activities, const Template& thumbnailPrefab, int currentItemCount) {
    Object().SetActive(!activities.empty());
    for (const Ref<ActivityConfig>& activity : activities) {
        auto button = SceneObject::Create(thumbnailPrefab, _activityHolder.Get()).Get<FilterMenuContentButton>();
        button->Init(*activity, _color, currentItemCount++);
        // Read after Init, which gives stories another size. The last button's size stands for the
        // whole row.
        _pictureSize = button->Get<Rect>()->Size();
        button->Event_Click.Add(this, &FilterMenuGroup::Relay);
        _activityButtons.emplace_back(button);
    }
}

void FilterMenuGroup::Resize(float scale) {
    for (const Ref<FilterMenuContentButton>& button : _activityButtons) {
        // The scale applies to the stored size, not the present one, so repeated calls don't add
        // up.
        button->Get<Rect>()->SetSize(_pictureSize * scale);
    }
}

void FilterMenuGroup::UpdateViewed() {
    for (const Ref<FilterMenuContentButton>& button : _activityButtons) button->UpdateViewed();
}

}  // namespace Hub
