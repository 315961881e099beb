#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/activity_model.h"
#include "engine/math/vec.h"

// For authors of a kind of room: cubes on one line, go first, stop last, and a gap for the answer. Once solved, the
// cubes play from left to right. A row is the list of its ids.
namespace TC::World::Game::AdventCalendar::AdventActCubeRow {

inline constexpr std::string_view GO = "go";
inline constexpr std::string_view STOP = "stop";
inline constexpr std::string_view GAP = "gap";  // the slot
inline constexpr int MAX_FIXED_BLOCKS = 3;
inline constexpr float ROW_TOLERANCE = 0.5f;  // room units above or below go

bool IsRow(const std::vector<std::string>& elementIds, const std::vector<std::string>& slotIds);

struct Candidate {
    std::string Id;
    AdventElementRole Role;
    Engine::Vec2 Centre;
};
std::vector<std::string> Members(const std::vector<Candidate>& candidates);  // the row; empty without go or stop
std::vector<std::string> FixedBlocks(const std::vector<std::string>& row);   // between go and the gap
std::vector<std::string> RowProblems(const std::vector<std::string>& row);

// How the solved reaction must play the row, and what is wrong with the way it does.
struct RunStep {
    std::string Id;
    float At;
};
std::vector<std::string> RunOrder(std::vector<std::string> row, const std::string& answer);
std::vector<std::string> RunProblems(const std::vector<std::string>& order, const std::vector<RunStep>& steps);

}  // namespace TC::World::Game::AdventCalendar::AdventActCubeRow
