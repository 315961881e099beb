#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/contains.h"

// Small questions that many of the rules ask.
namespace TC::World::Game::AdventCalendar {

inline bool IsBlank(std::string_view id) { return id.find_first_not_of(" \t\r\n") == id.npos; }

using Engine::Contains;

// The index of the first item that matches, or -1.
template <class T, class Match>
int IndexOf(const std::vector<T>& items, const Match& match) {
    const auto found = std::ranges::find_if(items, match);
    return found == items.end() ? -1 : int(found - items.begin());
}

// The picture that shows a count: picture 0 for none, the last one from there on. -1 when there are no pictures.
inline int PictureFor(int count, int pictures) { return pictures <= 0 ? -1 : std::clamp(count, 0, pictures - 1); }

}  // namespace TC::World::Game::AdventCalendar
