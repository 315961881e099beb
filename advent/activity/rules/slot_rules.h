#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/activity_model.h"
#include "advent/activity/model/activity_step.h"

// What a slot takes, why it refuses, and when it is full.
namespace TC::World::Game::AdventCalendar::AdventSlotRules {

bool Accepts(const AdventAcceptRule& rule, const AdventElementModel& piece);

// A wrong piece is wrong even for a full slot, and a tool that was applied before is no mistake.
AdventDropRefusal Refusal(const AdventGoalModel& slot, const std::vector<std::string>& received,
                          const AdventElementModel& piece);
bool CountsAsMiss(AdventDropRefusal refusal);

int Required(int capacity);  // the pieces that fill a slot: at least 1
bool IsFilled(int received, int required);
std::vector<std::string> Receive(std::vector<std::string> received, std::string pieceId);

int SnapIndex(int heldBefore, int snapPoints);  // where the next piece lands; -1: in the middle
int FillFrameIndex(int kept, int fillFrames);   // the picture of the slot with so many pieces; -1: none

// Checks of a room's content. Each answers with readable messages, or none.
std::vector<std::string> FillFrameProblems(const AdventGoalModel& slot, int frames, int emptyFrames, bool hasRenderer);

struct DrawnVisual {
    std::string Id;
    int Order;
};
std::vector<std::string> ReceivedVisualOrderProblems(std::string_view slotId, int ghostOrder,
                                                     const std::vector<DrawnVisual>& received);

}  // namespace TC::World::Game::AdventCalendar::AdventSlotRules
