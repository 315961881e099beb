// What the room entry looks after and reports for those who make rooms: areas for small fingers, and what lies out of
// view.
#include <algorithm>
#include <cmath>

#include "advent/house/house_logic.h"
#include "advent/house/visit/room_entry.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/frame/room_frame.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/base/log.h"
#include "engine/camera/camera_rooms.h"
#include "engine/draw/particles.h"
#include "engine/physics/collider.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static std::string Describe(const Box& area) {
    return Format("[{0:F2}, {1:F2}] x [{2:F2}, {3:F2}]", area.min.x, area.max.x, area.min.y, area.max.y);
}

// The 0.005 cm of grace matches the two decimals that the report prints: with a rule of 0.9, a
// side of 0.896 passes and reads 0.90, while 0.894 fails and reads 0.89.
static bool MeetsRule(float centimetres, float rule) { return centimetres >= rule - 0.005f; }

static float SmallerSide(Vec2 size) { return std::min(size.x, size.y); }

// An empty list gives infinity, so callers look for that case before they print the result.
static float SmallestSide(const std::vector<Box>& boxes) {
    float smallest = INFINITY;
    for (const Box& box : boxes) smallest = std::min(smallest, SmallerSide(box.Size()));
    return smallest;
}

// What can be touched reaches further than its picture on a small screen, but never into its neighbours.
void AdventHouseRoomEntry::ApplyItemTapTargets() {
    // Needs the view to be set first, because the pixels per unit come from the half height that
    // the view fits. ShowRoom and PlayIntro therefore call this after ShowView, and a room with an
    // intro waits for the view on which the intro lands. Without an activity the last report stays
    // as it was.
    const AdventActivityRoom* activity = _logic.CurrentActivity();
    if (!activity) return;
    const Vec2 screen = Rig().GetCamera().PixelSize();
    const float dpi = AdventInteractionSettings::ScreenDpi(), rule = _logic.Stage().Settings().MinTapTargetCm;
    const float pixelsPerUnit = AdventTapTargets::PixelsPerUnit(screen.y, _logic.ViewFitHalfHeight());
    const auto centimetres = [&](float world) {
        return AdventTapTargets::WorldToCentimetres(world, dpi, pixelsPerUnit);
    };
    const std::vector<AdventHouseItem*> bodies = activity->TapSizedBodies();
    std::vector<Box> drawn, pieces;
    for (const AdventHouseItem* body : bodies) {
        drawn.push_back(body->DrawnWorldRect());
        // Pieces that are dragged are gathered apart, because the report gives their drawn side in
        // pixels and not their grown side in centimetres.
        if (AdventHouseItemRoles::TakesDrags(body->Role())) pieces.push_back(drawn.back());
    }
    const float smallest = AdventTapTargets::CentimetresToWorld(rule, dpi, pixelsPerUnit);
    // The sizes are read back by index, so they have to stay in the order of the drawn boxes,
    // which is the order of the bodies. The smallest side is the rule in centimetres turned into
    // world units for this screen and this view.
    const std::vector<Vec2> sizes = AdventTapTargets::SizesAround(drawn, {}, activity->TapAreaWalls(), smallest);
    for (std::size_t i = 0; i < bodies.size(); ++i) bodies[i]->SetTapSize(sizes[i]);

    std::string report =
        Format("[Advent] Item tap targets on {0}x{1} px at {2:F0} dpi, region fit:", screen.x, screen.y, dpi);
    if (bodies.empty()) {
        report += " none grown";
    } else {
        const float grown = centimetres(AdventTapTargets::SmallestSide(sizes));
        report +=
            Format(" {0} grown, smallest side {1:F2} cm (drawn {2:F2} cm, rule {3:F1} cm), {4}", bodies.size(), grown,
                   centimetres(SmallestSide(drawn)), rule,
                   MeetsRule(grown, rule) ? "meets the rule" : "below the rule: the space between the items caps it");
    }
    if (!pieces.empty()) {
        report +=
            Format("; pieces' smallest drawn side {0:F0} px (at least 120 px)", pixelsPerUnit * SmallestSide(pieces));
    }
    _tapTargetReport = report + AuthoredCollidersReport(bodies, pixelsPerUnit);
}

// Measures the shape itself where it can, because bounds follow the world axes and make a turned
// box look larger than it is. A box of 0.5 x 0.8 at scale (-2, 1) gives min(1.0, 0.8) = 0.8;
// without the absolute value a mirrored object would give a negative side.
static float SmallestWorldSide(const Collider& collider) {
    const Vec3 scale = collider.Object().Scale();
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
        const Vec2 size = box->Area().Size();
        return std::min(std::abs(scale.x * size.x), std::abs(scale.y * size.y));
    }
    if (const auto* circle = dynamic_cast<const CircleCollider*>(&collider)) {
        return 2 * circle->radius * std::min(std::abs(scale.x), std::abs(scale.y));
    }
    // Other shapes are measured by their bounds, which may be larger than the shape when it is
    // turned.
    return SmallerSide(collider.Bounds().Size());
}

// Expects a current activity; ApplyItemTapTargets has already returned when there is none. The
// grown items are passed in so that their colliders can be left out here: their sizes stand in the
// first part of the report.
std::string AdventHouseRoomEntry::AuthoredCollidersReport(const std::vector<AdventHouseItem*>& grown,
                                                          float pixelsPerUnit) const {
    const float dpi = AdventInteractionSettings::ScreenDpi(), rule = _logic.Stage().Settings().MinTapTargetCm;
    std::vector<std::string> sizes;
    float smallest = INFINITY;
    for (const Collider* collider : _logic.CurrentActivity()->Object().GetAllInChildren<Collider>()) {
        const auto isOf = [collider](const AdventHouseItem* item) { return item->Collider() == collider; };
        // A disabled collider takes no touches, so its size would only distort the smallest side.
        if (!collider->IsEnabled() || std::ranges::any_of(grown, isOf)) continue;
        const float side = AdventTapTargets::WorldToCentimetres(SmallestWorldSide(*collider), dpi, pixelsPerUnit);
        sizes.push_back(Format("{0} {1:F2} cm", collider->Name(), side));
        smallest = std::min(smallest, side);
    }
    if (sizes.empty()) return "; no authored colliders";
    return Format("; authored colliders {0}: smallest {1:F2} cm, {2}", Joined(sizes), smallest,
                  MeetsRule(smallest, rule) ? "meets the rule" : "below the rule");
}

void AdventHouseRoomEntry::CheckItemLayout() const {
    const AdventActivityRoom* activity = _logic.CurrentActivity();
    if (!activity) return;
    // Built from the fitted half height and not from what the camera shows at this moment, so the
    // check judges the framing and not a passing zoom. It only warns and moves nothing.
    const Box view = AdventRoomFrame::ViewRect(Rig().Center(), _logic.ViewFitHalfHeight(), Rig().GetCamera().Aspect());
    for (const auto& element : activity->Elements()) {
        const AdventHouseItem* body = element->Body();
        if (!body || AdventRoomFrame::Contains(view, body->DrawnWorldRect())) continue;
        Log::Warning(body,
                     "[Advent] {0} {1} reaches outside the region view at this aspect {2}: move its room position (C6: "
                     "visible on entry)",
                     body->Name(), Describe(body->DrawnWorldRect()), Describe(view));
    }
}

// Compares what the rig holds after ShowView with the framing that was asked for, and is silent
// when all agrees. The text reads _framedByFocus, so callers set that before ShowView. The room is
// an index into the camera rooms and has to be a valid one.
void AdventHouseRoomEntry::CheckRegionView(int room, const AdventRoomFraming& framing) const {
    const Camera& camera = Rig().GetCamera();
    const Box view = Rig().View(), wanted = framing.View;
    const ViewBounds& bounds = Rig().bounds;
    // A bound that is not set counts as a mismatch. For a wanted edge at 1.000, a bound at 1.001
    // passes and one at 1.003 does not.
    const auto lies = [](const std::optional<float>& bound, float edge) {
        return bound && std::abs(*bound - edge) <= 0.002f;
    };
    const bool isBounded = lies(bounds.left, wanted.min.x) && lies(bounds.right, wanted.max.x) &&
                           lies(bounds.bottom, wanted.min.y) && lies(bounds.top, wanted.max.y);
    // Checked apart from the boundaries, since these can be right while the camera has another
    // height or stands elsewhere.
    const bool isFramed =
        std::abs(camera.size - framing.HalfHeight) <= 0.001f && Distance(Rig().Center(), framing.Centre) <= 0.01f;
    // The rig may follow the framing exactly and still be reported, when the framing itself could
    // not keep the activity clear.
    if (isBounded && isFramed && framing.Clear) return;

    const CameraRooms& rooms = *_logic.Building().Rooms;
    const CameraRooms::Room& entered = rooms.rooms[std::size_t(room)];
    const auto yes = [](bool is) { return is ? "yes" : "NO"; };
    const std::string how = Format("[Advent] Room {0} entered on {1}x{2} (aspect {3:F3}): {4} framed by its height, ",
                                   entered.id, camera.PixelSize().x, camera.PixelSize().y, camera.Aspect(),
                                   _framedByFocus ? "the activity's camera focus" : "the block");
    const std::string where =
        Format("camera half-height {0:F3} (Rooms' cover fit {1:F3}), view {2} on block {3}: ", camera.size,
               rooms.CoverFit(entered), Describe(view), Describe(entered.Area()));
    Log::Warning(&_logic,
                 "{0}{1}on the framing {2}, boundaries are the view {3}, activity in view {4}; camera locked (the "
                 "view should be the block's height framing, with the activity in it)",
                 how, where, yes(isFramed), yes(isBounded), yes(framing.Clear));
}

std::string AdventHouseRoomEntry::PayoffTargetsInView(const Box& view) const {
    const AdventActivityRoom* activity = _logic.CurrentActivity();
    if (!activity) return "no activity";
    std::vector<const SceneObject*> targets;
    std::vector<std::string> names, outside;
    for (const AdventReactionStep& step : activity->SolvedReaction()) {
        // Several steps may animate the same object; it counts once, at its first step. Steps
        // without a target are passed over.
        if (!step.target || std::ranges::find(targets, step.target.Get()) != targets.end()) continue;
        targets.push_back(step.target.Get());
        std::vector<Box> drawn;
        // Particles are left out because their bounds spread with the effect and say little about
        // where the object is. A target that draws nothing else is not counted at all, neither in
        // view nor outside.
        for (const Drawable* part : step.target->GetAllInChildren<Drawable>()) {
            if (part->IsEnabled() && !dynamic_cast<const Particles*>(part)) drawn.push_back(part->WorldBounds());
        }
        if (drawn.empty()) continue;
        const Box area = AdventHouseItemShape::Union(drawn);
        names.push_back(step.target->Name());
        if (!AdventRoomFrame::Contains(view, area)) outside.push_back(step.target->Name() + " " + Describe(area));
    }
    // With three targets and one of them outside, this reads "2 of 3" and names just the one
    // outside, with its area. With none outside it lists all three names.
    return Format("the payoff's animated objects in view {0} of {1} ({2}{3})", names.size() - outside.size(),
                  names.size(), outside.empty() ? "" : "NOT in view: ", Joined(outside.empty() ? names : outside));
}

}  // namespace TC::World::Game::AdventCalendar
