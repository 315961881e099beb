#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/math/box.h"

// Where the parts of a room's shell stand for any width of the room. Places along x are relative to the room's middle.
namespace TC::World::Game::AdventCalendar::AdventRoomShellLayout {

inline constexpr int ROOM_SORTING_ORDER = 0, BALCONY_SORTING_ORDER = 1, EXTERIOR_SORTING_ORDER = -10;
inline constexpr float SYNC_TOLERANCE = 0.001f;
inline constexpr float MIN_WIDTH = 2;

float ClampWidth(float width);
Engine::Box RoomRect(Engine::Vec2 centre, float width, float height);
float SideCentreX(float width, float sideWidth, bool isLeft);  // flush inside the room's end

// A band runs between its insets; its caps stand at its ends, and its tiles fill the middle.
struct Insets {
    float Left = 0, Right = 0;
    bool operator==(const Insets&) const = default;
};
struct Span {
    float Left = 0, Right = 0;
    bool operator==(const Span&) const = default;
};
struct Middle {
    float Centre = 0, Width = 0;
    float StartX() const { return Centre - Width / 2; }
    bool operator==(const Middle&) const = default;
};
Insets InsetsOf(float width, float xMin, float xMax);
Span BandSpan(float width, Insets insets);
float CapCentreX(float width, Insets insets, float capWidth, bool isLeft);
Middle BandMiddle(float width, Insets insets, float capWidth, float wholeTile = 0);  // 0: the last tile may be cut
int WholeTileCount(float middle, float tile);

// Marks are repeated along the tiles: at every join, both ends included, or at the same place in every tile.
float Phase(float phase);  // 0 to 1
bool IsJoin(float phase);
int MarkCount(int tiles, float phase);
std::vector<float> MarkXs(int tiles, float tileWidth, float phase);  // from the left end of the tiles
constexpr bool MarkFlipX(bool isFirstFlipped, bool alternates, int index) {
    return isFirstFlipped != (alternates && index % 2 != 0);
}

// The pictures that a layout has moved, by path.
using Pictures = std::vector<std::pair<std::string, Engine::Box>>;
std::vector<std::string> MovedPictures(const Pictures& before, const Pictures& after, float tolerance);

}  // namespace TC::World::Game::AdventCalendar::AdventRoomShellLayout
