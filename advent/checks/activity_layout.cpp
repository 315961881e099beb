/*
 * Checks where a room's elements lie, how large they are to tap, how far apart they are and how
 * large its pieces are drawn, and returns what is wrong as sentences. Problems and
 * PieceSizeProblems go the same way: they keep the exemptions of the room, bring the lengths to
 * the screen, compare them with the least allowed, and then let AddStale name the exemptions that
 * have no use. Placement alone is judged in plain room units, without the factor.
 */
#include "advent/checks/activity_layout.h"

#include <algorithm>
#include <cmath>

#include "advent/checks/region_preview.h"
#include "advent/checks/room_on_screen.h"
#include "advent/presentation/frame/region_layout.h"
#include "advent/presentation/frame/room_frame.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar::AdventActivityLayout {

using namespace Engine;

namespace {

// Slack for rounding. Limits and stale exemptions are tested with the same slack, so a value right
// at the usual limit passes and its exemption counts as not needed.
constexpr float tolerance = 0.0001f;

using Texts = std::vector<std::string>;

// Zero, negative, infinite and NaN factors become 1, which leaves lengths as they are in the room.
float SanitizeFactor(float factor) { return std::isfinite(factor) && factor > 0 ? factor : 1; }

// A factor of 0.8 adds " on screen (room-local x 0.800)" to the message. At 1 both lengths are the
// same and nothing is added.
std::string OnScreenSuffix(float factor) {
    return std::abs(factor - 1) <= tolerance ? "" : Format(" on screen (room-local x {0:0.000})", factor);
}

// Rows of other rooms must go before AddStale sees them, or it would report them as naming nothing
// here.
std::vector<Exemption> OfRoom(const std::vector<Exemption>& rows, std::string_view room) {
    std::vector<Exemption> found;
    std::ranges::copy_if(rows, std::back_inserter(found), [&](const Exemption& row) { return row.Room == room; });
    return found;
}

// The least value that a row grants; the usual one without any.
template <class Matches>
float LeastFor(const std::vector<Exemption>& rows, float usual, const Matches& matches) {
    // Of several rows that match, the lowest wins, whatever their order: 1.2 and 1.0 give 1.0.
    std::optional<float> least;
    for (const Exemption& row : rows) {
        if (matches(row)) least = std::min(least.value_or(row.Least), row.Least);
    }
    return least.value_or(usual);
}

// Points into the caller's list of elements, which must neither go nor grow while pairs are in
// use. A row matches with its two ids either way round.
struct Pair {
    const Element *a, *b;
    float Distance;
    bool Is(const Exemption& row) const {
        return (a->Id == row.Id && b->Id == row.Other) || (a->Id == row.Other && b->Id == row.Id);
    }
};

// What the rows grant that no longer is, or never was. `valuesOf` gives what a row is about.
template <class ValuesOf, class Nothing, class NotNeeded>
void AddStale(Texts& problems, const std::vector<Exemption>& rows, float usual, const ValuesOf& valuesOf,
              const Nothing& namesNothing, const NotNeeded& isNotNeeded) {
    for (const Exemption& row : rows) {
        const std::vector<float> values = valuesOf(row);
        // One value below the usual limit is enough to keep the row: with a limit of 1.5, values
        // of 1.6 and 1.2 still need it. An empty list would pass this test as well, so it is asked
        // about first.
        const bool isFine = std::ranges::all_of(values, [&](float value) { return value >= usual - tolerance; });
        if (values.empty()) problems.push_back(namesNothing(row));
        else if (isFine) problems.push_back(isNotNeeded(row));
    }
}

void AddTapSizes(Texts& problems, const std::vector<Element>& elements, const std::vector<Exemption>& rows,
                 float factor) {
    const auto sizeOf = [factor](const Element& element) {
        // The shorter side decides: 2 by 1.5 at a factor of 0.8 counts as 1.2.
        return OnScreen(std::min(element.TapSize.x, element.TapSize.y), factor);
    };
    const std::string suffix = OnScreenSuffix(factor);
    for (const Element& element : elements) {
        const float need = LeastFor(rows, MIN_SIDE, [&](const Exemption& row) { return row.Id == element.Id; });
        if (sizeOf(element) >= need - tolerance) continue;
        // The wording tells which limit was missed, the one an exemption lowered or the usual one.
        problems.push_back(Format(need < MIN_SIDE ? "{0}'s tap size is {1:F3}{2}, below its exemption's {3:0.00#} units"
                                                  : "{0}'s tap size is {1:F3}{2}, below {3:0.00} units (1.5 cm on a "
                                                    "5.5 in 16:9 phone)",
                                  element.Id, sizeOf(element), suffix, std::min(need, MIN_SIDE)));
    }
    // Elements that share an id are all measured, so the exemption stays while one of them is too
    // small.
    const auto sizes = [&](const Exemption& row) {
        std::vector<float> found;
        for (const Element& element : elements) {
            if (element.Id == row.Id) found.push_back(sizeOf(element));
        }
        return found;
    };
    AddStale(
        problems, rows, MIN_SIDE, sizes,
        [](const Exemption& row) {
            return Format("the tap-size exemption for {0} names no interactive element or slot of this room", row.Id);
        },
        [&](const Exemption& row) {
            return Format("{0} reaches {1:0.00} units{2}: its tap-size exemption is no longer needed", row.Id, MIN_SIDE,
                          suffix);
        });
}

void AddSpacings(Texts& problems, const std::vector<Element>& elements, const std::vector<Exemption>& rows,
                 float factor) {
    std::vector<Pair> pairs;
    for (auto a = elements.begin(); a != elements.end(); ++a) {
        // Starting behind a gives each pair once and none of an element with itself: four elements
        // make six pairs.
        for (auto b = a + 1; b != elements.end(); ++b) {
            // From centre to centre; the sizes of the two play no part.
            const float distance = Distance(a->Measured.Center(), b->Measured.Center());
            if (AreSpaced(*a, *b)) pairs.push_back({&*a, &*b, OnScreen(distance, factor)});
        }
    }
    const std::string suffix = OnScreenSuffix(factor);
    for (const Pair& pair : pairs) {
        const float need = LeastFor(rows, MIN_SPACING, [&](const Exemption& row) { return pair.Is(row); });
        if (pair.Distance >= need - tolerance) continue;
        problems.push_back(Format(
            need < MIN_SPACING ? "{0} and {1} are {2:F2} apart{3}, closer than their spacing exemption's {4:0.00#}"
                               : "{0} and {1} are {2:F2} apart{3}, closer than {4:0.00}",
            pair.a->Id, pair.b->Id, pair.Distance, suffix, std::min(need, MIN_SPACING)));
    }
    // Looks only among the spaced pairs, so an exemption for two elements that AreSpaced lets off
    // is reported as naming nothing.
    const auto distances = [&](const Exemption& row) {
        std::vector<float> found;
        for (const Pair& pair : pairs) {
            if (pair.Is(row)) found.push_back(pair.Distance);
        }
        return found;
    };
    AddStale(
        problems, rows, MIN_SPACING, distances,
        [](const Exemption& row) {
            return Format("the spacing exemption for {0} and {1} names no spaced pair of this room", row.Id, row.Other);
        },
        [&](const Exemption& row) {
            return Format("{0} and {1} are {2:0.00} apart{3}: their spacing exemption is no longer needed", row.Id,
                          row.Other, MIN_SPACING, suffix);
        });
}

}  // namespace

Texts Problems(const std::vector<Element>& elements, std::string_view room, float factor,
               const std::optional<Box>& block, const Exemptions& exemptions) {
    factor = SanitizeFactor(factor);
    // Without a block from the caller, the room's own at the default height is used.
    const Box around = block.value_or(AdventRoomOnScreen::BlockInRoom(room, AdventRegionHeight::DEFAULT_HEIGHT));
    // Elements that are not interactive skip all three checks, and an exemption for one of them is
    // reported as naming nothing. The copy has to outlive AddSpacings, whose pairs point into it.
    std::vector<Element> touched;
    std::ranges::copy_if(elements, std::back_inserter(touched), &Element::IsInteractive);

    Texts problems;
    for (const Element& element : touched) {
        const Texts found = PlacementProblems(element.Id, element.Measured, around);
        problems.insert(problems.end(), found.begin(), found.end());
    }
    AddTapSizes(problems, touched, OfRoom(exemptions.TapSizes, room), factor);
    AddSpacings(problems, touched, OfRoom(exemptions.Spacings, room), factor);
    return problems;
}

// One element can give several problems, one for leaving the block and one for each corner that it
// overlaps.
Texts PlacementProblems(const std::string& id, const Box& measured, const Box& block) {
    Texts problems;
    const auto range = [](float min, float max) { return Format("{0:F2} to {1:F2}", min, max); };
    if (!AdventRoomFrame::Contains(block, measured)) {
        problems.push_back(
            Format("{0} reaches outside the block (x {1}, y {2}; block x {3}, y {4} at its house anchor)", id,
                   range(measured.min.x, measured.max.x), range(measured.min.y, measured.max.y),
                   range(block.min.x, block.max.x), range(block.min.y, block.max.y)));
    }
    const std::vector<Box> corners = AdventRegionPreview::HudCorners(block);
    for (std::size_t i = 0; i < corners.size(); ++i) {
        if (!AdventRoomFrame::Overlaps(measured, corners[i])) continue;
        // The name is taken by index, so HudCorners must return its boxes in the order of
        // ACTIVITY_HUD, and no more of them.
        problems.push_back(Format("{0} overlaps the {1} HUD zone", id, AdventRoomFrame::ACTIVITY_HUD[i].Name));
    }
    return problems;
}

Texts PieceSizeProblems(const std::vector<Piece>& pieces, std::string_view room, float factor,
                        const Exemptions& exemptions) {
    factor = SanitizeFactor(factor);
    const std::vector<Exemption> rows = OfRoom(exemptions.PieceSizes, room);
    const std::string suffix = std::abs(factor - 1) <= tolerance ? " at the region fit" : OnScreenSuffix(factor);
    const auto pixelsOf = [factor](const Piece& piece) {
        const Vec2 size = piece.Drawn.Size();
        // The shorter side goes from room units to screen units and only then to pixels, the
        // measure in which the limit and the exemptions are given.
        return PixelsAtRegionFit(OnScreen(std::min(size.x, size.y), factor));
    };
    Texts problems;
    // Pieces are not filtered here: whatever the caller lists is measured.
    for (const Piece& piece : pieces) {
        const float least = LeastFor(rows, MIN_PIECE_PIXELS, [&](const Exemption& row) { return row.Id == piece.Id; });
        if (pixelsOf(piece) >= least - tolerance) continue;
        problems.push_back(
            Format(least < MIN_PIECE_PIXELS
                       ? "{0} is {1:F0} px on its smallest side{2}, below its piece-size exemption's {3:F0} px"
                       : "{0} is {1:F0} px on its smallest side{2}, below {3:F0} px",
                   piece.Id, pixelsOf(piece), suffix, std::min(least, MIN_PIECE_PIXELS)));
    }
    const auto sizes = [&](const Exemption& row) {
        std::vector<float> found;
        for (const Piece& piece : pieces) {
            if (piece.Id == row.Id) found.push_back(pixelsOf(piece));
        }
        return found;
    };
    AddStale(
        problems, rows, MIN_PIECE_PIXELS, sizes,
        [](const Exemption& row) {
            return Format("the piece-size exemption for {0} names no piece or tool of this room", row.Id);
        },
        [](const Exemption& row) {
            return Format("{0} reaches {1:F0} px on screen: its piece-size exemption is no longer needed", row.Id,
                          MIN_PIECE_PIXELS);
        });
    return problems;
}

bool AreSpaced(const Element& a, const Element& b) {
    using enum AdventElementRole;
    // Members of one group may stand close together. An empty group is no group, so two elements
    // without one are still compared.
    if (!a.Group.empty() && a.Group == b.Group) return false;
    const auto isChoice = [](AdventElementRole role) {
        return role == Goal || role == Distractor || role == Piece || role == Tool;
    };
    // Choices keep apart from choices and slots from slots. A piece next to a slot is not a spaced
    // pair, however close they are.
    return (isChoice(a.Role) && isChoice(b.Role)) || (a.Role == Slot && b.Role == Slot);
}

// Cleans the factor itself, so outside callers may pass a raw one: 1.5 at 0.8 gives 1.2, and at 0
// it stays 1.5.
float OnScreen(float roomLength, float factor) { return roomLength * SanitizeFactor(factor); }

// A length equal to the reference view height fills the canvas height; others follow in
// proportion.
float PixelsAtRegionFit(float length) {
    return length * AdventRoomFrame::CANVAS_HEIGHT / AdventRegionAnchor::REFERENCE_VIEW_HEIGHT;
}

// Pixels count downwards and room units upwards, so y is flipped. Pixel (512, 512) is the room's
// origin, and (612, 412) becomes (1, 1).
Vec2 RoomPxToLocal(Vec2 pixel) { return {(pixel.x - 512) / 100, (512 - pixel.y) / 100}; }

}  // namespace TC::World::Game::AdventCalendar::AdventActivityLayout
