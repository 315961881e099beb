#include "engine/physics/body.h"

#include "engine/physics/bodies.h"

namespace Engine {

static const Registered<Body> registered;

void Body::Describe(Fields& field) {
    field("falls", falls);
    field("turns", turns);
    field("slides", slides);
    field("gravity", gravity);
    field("friction", friction);
    field("drag", drag);
    field("bounce", bounce);
    field("velocity", velocity);
}

void Body::OnEnabled() { Bodies::Add(*this); }
void Body::OnDisabled() { Bodies::Remove(*this); }

}  // namespace Engine
