#pragma once
#include <string>
#include <vector>

#include "advent/activity/activity.h"
#include "advent/season/audio.h"
#include "advent/season/item.h"

namespace TC::World::Game::AdventCalendar {

// One day of the calendar: what is played, and what the child gets for it.
class AdventDayEntry {
public:
    static constexpr int NO_REWARD_DAY = 24;
    static constexpr bool MayHaveNoReward(int dayNumber) { return dayNumber == NO_REWARD_DAY; }

    int dayNumber = 0;
    Engine::Ref<AdventActivity> activity;
    Engine::Ref<AdventItem> rewardItem;  // stays the day's when another activity is played on it

    AdventItem* Reward() const;
    const AdventAudioReference* Prompt() const { return activity ? &activity->VoPrompt() : nullptr; }
    const AdventAudioReference* Success() const { return activity ? &activity->VoSuccess() : nullptr; }
    const std::vector<AdventSpeechPart>& SuccessSpeech() const;
    float PraiseAtSeconds() const { return activity ? activity->PraiseAtSeconds() : 0; }

    // The same day with another activity, and with the reward that it had, or none. Without one: the day as it is.
    AdventDayEntry WithActivity(AdventActivity* played) const;

    void Describe(Engine::Fields& field);

private:
    bool _keepsNoReward = false;
};

// A character that stands in several rooms is there once when the whole house is open: as the room of that day has it.
struct AdventFreePlayKeeper {
    std::string character;
    int day = 0;

    std::string ToString() const;
    void Describe(Engine::Fields& field);
    bool operator==(const AdventFreePlayKeeper&) const = default;
};

// Something in a day's room that can't be moved when the whole house is open.
struct AdventFreePlayFixedProp {
    int day = 0;
    std::string path;

    std::string ToString() const;
    void Describe(Engine::Fields& field);
    bool operator==(const AdventFreePlayFixedProp&) const = default;
};

}  // namespace TC::World::Game::AdventCalendar
