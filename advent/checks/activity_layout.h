#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/activity_model.h"
#include "engine/math/box.h"

// Checks for those who make rooms: whether small fingers on a small phone can reach and tell apart what is in them.
// Rectangles and sizes are in the room's own units; `factor` is how large the room is shown (AdventRoomOnScreen).
namespace TC::World::Game::AdventCalendar::AdventActivityLayout {

inline constexpr float MIN_SIDE = 1.6820098f;     // of what is touched, on a screen that is 7.68 high
inline constexpr float MIN_SPACING = 1.6820098f;  // between the middles of two such things
inline constexpr float MIN_PIECE_PIXELS = 120;    // of the smaller side of a piece, on a screen that is 1080 high

struct Element {
    std::string Id;
    AdventElementRole Role = AdventElementRole::Goal;
    Engine::Box Measured;
    Engine::Vec2 TapSize;
    bool IsInteractive = true;
    std::string Group{};  // of one group any may be meant: these can lie close together
};

struct Piece {
    std::string Id;
    Engine::Box Drawn;
};

// A room that may have something smaller or closer, down to a least value. Those that aren't needed are problems too.
struct Exemption {
    std::string_view Room, Id;
    float Least = 0;
    std::string_view Other{};  // of a pair that may be closer
};
struct Exemptions {
    std::vector<Exemption> TapSizes{}, Spacings{}, PieceSizes{};
};

// Without a block it is the room's own.
std::vector<std::string> Problems(const std::vector<Element>& elements, std::string_view room, float factor = 1,
                                  const std::optional<Engine::Box>& block = {}, const Exemptions& exemptions = {});
std::vector<std::string> PlacementProblems(const std::string& id, const Engine::Box& measured,
                                           const Engine::Box& block);
std::vector<std::string> PieceSizeProblems(const std::vector<Piece>& pieces, std::string_view room, float factor = 1,
                                           const Exemptions& exemptions = {});

bool AreSpaced(const Element& a, const Element& b);
float OnScreen(float roomLength, float factor);
float PixelsAtRegionFit(float length);

// A point of a picture of 1024 x 1024 pixels, from its upper left corner, in the room that it was drawn for.
Engine::Vec2 RoomPxToLocal(Engine::Vec2 pixel);

}  // namespace TC::World::Game::AdventCalendar::AdventActivityLayout
