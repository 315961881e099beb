#pragma once
#include <string>
#include <vector>

#include "advent/season/days/day_entry.h"

namespace TC::World::Game::AdventCalendar {

// The activities of a season, as opposed to those that its days use.
struct AdventActivityLineup {
    using Activities = std::vector<AdventActivity*>;

    static bool IsOverridden(const AdventActivity* lineUp, const AdventActivity* overrideActivity) {
        return overrideActivity && overrideActivity != lineUp;
    }
    static Activities OnNoDay(const Activities& catalogue, const Activities& onDays);
};

// The content of a season: its days, its baubles, and what is said in the calendar.
class AdventCalendarConfig : public Engine::DataAsset {
public:
    static constexpr int TOTAL_DAYS = 24;

    // Unless they are set from afar.
    const std::string& SeasonId() const { return _seasonId; }
    const std::string& StartDate() const { return _startDate; }

    const std::vector<AdventDayEntry>& Days() const { return _days; }
    const AdventDayEntry* DayEntry(int day) const;
    const std::vector<Engine::Ref<AdventItem>>& AllItems() const { return _allItems; }
    const std::vector<Engine::Ref<AdventActivity>>& Activities() const { return _activities; }
    AdventActivityLineup::Activities OnNoDay() const;  // activities that no day uses: a complete season has none
    Engine::Picture* WindowPictureFor(int day) const;  // behind the window of a day without a reward

    const std::vector<AdventFreePlayKeeper>& FreePlayOneOfEach() const { return _freePlayOneOfEach; }
    const std::vector<AdventFreePlayFixedProp>& FreePlayFixedProps() const { return _freePlayFixedProps; }

    const AdventAudioReference& VoIntroWelcome() const { return _voIntroWelcome; }
    const AdventAudioReference& VoIntroTapWindow() const { return _voIntroTapWindow; }
    const AdventAudioReference& VoNewWindow() const { return _voNewWindow; }
    float NewWindowChance() const { return _newWindowChance; }  // that it is said instead of the welcome
    const AdventAudioReference& VoWindowLocked() const { return _voWindowLocked; }
    const AdventAudioReference& VoDayComplete() const { return _voDayComplete; }
    const AdventAudioReference& VoFreePlayDragCharacters() const { return _voFreePlayDragCharacters; }
    const AdventAudioReference& VoCelebrateMerryChristmas() const { return _voCelebrateMerryChristmas; }
    const AdventAudioReference& VoActivityEncourage() const { return _voActivityEncourage; }
    // Of these one is said, never the same twice in a row.
    const std::vector<AdventAudioReference>& VoPraisePool() const { return _voPraisePool; }
    const std::vector<AdventAudioReference>& VoRewardPool() const { return _voRewardPool; }

    void Describe(Engine::Fields& field) override;

private:
    std::string _seasonId = "2026";
    std::string _startDate = "2026-12-01";
    std::vector<AdventDayEntry> _days;
    std::vector<Engine::Ref<AdventItem>> _allItems;
    std::vector<Engine::Ref<AdventActivity>> _activities;
    Engine::Ref<Engine::Picture> _noRewardWindowPicture;
    std::vector<AdventFreePlayKeeper> _freePlayOneOfEach{{"go", 16}, {"stop", 16}};
    std::vector<AdventFreePlayFixedProp> _freePlayFixedProps{
        {11, "Props/painting"}, {20, "Props/panel"}, {21, "Props/clock"}};
    AdventAudioReference _voIntroWelcome, _voIntroTapWindow, _voNewWindow;
    float _newWindowChance = 0.7f;
    AdventAudioReference _voWindowLocked, _voDayComplete, _voFreePlayDragCharacters, _voCelebrateMerryChristmas,
        _voActivityEncourage;
    std::vector<AdventAudioReference> _voPraisePool, _voRewardPool;
};

}  // namespace TC::World::Game::AdventCalendar
