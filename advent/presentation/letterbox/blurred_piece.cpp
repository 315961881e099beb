/*
 * Draws one side of the blurred frame as a net whose corners each carry an opacity and a share of
 * blur. Show() takes over the picture and lets Measure() rebuild the net; Draw() then rewrites
 * only the vertex colours, from the piece's current colour, so a fade needs no new net. The three
 * vertex lists must stay as long as _corners, since they are walked and indexed together.
 */
#include "advent/presentation/letterbox/blurred_piece.h"

#include <algorithm>

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventBlurredPiece> registered;

// Where the net is cut along one direction: at its ends, at the opening's edges, and within the feathers around it.
static std::vector<float> Cuts(float from, float to, float openingFrom, float openingTo, float feather, float share) {
    constexpr int fadeSteps = 4, blurSteps = 8;
    std::vector<float> cuts{from, to, openingFrom, openingTo};
    const auto add = [&](float partOfFeather) {
        cuts.push_back(openingFrom - feather * partOfFeather);
        cuts.push_back(openingTo + feather * partOfFeather);
    };
    // With a feather of 2 and a share of 0.2, the fade is cut at 0.1, 0.2, 0.3 and 0.4 from the
    // opening, and the blur from 0.6 to 2 in steps of 0.2.
    for (int i = 1; i <= fadeSteps; ++i) add(share * float(i) / fadeSteps);
    for (int i = 1; i <= blurSteps; ++i) add(share + (1 - share) * float(i) / blurSteps);
    std::erase_if(cuts, [&](float cut) { return cut < from || cut > to; });
    std::ranges::sort(cuts);
    // A feather of 0 puts all its cuts on the opening's edges; they merge here instead of making
    // cells without area.
    const auto isSame = [](float a, float b) { return b - a < 0.001f; };
    cuts.erase(std::ranges::unique(cuts, isSame).begin(), cuts.end());
    return cuts;
}

void AdventBlurredPiece::Show(const AdventBlurredPicture& shown, AdventLetterboxSide side) {
    _shown = shown;
    look = shown.Look;
    // Emptied even when there is nothing to measure: Draw() takes an empty net as nothing to show.
    _corners.clear();
    _sharp.clear();
    _indices.clear();
    _sharpIndices.clear();
    if (shown.Sharp && shown.Full) Measure(side);
    _full = _tint = _sharp;
}

void AdventBlurredPiece::Measure(AdventLetterboxSide side) {
    using namespace AdventLetterboxBlurPlan;
    const auto& [sharp, full, captured, fullWeight, tint, look, opening, feather, share, top, bottom] = _shown;
    // Opacity and blur follow from the place in the world alone, so pieces that meet agree along
    // their seam. Only the stored positions are local.
    const Box area = WorldBounds();
    const auto xs = Cuts(area.min.x, area.max.x, opening.min.x, opening.max.x, feather, share);
    const auto ys = Cuts(area.min.y, area.max.y, opening.min.y, opening.max.y, feather, share);
    const Matrix toLocal = Object().World().Inverse();
    const Picture& picture = sharp->GetPicture();
    for (const float y : ys) {
        for (const float x : xs) {
            const float distance = FeatherDistance({x, y}, opening);
            _corners.push_back({FeatherAlpha(distance, feather, share), FullMix(distance, feather, fullWeight)});
            // From the world to texels: in a capture from x = -10 to 10 and a picture 400 wide, x
            // = 5 lies at 15 / 20 * 400 = 300.
            const Vec2 part = Vec2(x, y) - captured.min, size = captured.Size();
            const Vec2 pixel{part.x / size.x * picture.size.x, part.y / size.y * picture.size.y};
            _sharp.push_back({toLocal.Point(Vec2(x, y)), picture.UvAt(pixel), Color::White});
        }
    }
    const auto isCovered = [&](std::size_t i) { return _corners[i].opacity >= 1 && _corners[i].blur >= 1; };
    for (std::size_t row = 0; row + 1 < ys.size(); ++row) {
        for (std::size_t column = 0; column + 1 < xs.size(); ++column) {
            // Judged once, by its middle, so a cell is drawn whole or not at all.
            const Vec2 middle{(xs[column] + xs[column + 1]) / 2, (ys[row] + ys[row + 1]) / 2};
            if (SkipsCorner(side, middle, top, bottom)) continue;
            const std::size_t a = row * xs.size() + column, b = a + xs.size();
            const bool isHidden = isCovered(a) && isCovered(a + 1) && isCovered(b) && isCovered(b + 1);
            for (const std::size_t corner : {a, b, b + 1, a, b + 1, a + 1}) {
                // Cuts() gives at most 4 + 2 * 12 = 28 values, so there are at most 784 corners
                // and 16 bits are enough.
                _indices.push_back(std::uint16_t(corner));
                if (!isHidden) _sharpIndices.push_back(std::uint16_t(corner));
            }
        }
    }
}

// Layer upon layer, each with the opacity that leaves those below it the share that is theirs.
void AdventBlurredPiece::Draw(Painter& painter) {
    if (_corners.empty() || !_shown.Sharp || !_shown.Full) return;
    // With a whole of 1, a tint of 0.2 and a blur of 0.5, full and sharp are each due 0.4. Full is
    // drawn with 0.4 / 0.8 = 0.5 and sharp with 0.4 / 0.4 = 1, of which the layers above leave
    // 0.4.
    const auto left = [](float part, float above) { return above < 1 ? std::min(part / (1 - above), 1.f) : 1; };
    for (std::size_t i = 0; i < _corners.size(); ++i) {
        const auto [opacity, blur] = _corners[i];
        const float whole = opacity * color.a, tint = whole * _shown.Tint.a, picture = whole - tint;
        const float full = picture * blur, sharp = picture - full;
        _tint[i].color = _shown.Tint.WithAlpha(tint);
        _full[i].color.a = left(full, tint);
        _sharp[i].color.a = left(sharp, tint + full);
    }
    // The alpha is already in the vertices, and would count twice if it were passed on here.
    painter.SetColor(color.WithAlpha(1));
    painter.DrawMesh(_shown.Sharp->GetPicture().texture, _sharp, _sharpIndices);
    painter.DrawMesh(_shown.Full->GetPicture().texture, _full, _indices);
    if (_shown.Tint.a <= 0) return;
    // The look is meant for the capture; the tint keeps its own colour.
    painter.SetLook({});
    painter.DrawMesh(nullptr, _tint, _indices);
}

}  // namespace TC::World::Game::AdventCalendar
