#include "engine/physics/bodies.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/base/at_start.h"
#include "engine/math/angle.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

struct Place {
    Vec3 position, angles;

    static Place Of(const SceneObject& object) { return {object.LocalPosition(), object.LocalAngles()}; }
    void Give(SceneObject& object) const {
        object.SetLocalPosition(position);
        object.SetLocalAngles(angles);
    }
};

// A body and its twin in the simulation, which knows nothing of parents: before each step it is put where its object
// is.
struct Moved {
    Body* body;
    b2Body* twin;
    std::vector<Shape> shapes;  // around the twin
    Place last, now, shown;     // after the step before the last one; after the last one; in between
};
std::vector<Moved> all;

b2World& World() {
    static b2World world({0, 0});
    return world;
}
const AtStart reset([] { World().SetAllowSleeping(false); });

b2Vec2 ToTwin(Vec2 point) { return {point.x, point.y}; }

// Without those that hardly stand out between their neighbours: the library looks for the hull itself, and among
// corners on one line it may never come to an end.
std::vector<b2Vec2> ClearCorners(std::vector<Vec2> hull) {
    for (std::size_t i = 0; i < hull.size();) {
        const Vec2 before = hull[(i ? i : hull.size()) - 1], after = hull[(i + 1) % hull.size()];
        if (Distance(hull[i], NearestOnSegment(before, after, hull[i])) > b2_linearSlop) ++i;
        else hull.erase(hull.begin() + long(i));
    }
    std::vector<b2Vec2> corners(hull.size());
    std::ranges::transform(hull, corners.begin(), ToTwin);
    return corners;
}

// A twin has corners by the handful: a larger hull becomes a fan of parts.
void AddPolygon(b2Body& twin, b2FixtureDef& part, const std::vector<Vec2>& hull) {
    const std::vector<b2Vec2> corners = ClearCorners(hull);
    constexpr std::size_t most = b2_maxPolygonVertices - 1;
    for (std::size_t from = 1; from + 1 < corners.size(); from += most - 1) {
        const std::size_t to = std::min(from + most, corners.size());
        std::vector<b2Vec2> fan{corners[0]};
        fan.insert(fan.end(), corners.begin() + int(from), corners.begin() + int(to));
        float area = 0;
        for (std::size_t i = 2; i < fan.size(); ++i)
            area += std::abs(b2Cross(fan[i - 1] - fan[0], fan[i] - fan[0])) / 2;
        if (area < 0.001f) continue;
        b2PolygonShape polygon;
        polygon.Set(fan.data(), int(fan.size()));
        part.shape = &polygon;
        twin.CreateFixture(&part);
    }
}

void AddShape(b2Body& twin, const Body& body, const Shape& shape) {
    b2FixtureDef part;
    part.density = 1;
    part.friction = body.friction;
    part.restitution = body.bounce;
    if (shape.corners.size() > 1) return AddPolygon(twin, part, shape.corners);
    b2CircleShape circle;
    circle.m_p = ToTwin(shape.corners[0]);
    circle.m_radius = shape.rounding;
    part.shape = &circle;
    if (shape.rounding > b2_linearSlop) twin.CreateFixture(&part);
}

std::vector<Shape> ShapesOf(const Body& body, const Matrix& toTwin) {
    std::vector<Shape> shapes;
    for (const Collider* collider : body.Object().GetAllInChildren<Collider>()) {
        if (collider->isTrigger || !collider->IsEnabled() || collider->Object().GetInParents<Body>() != &body) continue;
        Shape shape = collider->InWorld().Hull();
        for (Vec2& corner : shape.corners) corner = Vec2(toTwin.Point(corner));
        if (!shape.corners.empty()) shapes.push_back(std::move(shape));
    }
    return shapes;
}

bool IsSame(const Shape& a, const Shape& b) {
    const auto isHere = [](Vec2 a, Vec2 b) { return Distance(a, b) < 0.001f; };
    return std::abs(a.rounding - b.rounding) < 0.001f && std::ranges::equal(a.corners, b.corners, isHere);
}

// Colliders can change at any time, and what grows has another shape in each step.
void Fit(Moved& moved, const Matrix& toTwin) {
    std::vector<Shape> shapes = ShapesOf(*moved.body, toTwin);
    if (std::ranges::equal(shapes, moved.shapes, IsSame)) return;
    moved.shapes = std::move(shapes);
    b2Body& twin = *moved.twin;
    while (twin.GetFixtureList()) twin.DestroyFixture(twin.GetFixtureList());
    for (const Shape& shape : moved.shapes) AddShape(twin, *moved.body, shape);
}

// Large or small, every body weighs 1; the library takes the weight from the shape whenever that changes.
void Weigh(b2Body& twin) {
    if (twin.GetType() != b2_dynamicBody || twin.GetMass() == 1) return;
    b2MassData mass;
    twin.GetMassData(&mass);
    if (mass.mass > 0) mass.I /= mass.mass;
    mass.mass = 1;
    twin.SetMassData(&mass);
}

const Matrix& SpaceOf(const Body& body) {
    static const Matrix none;
    const SceneObject* parent = body.Object().Parent();
    return parent ? parent->World() : none;
}

void Prepare(Moved& moved, Vec2 force) {
    const Body& body = *moved.body;
    b2Body& twin = *moved.twin;
    const Matrix& world = body.Object().World();
    const Vec3 position = world.Position();
    const float angle = world.Angles().z;
    twin.SetType(body.falls ? b2_dynamicBody : b2_kinematicBody);
    twin.SetFixedRotation(!body.turns);
    twin.SetLinearDamping(body.drag);
    twin.SetTransform({position.x, position.y}, Radians(angle));
    Fit(moved, Matrix::Placed({position.x, position.y}, {0, 0, angle}, Vec3::One).Inverse());
    Weigh(twin);

    const Matrix& space = SpaceOf(body);
    twin.SetLinearVelocity(ToTwin(Vec2(space.Direction(body.velocity))));
    const Vec2 down(space.Direction({0, -1}));
    if (const float length = Length(down); length > 0) force += down * (Body::Gravity * body.gravity / length);
    twin.ApplyForceToCenter(ToTwin(force), true);
}

// What code has changed since it was shown is a jump, the rest goes on from the last step.
void TakeChange(Vec3 Place::*part, Moved& moved, const Place& present) {
    for (float Vec3::*axis : {&Vec3::x, &Vec3::y, &Vec3::z}) {
        const float value = present.*part.*axis;
        if (value != moved.shown.*part.*axis) moved.now.*part.*axis = moved.last.*part.*axis = value;
    }
}

}  // namespace

void Bodies::Add(Body& body) {
    const Place place = Place::Of(body.Object());
    b2BodyDef twin;
    all.push_back({&body, World().CreateBody(&twin), {}, place, place, place});
}

void Bodies::Remove(Body& body) {
    const auto moved = std::ranges::find(all, &body, &Moved::body);
    if (moved == all.end()) return;
    World().DestroyBody(moved->twin);
    all.erase(moved);
}

void Bodies::ReturnToLastStep() {
    for (Moved& moved : all) {
        const Place present = Place::Of(moved.body->Object());
        TakeChange(&Place::position, moved, present);
        TakeChange(&Place::angles, moved, present);
        moved.now.Give(moved.body->Object());
    }
}

void Bodies::Step() {
    if (all.empty()) return;
    for (Moved& moved : all) Prepare(moved, std::exchange(moved.body->_force, {}));
    std::vector<b2Transform> before;
    for (const Moved& moved : all) before.push_back(moved.twin->GetTransform());
    World().Step(Clock::FixedStep, 8, 3);

    // Each moves within its parent, as that was before the step: then all of them are carried along.
    for (std::size_t i = 0; i < all.size(); ++i) {
        Moved& moved = all[i];
        const b2Body& twin = *moved.twin;
        const b2Vec2 way = twin.GetPosition() - before[i].p;
        const Matrix toParent = SpaceOf(*moved.body).Inverse();
        const Vec3 freely = moved.body->slides ? Vec3::One : Vec3(0, 1, 1);
        moved.last = moved.now;
        moved.now = Place::Of(moved.body->Object());
        moved.now.position += toParent.Direction({way.x, way.y}) * freely;
        moved.now.angles.z += Degrees(twin.GetAngle() - before[i].q.GetAngle());
        const b2Vec2 velocity = twin.GetLinearVelocity();
        if (moved.body->falls) moved.body->velocity = Vec2(toParent.Direction({velocity.x, velocity.y}) * freely);
    }
    for (const Moved& moved : all) moved.now.Give(moved.body->Object());
}

void Bodies::ShowBetweenSteps() {
    const float part = Clock::PartOfStep();
    for (Moved& moved : all) {
        const Vec3 turn = moved.now.angles - moved.last.angles;
        const Vec3 nearest{std::remainder(turn.x, 360.f), std::remainder(turn.y, 360.f), std::remainder(turn.z, 360.f)};
        moved.shown = {Lerp(moved.last.position, moved.now.position, part), moved.last.angles + nearest * part};
        moved.shown.Give(moved.body->Object());
    }
}

}  // namespace Engine
