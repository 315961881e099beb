/*
 * Makes a button for each activity of a level, gives it the look that the saved progress calls
 * for, and handles its taps. A first kind of tap opens the button's preview and closes the others;
 * a second one passes the activity on through Event_OpenActivity. The order of _buttons is that of
 * the indices, which LevelZone relies on to find a button by its index.
 */
#include "hub/pathway/pathway_button_manager.h"

#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "engine/base/log.h"
#include "hub/pathway/pathway_state_manager.h"

namespace Hub {

using namespace Engine;
using Player::PlayerManager;

void PathwayButtonManager::Describe(Fields& field) {
    FIELDS(field, _buttonPrefab, _buttonLwPrefab, _btnHolder, _levelColor);
}

// Making them

static PathwayButtonManager::BUTTON_STATE StateOf(int index, bool isViewed) {
    using enum PathwayButtonManager::BUTTON_STATE;
    const PlayerManager* player = PlayerManager::Instance();
    // With highest 3, places 0 to 2 are complete if viewed and otherwise available, 3 is
    // available, and 4 is disabled unless all are unlocked. Without a player highest is 0, so the
    // first place is open.
    const int highest = player ? player->GetPathwayHighest(PathwayStateManager::CURRENT_LEVEL) : 0;
    if (index < highest && isViewed) return COMPLETE;
    return HubGlobals::IS_UNLOCKED_ALL() || index <= highest ? AVAILABLE : DISABLED;
}

void PathwayButtonManager::CreateButtons(const Activities& activities) {
    _activities = activities;
    // A copy, because destroying the buttons takes them out of the list of children that would be
    // walked.
    const std::vector<SceneObject*> old(_btnHolder->Children().begin(), _btnHolder->Children().end());
    for (SceneObject* button : old) DestroyNow(button);
    _buttons.clear();
    for (const Ref<ActivityConfig>& activity : activities) {
        if (activity) {
            // The index is the number of buttons so far, so a null activity leaves no gap: A,
            // null, B become 0 and 1.
            InitializeButton(int(_buttons.size()), *activity);
        } else {
            Log::Error("[ButtonManager] Activity is null. Check the data assets for an empty cell.");
        }
    }
}

void PathwayButtonManager::InitializeButton(int index, ActivityConfig& activity) {
    const Template& source = activity.IsMeetLwGame() ? *_buttonLwPrefab : *_buttonPrefab;
    ActivityButton& button = *SceneObject::Create(source, _btnHolder.Get()).Get<ActivityButton>();
    // PathwayState_UserControl reads this number back when the activity opens, to save which place
    // the child is at.
    activity.SetOrderId(index);
    button.Init(index, activity, _levelColor);
    switch (StateOf(index, activity.Viewed())) {
        case BUTTON_STATE::DISABLED: button.ShowDisabled(); break;
        case BUTTON_STATE::COMPLETE: button.ShowCompleted(); break;
        case BUTTON_STATE::AVAILABLE: break;  // as it is
    }
    if (activity.IsNew()) button.ShowNewContentParticles();
    _taps.To(button.Event_ButtonClickLaunchActivity, this, &PathwayButtonManager::OnButtonClickLaunch);
    _taps.To(button.Event_ButtonClickShowPreview, this, &PathwayButtonManager::OnButtonClickPreview);
    _buttons.emplace_back(button);
}

// Only forgets the buttons. LevelZone::DeleteButtons destroys their objects first, while the list
// still leads to them.
void PathwayButtonManager::Reset() {
    _buttons.clear();
    _activities.clear();
}

// Taps

void PathwayButtonManager::HideButtonPreviews(const ActivityButton* selected) {
    for (const Ref<ActivityButton>& button : _buttons) {
        if (button.Get() != selected) button->HideSelected();
    }
}

// Two hands tap two places at once: the child is at the one that opens, and earns what comes after that.
void PathwayButtonManager::OnButtonClickPreview(ActivityButton& button) {
    if (LoadingScreen::IsShown()) return;
    HideButtonPreviews(&button);
    button.ShowSelected();
    PlayerManager* player = PlayerManager::Instance();
    if (followsTaps && player) player->PathwaySetIndex(button.Index, PathwayStateManager::CURRENT_LEVEL);
}

void PathwayButtonManager::OnButtonClickLaunch(ActivityConfig& activity) {
    if (LoadingScreen::IsShown()) return;
    Event_OpenActivity.Raise(activity);
    // No button equals null, so this closes all the previews.
    HideButtonPreviews(nullptr);
}

}  // namespace Hub
