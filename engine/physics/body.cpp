/*
 * Makes the component known to scenes and has it moved by Bodies just as long as it is enabled.
 */
#include "engine/physics/body.h"

#include "engine/physics/bodies.h"

namespace Engine {

static const Registered<Body> registered;

void Body::Describe(Fields& field) { FIELDS(field, falls, turns, slides, gravity, friction, drag, bounce, velocity); }

void Body::OnEnabled() { Bodies::Add(*this); }
void Body::OnDisabled() { Bodies::Remove(*this); }

}  // namespace Engine
