/*
 * Works out what a day gives and says from its activity and its own fields. Reward settles which
 * of the two sources counts, and WithActivity relies on it to swap the activity without changing
 * the reward.
 */
#include "advent/season/days/day_entry.h"

#include "engine/scene/fields.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using Engine::Format;

void AdventDayEntry::Describe(Engine::Fields& field) { FIELDS(field, dayNumber, activity, rewardItem, _keepsNoReward); }

// The day's own item comes first, even when _keepsNoReward is set. Otherwise the activity's reward
// is taken, and the cast makes it null if it isn't an AdventItem.
AdventItem* AdventDayEntry::Reward() const {
    if (rewardItem) return rewardItem.Get();
    return activity && !_keepsNoReward ? dynamic_cast<AdventItem*>(activity->Reward().Get()) : nullptr;
}

const std::vector<AdventSpeechPart>& AdventDayEntry::SuccessSpeech() const {
    // Static, because a reference to it is returned.
    static const std::vector<AdventSpeechPart> none;
    return activity ? activity->SuccessSpeech() : none;
}

// Writes the reward down as the day's own item before the old activity is gone. If there was none,
// _keepsNoReward stops the new activity from bringing its own.
AdventDayEntry AdventDayEntry::WithActivity(AdventActivity* played) const {
    if (!played) return *this;
    AdventDayEntry changed;
    changed.dayNumber = dayNumber;
    changed.activity = played;
    changed.rewardItem = Reward();
    changed._keepsNoReward = !changed.rewardItem;
    return changed;
}

static std::string_view NameOr(const std::string& name) { return name.empty() ? "nothing" : std::string_view(name); }

std::string AdventFreePlayKeeper::ToString() const { return Format("{0} from day {1}", NameOr(character), day); }
void AdventFreePlayKeeper::Describe(Engine::Fields& field) { FIELDS(field, character, day); }

std::string AdventFreePlayFixedProp::ToString() const { return Format("day {0} {1}", day, NameOr(path)); }
void AdventFreePlayFixedProp::Describe(Engine::Fields& field) { FIELDS(field, day, path); }

}  // namespace TC::World::Game::AdventCalendar
