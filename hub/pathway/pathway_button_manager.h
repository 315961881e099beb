#pragma once
#include "engine/scene/template.h"
#include "hub/pathway/activity_button.h"

namespace Hub {

// Makes the buttons of a level and hears their taps. What a button looks like follows from the child's progress.
class PathwayButtonManager : public Engine::Referable {
public:
    enum class BUTTON_STATE { COMPLETE = 0, DISABLED = 1, AVAILABLE = 3 };

    Engine::Event<ActivityConfig&> Event_OpenActivity;

    void Describe(Engine::Fields& field);
    void CreateButtons(const Activities& activities);
    void HideButtonPreviews(const ActivityButton* selected);  // all but that one
    void Reset();
    void Destroy() { _taps.End(); }  // hears no button any more

    // Whether a preview that the child opens is where it is from then on. While the path moves on by itself, its own
    // next place counts.
    bool followsTaps = false;

    const std::vector<Engine::Ref<ActivityButton>>& Buttons() const { return _buttons; }

private:
    void InitializeButton(int index, ActivityConfig& activity);
    void OnButtonClickPreview(ActivityButton& button);
    void OnButtonClickLaunch(ActivityConfig& activity);

    Engine::Ref<Engine::Template> _buttonPrefab, _buttonLwPrefab;
    Engine::Ref<Engine::SceneObject> _btnHolder;
    Engine::Color _levelColor;
    std::vector<Engine::Ref<ActivityButton>> _buttons;
    Activities _activities;
    Engine::Listening _taps;
};

}  // namespace Hub
