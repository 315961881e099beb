#include "hub/filter/filter_menu_group.h"

#include <algorithm>

namespace Hub {

using namespace Engine;

static const Registered<FilterMenuGroup> registered;

void FilterMenuGroup::Describe(Fields& field) {
    field("_activityHolder", _activityHolder);
    field("_color", _color);
    field("_borders", _borders);
}

void FilterMenuGroup::OnCreated() {
    for (const Ref<Image>& border : _borders) border->color = _color;
}

// How much larger pictures can be that stand alone, so that all of them are seen at once.
static float Enlargement(std::size_t pictures, float width) {
    constexpr float room = 1700, most = 1.3f;
    return std::clamp(room / (width * float(pictures)), 1.f, most);
}

void FilterMenuGroup::Init(const Activities& activities, const Template& thumbnailPrefab, int currentItemCount,
                           bool isOnlyRow) {
    Object().SetActive(!activities.empty());
    for (const Ref<ActivityConfig>& activity : activities) {
        auto button = SceneObject::Create(thumbnailPrefab, _activityHolder.Get()).Get<FilterMenuContentButton>();
        button->Init(*activity, _color, currentItemCount++);
        if (isOnlyRow) {
            auto area = button->Get<Rect>();
            area->SetSize(area->Size() * Enlargement(activities.size(), area->Size().x));
        }
        button->Event_Click.Add(this, &FilterMenuGroup::Relay);
        _activityButtons.emplace_back(button);
    }
}

void FilterMenuGroup::UpdateViewed() {
    for (const Ref<FilterMenuContentButton>& button : _activityButtons) button->UpdateViewed();
}

}  // namespace Hub
