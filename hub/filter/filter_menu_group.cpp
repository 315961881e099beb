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

// Pictures are smaller where there are many of them, and larger in a row that stands alone.
static float SizeOf(std::size_t pictures, float width, bool isOnlyRow) {
    constexpr float room = 1650, largest = 1.3f;
    return std::min(room / (width * float(pictures)), isOnlyRow ? largest : 1);
}

void FilterMenuGroup::Init(const Activities& activities, const Template& thumbnailPrefab, int currentItemCount,
                           bool isOnlyRow) {
    Object().SetActive(!activities.empty());
    for (const Ref<ActivityConfig>& activity : activities) {
        auto button = SceneObject::Create(thumbnailPrefab, _activityHolder.Get()).Get<FilterMenuContentButton>();
        button->Init(*activity, _color, currentItemCount++);
        auto area = button->Get<Rect>();
        area->SetSize(area->Size() * SizeOf(activities.size(), area->Size().x, isOnlyRow));
        button->Event_Click.Add(this, &FilterMenuGroup::Relay);
        _activityButtons.emplace_back(button);
    }
}

void FilterMenuGroup::UpdateViewed() {
    for (const Ref<FilterMenuContentButton>& button : _activityButtons) button->UpdateViewed();
}

}  // namespace Hub
