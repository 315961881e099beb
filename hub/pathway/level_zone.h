#pragma once
#include "engine/scene/path.h"
#include "hub/pathway/pathway_button_manager.h"

namespace Hub {

// The path of a level and the places on it, at even distances.
class LevelZone : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnDestroyed() override { _pathwayButtonManager.Destroy(); }

    void Init();  // makes and places the buttons and raises Event_Ready
    Engine::Event<> Event_Ready;

    ActivityButton* GetButtonForActivity(int index) const;  // null, with a message, when there is none
    int ActivityCount() const { return int(_pathwayButtonManager.Buttons().size()); }
    PathwayButtonManager& ButtonManager() { return _pathwayButtonManager; }

    // For whoever lays out a level.
    void CreateAndPositionButtons();
    void DeleteButtons();

    Engine::Vec3 PlaceOf(float index) const;  // in the world; 0.5 is between the first and the second place
    float DistanceOf(float index) const { return _pathOffset + _pathSpacing * index; }
    const Engine::Path& GetPath() const { return *_path; }

private:
    void PositionButtons() const;

    std::vector<Engine::Ref<ActivityStepList>> _activitySteps;
    PathwayButtonManager _pathwayButtonManager;
    Engine::Ref<Engine::Path> _path;
    float _pathOffset = 0, _pathSpacing = 1;
};

}  // namespace Hub
