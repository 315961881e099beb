/*
 * Finds the row of cubes in a room and puts into words what is wrong with it, or with the way a
 * run plays it. Members makes the list of ids from left to right, which RowProblems and
 * FixedBlocks then read. RunOrder puts the answer into the gap, and RunProblems compares that
 * order with the times of the run.
 */
#include "advent/checks/act_cube_row.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "advent/activity/lists.h"
#include "engine/text/format.h"
#include "engine/text/joined.h"

using Engine::Format;
using Engine::Joined;

namespace TC::World::Game::AdventCalendar::AdventActCubeRow {

bool IsRow(const std::vector<std::string>& elementIds, const std::vector<std::string>& slotIds) {
    return Contains(elementIds, GO) && Contains(elementIds, STOP) && Contains(slotIds, GAP);
}

std::vector<std::string> Members(const std::vector<Candidate>& candidates) {
    const auto cube = [&](std::string_view id) {
        return std::ranges::find_if(candidates, [id](const Candidate& candidate) {
            return candidate.Id == id && candidate.Role != AdventElementRole::Slot;
        });
    };
    // Slots are passed over, so a slot that happens to share the id of go or stop is not taken for
    // the cube.
    const auto go = cube(GO), stop = cube(STOP);
    if (go == candidates.end() || stop == candidates.end()) return {};

    std::vector<Candidate> members;
    std::ranges::copy_if(candidates, std::back_inserter(members), [&](const Candidate& candidate) {
        const bool isSlot = candidate.Role == AdventElementRole::Slot;
        // The limit itself still counts: with go at y 1, a block at 1.5 is on the line and one at
        // 1.6 is not. Go always belongs; a stop off the line is left out, and RowProblems then
        // reports it as lacking.
        const bool isOnLine = std::abs(candidate.Centre.y - go->Centre.y) <= ROW_TOLERANCE;
        const bool isBetween = candidate.Centre.x > go->Centre.x && candidate.Centre.x < stop->Centre.x;
        if (candidate.Id == GO && !isSlot) return true;
        return isOnLine && ((candidate.Id == STOP && !isSlot) || (candidate.Id == GAP && isSlot) ||
                            (candidate.Role == AdventElementRole::Fixed && isBetween));
    });
    std::ranges::stable_sort(members, {}, [](const Candidate& member) { return member.Centre.x; });

    std::vector<std::string> row;
    for (const Candidate& member : members) {
        // An id that occurs twice keeps its leftmost place.
        if (!Contains(row, member.Id)) row.push_back(member.Id);
    }
    return row;
}

// For go, a, b, gap, stop this gives a and b. A row that does not start with go, or has no gap,
// gives the same empty list as one without fixed blocks.
std::vector<std::string> FixedBlocks(const std::vector<std::string>& row) {
    const auto gap = std::ranges::find(row, GAP);
    if (row.empty() || row.front() != GO || gap == row.end()) return {};
    return {row.begin() + 1, gap};
}

std::vector<std::string> RowProblems(const std::vector<std::string>& row) {
    const std::string name = "the Act Cube row [" + Joined(row) + "]";
    // Past this point the row has at least three ids, which front, back and the last but one below
    // rely on.
    if (!Contains(row, GO) || !Contains(row, GAP) || !Contains(row, STOP)) {
        return {name + " needs go, gap and stop on one line"};
    }

    std::vector<std::string> problems;
    if (row.front() != GO) problems.push_back(name + " starts with " + row.front() + ", not go");
    if (row.back() != STOP) {
        problems.push_back(name + " ends with " + row.back() + ", not stop");
    } else if (row[row.size() - 2] != GAP) {
        problems.push_back(name + " has something between the gap and stop (Go, [fixed blocks], the gap, Stop)");
    }
    if (const auto fixed = FixedBlocks(row); std::ssize(fixed) > MAX_FIXED_BLOCKS) {
        problems.push_back(Format("{0} has {1} fixed blocks between {2} and the {3}, more than {4}", name, fixed.size(),
                                  GO, GAP, MAX_FIXED_BLOCKS));
    }
    return problems;
}

// With the answer b, the row go, a, gap, stop becomes go, a, b, stop. Without an answer or a gap
// the order is empty, and RunProblems has nothing to report.
std::vector<std::string> RunOrder(std::vector<std::string> row, const std::string& answer) {
    if (answer.empty() || !Contains(row, GAP)) return {};
    std::ranges::replace(row, GAP, answer);
    return row;
}

std::vector<std::string> RunProblems(const std::vector<std::string>& order, const std::vector<RunStep>& steps) {
    const auto playedAt = [&](const std::string& id) {
        std::optional<float> earliest;
        for (const RunStep& step : steps) {
            // A block played more than once counts from its earliest step.
            if (step.Id == id && !id.empty()) earliest = std::min(earliest.value_or(step.At), step.At);
        }
        return earliest;
    };
    std::vector<std::string> problems;
    for (const std::string& id : order) {
        if (!playedAt(id)) {
            problems.push_back("the run never plays " + id + " (it plays every block in the row's order)");
        }
    }
    for (std::size_t i = 1; i < order.size(); ++i) {
        const std::string &before = order[i - 1], &after = order[i];
        const auto first = playedAt(before), second = playedAt(after);
        // Equal times are a problem too: a at 0.5 s and stop at 0.5 s is reported. A block that
        // never plays was named above and is not compared.
        if (!first || !second || *first < *second) continue;
        problems.push_back(
            Format("the run plays {0} at {1:0.00} s, not after {2} at {3:0.00} s (Go, [each fixed "
                   "block], the answer, Stop)",
                   after, *second, before, *first));
    }
    return problems;
}

}  // namespace TC::World::Game::AdventCalendar::AdventActCubeRow
