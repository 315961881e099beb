/*
 * Measures the rectangles of pictures against a block, the corners that the HUD covers and the
 * boxes of the rooms, and returns the names of what fails. RoomContent collects a room's pictures
 * with their world rectangles; Outside and UnderHudCorners take such a list, and FitMessage turns
 * what Outside found into one line of text. Nothing is kept between calls, and results stay in the
 * order of the input.
 */
#include "advent/checks/house_layout_rules.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "advent/checks/region_preview.h"
#include "advent/house/finished/activity_display_plan.h"
#include "advent/presentation/frame/room_frame.h"
#include "advent/rooms/items/decorate_placement.h"
#include "engine/draw/particles.h"
#include "engine/text/format.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar::AdventHouseLayoutRules {

using namespace Engine;

// The largest of the four overshoots wins: a picture from x = -1 to 5.2 in a block from -5 to 5
// gives 0.2 if its height fits. Inside, the result is minus the distance to the nearest edge.
float Overhang(const Box& picture, const Box& block) {
    return std::max({block.min.x - picture.min.x, picture.max.x - block.max.x, block.min.y - picture.min.y,
                     picture.max.y - block.max.y});
}

std::vector<Overhanging> Outside(const std::vector<Picture>& pictures, const Box& block, float tolerance) {
    std::vector<Overhanging> outside;
    for (const Picture& picture : pictures) {
        const float by = Overhang(picture.Rect, block);
        // A picture that stands over by exactly the tolerance still fits.
        if (by > tolerance) outside.push_back({picture.Path, by});
    }
    return outside;
}

std::string FitMessage(int day, const std::vector<Overhanging>& outside) {
    if (outside.empty()) return "";
    std::vector<std::string> entries;
    for (const auto& [path, by] : outside) entries.push_back(Format("{0} by {1:0.###}", path, by));
    return Format(
        "day {0:00}: {1} picture(s) stand outside the region's 4:3 block (the camera frame): {2}; move them in, move "
        "the frame (Region-{0:00}/Centre), or move the Activity anchor",
        day, outside.size(), Joined(entries));
}

std::vector<std::string> UnderHudCorners(const std::vector<Picture>& pictures, const Box& block) {
    const std::vector<Box> corners = AdventRegionPreview::HudCorners(block);
    std::vector<std::string> covered;
    for (const auto& [path, rect] : pictures) {
        const auto covers = [&rect = rect](const Box& corner) { return AdventRoomFrame::Overlaps(rect, corner); };
        // Two pictures can have the same path, so each path is named once, even if it lies under
        // several corners.
        if (!Contains(covered, path) && std::ranges::any_of(corners, covers)) covered.push_back(path);
    }
    return covered;
}

std::vector<std::string> OutsideEveryRoom(const std::vector<Sticker>& stickers, const std::vector<Box>& rooms) {
    std::vector<std::string> outside;
    for (const auto& [name, point] : stickers) {
        // A negative index means that the point lies in none of the rooms.
        if (AdventDecoratePlacement::RoomAt(rooms, point) < 0) outside.push_back(name);
    }
    return outside;
}

Box CentredOn(const Box& block, Vec2 centre) { return Box::Around(centre, block.Size()); }

// Null and empty bounds both give a zero box at the origin, so callers needn't test for null.
Box DrawnRect(const Drawable* picture) {
    constexpr Box nothing{{}, {}};
    if (!picture) return nothing;
    const Box drawn = picture->WorldBounds();
    return drawn.IsEmpty() ? nothing : drawn;
}

std::vector<Picture> RoomContent(const SceneObject* room) {
    std::vector<Picture> content;
    if (!room) return content;
    std::vector<Drawable*> found;
    for (Drawable* picture : room->GetAllInChildren<Drawable>()) {
        if (picture->IsEnabled() && picture->color.a > AdventActivityDisplayPlan::DRAWN_ALPHA) found.push_back(picture);
    }
    if (const auto later = room->Child("Reveal")) {
        // What waits below "Reveal" is taken without the tests for enabled and alpha, because it
        // has to fit once it shows.
        for (Drawable* picture : later->GetAllInChildren<Drawable>(true)) {
            // The first search goes through the same tree, so a picture below "Reveal" may be in
            // the list already.
            if (!Contains(found, picture)) found.push_back(picture);
        }
    }
    for (const Drawable* picture : found) {
        // An empty picture would get the zero box of DrawnRect and be measured at the origin,
        // wherever it really stands.
        if (dynamic_cast<const Particles*>(picture) || picture->LocalBounds().IsEmpty()) continue;
        const SceneObject* parent = picture->Object().Parent();
        content.push_back({parent ? parent->Name() + "/" + picture->Name() : picture->Name(), DrawnRect(picture)});
    }
    return content;
}

}  // namespace TC::World::Game::AdventCalendar::AdventHouseLayoutRules
