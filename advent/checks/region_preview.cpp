/*
 * Tells what screens of different shapes show of a block by asking AdventRoomFrame, and names
 * these shapes for people to read.
 */
#include "advent/checks/region_preview.h"

#include <cmath>

#include "advent/presentation/frame/room_frame.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

Box AdventRegionPreview::View(const Box& block, float aspect) { return AdventRoomFrame::View(block, aspect); }

std::vector<std::pair<float, Box>> AdventRegionPreview::Views(const Box& block, const std::vector<float>& aspects) {
    std::vector<std::pair<float, Box>> views;
    for (const float aspect : aspects) views.emplace_back(aspect, View(block, aspect));
    return views;
}

std::vector<Box> AdventRegionPreview::HudCorners(const Box& block) {
    return AdventRoomFrame::HudRects(View(block, AdventRoomFrame::BLOCK_ASPECT), AdventRoomFrame::ACTIVITY_HUD);
}

std::string AdventRegionPreview::Label(float aspect) {
    // An aspect of 4:3 may differ in its last bits after a division; without this case it would
    // read "12:9".
    if (std::abs(aspect - AdventRoomFrame::BLOCK_ASPECT) < 2e-6f) return "4:3";
    // The height is taken as 9, so 7 / 3 becomes "21:9".
    return Format("{0:0.#}:9", aspect * 9);
}

}  // namespace TC::World::Game::AdventCalendar
