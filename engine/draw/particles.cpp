/*
 * Throws out particles over time, moves them and draws them as quads. Begin() resets the clock,
 * and OnLateUpdate() then calls Advance(), which first moves what is flying and then launches what
 * the rate and the bursts owe for the time passed. Launch() settles a particle's random values
 * once; AddQuad() derives its look from its age at each draw. All emitters fill the same two
 * vertex and index lists, so Draw() has to empty them before it returns.
 */
#include "engine/draw/particles.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/painter.h"
#include "engine/math/angle.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

const Registered<Particles> registered;

// A value of an evenly spaced list, at a part of the way through it.
template <class T>
T Along(const std::vector<T>& list, float part) {
    // The list must not be empty, which callers check first. With three values and part 0.75,
    // place is 1.5: halfway between the second and the third. At part 1 both indices are the last
    // one.
    const float place = Clamp01(part) * float(list.size() - 1);
    const std::size_t from = std::min(std::size_t(place), list.size() - 1), to = std::min(from + 1, list.size() - 1);
    return Lerp(list[from], list[to], place - float(from));
}

// What is drawn in one go; its memory is used again and again.
std::vector<Vertex> vertices;
std::vector<std::uint16_t> indices;
// Indices have 16 bits, so 65535 is the highest corner they can name.
constexpr std::size_t MostCorners = 65536;

void DrawQuads(Painter& painter, const Texture* texture) {
    painter.DrawMesh(texture, vertices, indices);
    vertices.clear();
    indices.clear();
}

}  // namespace

void Particles::Burst::Describe(Fields& field) { FIELDS(field, at, count, times, every); }

void Particles::Describe(Fields& field) {
    FIELDS(field, pictures, playsAtOnce, loops, duration, delay, warmUp, rate, bursts, limit, shape, shapeAt, shapeSize,
           fliesOutwards, direction, life, speed, size, angle, spin, tumble, gravity, drag, colors, colorsOfLife,
           sizesOfLife, staysInWorld);
    field("unscaled", isUnscaled);
    FIELDS(field, scaling, end);
    Drawable::Describe(field);
}

void Particles::OnEnabled() {
    if (playsAtOnce) Begin();
}

void Particles::Play() {
    for (Particles* each : Object().GetAllInChildren<Particles>(true)) each->Begin();
}

void Particles::Stop() {
    for (Particles* each : Object().GetAllInChildren<Particles>(true)) each->_isEmitting = false;
}

void Particles::Clear() {
    for (Particles* each : Object().GetAllInChildren<Particles>(true)) each->_flying.clear();
}

// Leaves flying particles alone. The warm-up runs in whole steps, so 0.05 seconds take two of
// them, and it uses up the delay too: a delay of 1 with a warm-up of 3 starts about two seconds
// into emitting.
void Particles::Begin() {
    _isPlaying = _isEmitting = true;
    _time = -delay;
    _due = 0;
    constexpr float Step = 1 / 30.f;
    for (float passed = 0; passed < warmUp; passed += Step) Advance(Step);
}

void Particles::OnLateUpdate() {
    if (!_isPlaying) return;
    Advance(isUnscaled ? Clock::UnscaledDelta() : Clock::Delta());
    if (IsAlive()) return;
    if (end == ParticleEnd::Destroy) {
        const auto below = Object().GetAllInChildren<Particles>();
        // Leaving while `_isPlaying` is still set makes the next frame ask again, until the
        // particles below are gone too.
        if (std::any_of(below.begin(), below.end(), [](const Particles* each) { return each->IsAlive(); })) return;
        Destroy(&Object());
    }
    _isPlaying = false;
}

// Flying comes first, so new particles aren't moved in the step that launches them. A step across
// the end of a loop is split: with a duration of 1, going from 0.9 by 0.3 emits for 0.9 to 1,
// wraps to 0.2 and emits for 0 to 0.2.
void Particles::Advance(float seconds) {
    Fly(seconds);
    if (!_isEmitting) return;
    const float before = _time;
    _time += seconds;
    EmitBetween(before, std::min(_time, duration));
    if (_time < duration) return;
    _isEmitting = loops;
    _time = loops && duration > 0 ? std::fmod(_time, duration) : 0;
    if (loops) EmitBetween(0, _time);
}

void Particles::EmitBetween(float from, float to) {
    // Time before zero is the delay and emits nothing.
    from = std::max(from, 0.f);
    if (to <= from) return;
    _due += rate * (to - from);
    // The fraction is carried over: a rate of 10 at 30 frames a second adds a third each time and
    // launches one particle every third frame. The small extra catches sums that rounding leaves
    // just below a whole number; `_due` may then dip slightly below zero, which evens out later.
    int count = int(_due + 1e-3f);
    _due -= float(count);
    for (const Burst& burst : bursts) {
        for (int i = 0; i < burst.times; ++i) {
            const float at = burst.at + float(i) * burst.every;
            // The start counts and the end doesn't, so a burst on the border between two steps
            // goes off once, not twice.
            if (at >= from && at < to) count += burst.count;
        }
    }
    Emit(count);
}

void Particles::Fly(float seconds) {
    for (Particle& particle : _flying) {
        particle.age += seconds;
        particle.velocity.y -= gravity * seconds;
        // Held at zero, as a long step would otherwise turn the particle round: drag 5 over 0.3
        // seconds gives -0.5.
        particle.velocity *= std::max(1 - drag * seconds, 0.f);
        particle.at += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
    }
    // Whatever stays is younger than its life, so its part of the way in AddQuad() is below 1.
    std::erase_if(_flying, [](const Particle& particle) { return particle.age >= particle.life; });
}

void Particles::Emit(int count) {
    if (count <= 0) return;
    // Lets OnLateUpdate() move particles that were emitted without Play().
    _isPlaying = true;
    const Matrix place = Place();
    // What goes beyond the limit is dropped, not launched later.
    for (; count > 0 && int(_flying.size()) < limit; --count) Launch(place);
}

void Particles::Launch(const Matrix& place) {
    Vec2 from;
    if (shape == ParticleShape::Circle) {
        // The root spreads them evenly over the area: a quarter of the circle lies within half its
        // radius. Without it they would crowd in the middle.
        const float turn = Radians(Between({0, 360})), far = std::sqrt(_random.Value()) / 2;
        from = {std::cos(turn) * far, std::sin(turn) * far};
    } else if (shape == ParticleShape::Box) {
        from = {_random.Value() - 0.5f, _random.Value() - 0.5f};
    }
    from = from * shapeSize;
    const float turn = Radians(Between(direction)), length = Length(from);
    // A particle at the very middle has no way outwards, and dividing by its length would fail, so
    // it takes `direction`. `shapeAt` is added only afterwards, to keep outwards relative to the
    // shape.
    const Vec2 way = fliesOutwards && length > 0 ? from / length : Vec2(std::cos(turn), std::sin(turn));
    from += shapeAt;
    if (scaling == ParticleScaling::Shape) {
        // Place() leaves out the scale in this mode, so it is applied here, to the starting point
        // alone.
        from = from * Vec2(Object().World().Scale());
    }

    Particle& particle = _flying.emplace_back();
    particle.at = from;
    particle.velocity = way * Between(speed);
    particle.angle = Between(angle);
    particle.spin = Between(spin);
    particle.tumble = Between(tumble);
    particle.size = Between(size);
    particle.age = 0;
    particle.life = Between(life);
    particle.color = colors.empty() ? Color::White : colors[std::size_t(_random.Range(0, int(colors.size())))];
    particle.picture = pictures.empty() ? -1 : _random.Range(0, int(pictures.size()));
    if (!staysInWorld) return;
    // From here on the particle is kept in world space, so later moves of the object don't reach
    // it, and gravity pulls along the world's y axis.
    particle.at = Vec2(place.Point(particle.at));
    particle.velocity = Vec2(place.Direction(particle.velocity));
    particle.size *= std::abs(place.Scale().y);
}

// The space in which particles fly with their object.
Matrix Particles::Place() const {
    const Matrix& world = Object().World();
    if (scaling == ParticleScaling::Hierarchy) return world;
    // For Shape this is one: the start was scaled at launch.
    const Vec3 scale = scaling == ParticleScaling::Local ? Object().LocalScale() : Vec3::One;
    return Matrix::Placed(world.Position(), world.Angles(), scale);
}

void Particles::Draw(Painter& painter) {
    if (_flying.empty()) return;
    painter.SetPlace(staysInWorld ? Matrix() : Place());
    const Texture* texture = nullptr;
    for (const Particle& particle : _flying) {
        // The list may have changed since the launch, so the index is checked again; without a
        // picture it is a plain square.
        const Picture* picture = particle.picture < 0 || particle.picture >= int(pictures.size())
                                     ? nullptr
                                     : pictures[std::size_t(particle.picture)].Get();
        const Texture* own = picture ? picture->texture : nullptr;
        // Neighbours with the same texture share a draw call. Particles aren't sorted by texture,
        // which keeps their order on top of each other.
        if (own != texture || vertices.size() + 4 > MostCorners) DrawQuads(painter, texture);
        texture = own;
        AddQuad(particle);
    }
    DrawQuads(painter, texture);
}

void Particles::AddQuad(const Particle& particle) const {
    const float part = particle.age / particle.life;
    const float length = particle.size * (sizesOfLife.empty() ? 1 : Along(sizesOfLife, part));
    const Color shown = colorsOfLife.empty() ? particle.color : particle.color * Along(colorsOfLife, part);
    Box box{{-0.5f, -0.5f}, {0.5f, 0.5f}}, uv;
    if (particle.picture >= 0 && particle.picture < int(pictures.size()) && pictures[std::size_t(particle.picture)]) {
        const Picture& picture = *pictures[std::size_t(particle.picture)];
        const float longer = std::max(picture.size.x, picture.size.y);
        const Vec2 middle = picture.size * 0.5f;
        // The longer side becomes 1: a full picture of 200 by 100 spans -0.5 to 0.5 and -0.25 to
        // 0.25. Trimmed edges keep their distance from the middle.
        box = {(picture.drawn.min - middle) / longer, (picture.drawn.max - middle) / longer};
        uv = {picture.UvAt(picture.drawn.min), picture.UvAt(picture.drawn.max)};
    }
    const float turn = Radians(particle.angle);
    const Vec2 right = Vec2(std::cos(turn), std::sin(turn)) * length;
    // Tumbling squeezes the height: at one turn a second it is flat after 0.25 seconds and upside
    // down after 0.5.
    const Vec2 up = Vec2(-right.y, right.x) * std::cos(Radians(particle.tumble * particle.age * 360));

    const auto first = std::uint16_t(vertices.size());
    const auto add = [&](Vec2 corner, Vec2 at) {
        vertices.push_back({particle.at + right * corner.x + up * corner.y, at, shown});
    };
    add(box.min, uv.min);
    add({box.min.x, box.max.y}, {uv.min.x, uv.max.y});
    add(box.max, uv.max);
    add({box.max.x, box.min.y}, {uv.max.x, uv.min.y});
    for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(std::uint16_t(first + corner));
}

// In its object's own space, like everything that is drawn, although the particles may fly in another one.
Box Particles::LocalBounds() const {
    Box bounds;
    for (const Particle& particle : _flying) {
        // A whole size to each side, because a turned square reaches about 0.71 of its size from
        // its middle.
        const Vec2 half{particle.size, particle.size};
        bounds = bounds.Grown(particle.at - half).Grown(particle.at + half);
    }
    if (bounds.IsEmpty() || (scaling == ParticleScaling::Hierarchy && !staysInWorld)) return bounds;
    // Goes from the particles' space to the world and back into the object's. With Hierarchy both
    // steps would cancel out, hence the early return.
    return (Object().World().Inverse() * (staysInWorld ? Matrix() : Place())).Bounds(bounds);
}

}  // namespace Engine
