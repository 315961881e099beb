#pragma once
#include <optional>
#include <vector>

#include "advent/activity/activity.h"
#include "advent/house_entry_mode.h"
#include "advent/season/letterbox_style_override.h"
#include "advent/season/unlock/unlock_input.h"

namespace TC::World::Game::AdventCalendar {

// Another activity of the catalogue for a day, which keeps its reward.
struct AdventDayActivityOverride {
    int day = 0;
    Engine::Ref<AdventActivity> activity;

    void Describe(Engine::Fields& field);
};

// The developers' levers, to try a season out of season. In a build for the store all of them are at rest, whatever the
// asset says, except for the one that opens all windows, which developer mode allows.
class AdventDebugSettings : public Engine::DataAsset {
public:
    std::optional<int> ForcedUnlockedDay() const;
    bool IgnoreRemoteConfig() const { return Lever(_ignoreRemoteConfig); }
    bool IgnoreServerClock() const { return Lever(_ignoreServerClock); }
    bool SimulateNeverAnchored() const { return Lever(_simulateNeverAnchored); }
    bool ForceHouseUnlocked() const { return Lever(_forceHouseUnlocked); }
    AdventUnlockDebug UnlockDebug() const;  // those above, for the resolver

    bool SkipTransitions() const { return Lever(_skipTransitions); }
    bool HideActivityDisplays() const { return Lever(_hideActivityDisplays); }
    AdventLetterboxStyleOverride LetterboxStyle() const;
    AdventActivity* ActivityOverrideFor(int day) const;

    // What AdventDebugLevers does when the calendar opens.
    bool ResetAdventProfileOnPlay() const { return Lever(_resetAdventProfileOnPlay); }
    bool CompleteDaysBeforeFinaleOnPlay() const { return Lever(_completeDaysBeforeFinaleOnPlay); }
    bool CollectAllItemsOnPlay() const { return Lever(_collectAllItemsOnPlay); }

    // Where a house that is opened without the calendar begins.
    int EditorSelectedDay() const;
    AdventHouseEntryMode EditorHouseEntryMode() const;

    void Describe(Engine::Fields& field) override;

private:
    static bool Lever(bool isPulled);

    bool _overrideUnlockedDay = false;
    int _forcedUnlockedDay = 1;
    bool _ignoreRemoteConfig = false;
    bool _ignoreServerClock = false;
    bool _simulateNeverAnchored = false;
    bool _forceHouseUnlocked = false;
    bool _skipTransitions = false;
    bool _resetAdventProfileOnPlay = false;
    bool _completeDaysBeforeFinaleOnPlay = false;
    bool _collectAllItemsOnPlay = false;
    int _editorSelectedDay = 1;
    AdventHouseEntryMode _editorHouseEntryMode = AdventHouseEntryMode::Region;
    bool _hideActivityDisplays = false;
    AdventLetterboxStyleOverride _letterboxStyle = AdventLetterboxStyleOverride::UseShared;
    bool _overrideDayActivities = false;
    std::vector<AdventDayActivityOverride> _dayActivityOverrides;
};

}  // namespace TC::World::Game::AdventCalendar
