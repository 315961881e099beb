#pragma once
#include <vector>

#include "engine/scene/template.h"
#include "hub/filter/filter_menu_content_button.h"

namespace Hub {

// A row of the menu, in a colour of its own. One that has nothing to show isn't there.
class FilterMenuGroup : public Engine::Component {
public:
    void Init(const Activities& activities, const Engine::Template& thumbnailPrefab, int currentItemCount);
    void Resize(float scale);  // 1: pictures have their own size
    void UpdateViewed();

    int ActivityCount() const { return int(_activityButtons.size()); }
    Engine::Vec2 PictureSize() const { return _pictureSize; }  // their own

    Engine::Event<ActivityConfig&> Event_ContentButtonClick;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    void Relay(ActivityConfig& config) { Event_ContentButtonClick.Raise(config); }

    Engine::Ref<Engine::SceneObject> _activityHolder;
    Engine::Color _color;
    std::vector<Engine::Ref<Engine::Image>> _borders;  // what is painted in it
    std::vector<Engine::Ref<FilterMenuContentButton>> _activityButtons;
    Engine::Vec2 _pictureSize;
};

}  // namespace Hub
