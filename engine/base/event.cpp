/*
 * Keeps the calls of an event in a shared list that is copied before a change if a raise still
 * holds it. Entries bound from text and those added by code are removed separately.
 */
#include "engine/base/event.h"

#include <algorithm>

namespace Engine {

void CallList::RemoveAll() {
    if (_calls) std::erase_if(Own(), [](const Entry& e) { return !e.isFromText; });
}

bool CallList::IsEmpty() const {
    return !_calls || std::ranges::none_of(*_calls, [](const Entry& e) { return bool(e.call); });
}

void CallList::Put(StoredCall call, bool isFromText) {
    if (!_calls) _calls = std::make_shared<std::vector<Entry>>();
    auto& calls = Own();
    std::erase_if(calls, [](const Entry& e) { return !e.call; });
    calls.push_back({std::move(call), isFromText});
}

void CallList::RemoveBoundFromText() {
    if (_calls) std::erase_if(Own(), [](const Entry& e) { return e.isFromText; });
}

// The list, copied first when a raise is running over it.
std::vector<CallList::Entry>& CallList::Own() {
    // A raise holds a second pointer, and changing its vector would break its loop.
    if (_calls.use_count() > 1) _calls = std::make_shared<std::vector<Entry>>(*_calls);
    return *_calls;
}

}  // namespace Engine
