#pragma once
#include <array>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/math/box.h"
#include "engine/math/vec.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventScreenCorner { TopLeft, TopRight, BottomLeft, BottomRight, BottomBand };

// A part of the screen that belongs to a button. Sizes are pixels of a screen that is 1080 high; a band is as wide as
// the screen.
struct AdventHudZone {
    std::string_view Name;
    AdventScreenCorner Corner;
    Engine::Vec2 Size;
};

// How the camera shows a room.
struct AdventRoomFraming {
    Engine::Vec2 Centre;
    float HalfHeight = 0;
    float FrameHalfHeight = 0;
    bool Clear = true;  // all content is in view
    Engine::Box View;
};

// A room is made around a block of 4:3, which is in view on every screen. Wider screens show more of the house to its
// sides, narrower ones more above and below.
namespace AdventRoomFrame {

inline constexpr float BLOCK_ASPECT = 4 / 3.f;
inline constexpr std::array SUPPORTED_ASPECTS{BLOCK_ASPECT, 16 / 9.f, 13 / 6.f, 7 / 3.f};
inline constexpr float CANVAS_HEIGHT = 1080;
inline constexpr float DECORATE_TRAY_HEIGHT = 330;

inline constexpr std::array TRAY_HUD{
    AdventHudZone{"Back", AdventScreenCorner::TopLeft, {150, 165}},
    AdventHudZone{"Help", AdventScreenCorner::TopRight, {150, 165}},
    AdventHudZone{"Back to calendar", AdventScreenCorner::BottomLeft, {170, 170}},
    AdventHudZone{"Decorate tray and Done", AdventScreenCorner::BottomBand, {0, DECORATE_TRAY_HEIGHT}},
};
inline constexpr std::span ACTIVITY_HUD = std::span(TRAY_HUD).first<3>();

std::span<const AdventHudZone> HudFor(bool hasTray);

Engine::Box View(const Engine::Box& block, float aspect);
Engine::Box ViewRect(Engine::Vec2 centre, float halfHeight, float aspect);  // what a camera there shows
AdventRoomFraming Frame(const Engine::Box& block, float aspect, const std::vector<Engine::Box>& content = {});

// Where the zones lie in the world. The insets are the parts of the screen that are covered at its left, right, lower
// and upper edge.
std::vector<Engine::Box> HudRects(const Engine::Box& view, std::span<const AdventHudZone> zones,
                                  Engine::Vec4 safeInsets = {});
Engine::Vec4 SafeInsets(const Engine::Box& safeArea, float screenWidth, float screenHeight);
float TrayTop(const Engine::Box& block);

// For those who make rooms: what is out of view or under a button.
std::vector<std::string> Problems(const Engine::Box& view,
                                  const std::vector<std::pair<std::string, Engine::Box>>& content,
                                  const std::vector<Engine::Box>& hud);

// What differs by a hair doesn't.
bool Contains(const Engine::Box& outer, const Engine::Box& inner);
bool Overlaps(const Engine::Box& a, const Engine::Box& b);

}  // namespace AdventRoomFrame
}  // namespace TC::World::Game::AdventCalendar
