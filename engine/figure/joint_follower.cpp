/*
 * Reads where a joint stands in the world and gives its object the same place, expressed under the
 * object's own parent.
 */
#include "engine/figure/joint_follower.h"

#include "engine/data/log.h"
#include "engine/figure/figure.h"

namespace Engine {
namespace {

const Registered<JointFollower> registered;

}  // namespace

void JointFollower::Describe(Fields& field) {
    field("figure", figure);
    field("joint", joint);
}

void JointFollower::OnFirstFrame() {
    if (figure && figure->HasJoint(joint)) return;
    Log::Warning(this, "{0}: there is no joint \"{1}\" to follow: it stays where it is", Object().Path(), joint);
}

void JointFollower::Follow() {
    const auto place = figure ? figure->JointPlace(joint) : std::nullopt;
    // Until the figure has set itself up there is no place, and the object stays put.
    if (!place) return;
    const SceneObject* parent = Object().Parent();
    // Under a parent that is moved by 2, a joint at 5 gives 3.
    const Matrix local = parent ? parent->World().Inverse() * *place : *place;
    Object().SetLocalPosition(local.Position());
    Object().SetLocalAngles(local.Angles());
    Object().SetLocalScale(local.Scale());
}

}  // namespace Engine
