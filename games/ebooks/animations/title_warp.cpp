/*
 * Bends a title by lifting each visible letter onto a curve and tilting it to the slope there. A
 * task begun at enabling looks once a frame and bends only when the text reports a change. The
 * curve runs over the width of the text, from 0 at the left edge to 1 at the right.
 */
#include "games/ebooks/animations/title_warp.h"

#include <cmath>

#include "engine/math/angle.h"
#include "engine/math/matrix.h"
#include "engine/time/wait.h"

namespace EBooks {

using namespace Engine;

static const Registered<TitleWarp> registered;

void Curve::Key::Describe(Fields& field) { FIELDS(field, time, value, inTangent, outTangent); }

double Curve::At(double time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    // The returns above leave a time between the first and the last key, so the search ends inside
    // the list. The keys have to be in order of time.
    std::size_t next = 1;
    while (keys[next].time < time) ++next;
    const Key &a = keys[next - 1], &b = keys[next];
    const double length = b.time - a.time, t = (time - a.time) / length;
    const double rest = 1 - t;
    // Cubic Hermite interpolation. With the default keys, time 0.25 lies in the first piece with
    // length 0.5 and t 0.5: the first half gives 0.25 * 1, the second 0.25 * 2, together 0.75.
    return rest * rest * ((1 + 2 * t) * a.value + t * length * a.outTangent) +
           t * t * ((3 - 2 * t) * b.value - rest * length * b.inTangent);
}

void TitleWarp::Describe(Fields& field) {
    field("VertexCurve", VertexCurve.keys);
    FIELDS(field, m_angleMultiplier);
}

void TitleWarp::OnEnabled() {
    m_TextComponent = *Get<Text>();
    Start(WarpText());
}

// At the end of a frame the title has its place, and nobody has seen it yet.
Task<> TitleWarp::WarpText() {
    for (;; co_await EndOfFrame()) {
        if (m_TextComponent->IsChanged()) Bend();
    }
}

void TitleWarp::Bend() {
    const Box bounds = m_TextComponent->TextBounds();
    const double width = bounds.Size().x;
    const double height = s_defaultCurveScale * 10 * m_angleMultiplier;
    for (TextLetter& letter : m_TextComponent->Letters()) {
        if (!letter.isVisible) continue;
        const Vec2 middle{(letter.corners[0].x + letter.corners[2].x) / 2, letter.baseline};
        constexpr double STEP = 0.0001;
        const double at = (middle.x - bounds.min.x) / width;
        const double lift = VertexCurve.At(at) * height;
        // Rise over a tiny step, both in units of the text, so that the angle fits whatever the
        // width is.
        const double slope = (VertexCurve.At(at + STEP) * height - lift) / (STEP * width);
        const float angle = float(Degrees(std::atan(slope)));
        const Matrix place = Matrix::Placed(middle + Vec2{0, float(lift)}, {0, 0, angle}, Vec3::One);
        // Corners are taken relative to the middle of the letter's baseline, so it turns about
        // that point and not about the origin of the text.
        for (Vec2& corner : letter.corners) corner = Vec2(place.Point(corner - middle));
    }
}

}  // namespace EBooks
