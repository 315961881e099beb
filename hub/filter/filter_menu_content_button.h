#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "hub/activity_config.h"

namespace Hub {

// A picture that stands for an activity, and opens it. Those that the child knows already have a mark.
class FilterMenuContentButton : public Engine::Component {
public:
    void Init(ActivityConfig& config, Engine::Color color, int index);  // index: its place in the whole menu, from 0
    void UpdateViewed() { _viewed->SetActive(_config->Viewed()); }

    Engine::Event<ActivityConfig&> Event_Click;

    void Describe(Engine::Fields& field) override;

private:
    void OnClick();
    void Tell() { Event_Click.Raise(*_config); }

    Engine::Ref<Engine::Image> _thumbnailImage, _thumbnailImageStories;
    Engine::Ref<Engine::SceneObject> _holderVideo, _holderStory;  // one of the two is seen: a story is a book
    std::vector<Engine::Ref<Engine::Image>> _changeColorList;     // take the colour of their row
    Engine::Ref<Engine::SceneObject> _viewed;
    Engine::AssetReference _soundClick;
    Engine::Vec2 _sizeOfStory;  // books stand upright
    Engine::Ref<ActivityConfig> _config;
};

}  // namespace Hub
