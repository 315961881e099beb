#pragma once

namespace Engine {
class Json;
}

namespace Bake {

struct Bakery;

// Whether the texts refer only to what there is, as far as a text tells it: templates, pictures and sounds by key.
// Other fields are known to the engine's loader alone. Asked only when all else is right.
void CheckReferences(Bakery& bakery, Engine::Json& index);

}  // namespace Bake
