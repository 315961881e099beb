#pragma once

namespace Engine {
class Json;
}

namespace Bake {

struct Bakery;

// Draws all pictures and packs them into pages. Lists both in the index, and in drawings.json what each picture is made
// of, which neither its place nor its neighbours change.
void BakePictures(Bakery& bakery, Engine::Json& index);

}  // namespace Bake
