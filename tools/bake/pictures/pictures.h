#pragma once

namespace Engine {
class Json;
}

namespace Bake {

struct Bakery;

// Draws all pictures and packs them into pages. Lists both in the index.
void BakePictures(Bakery& bakery, Engine::Json& index);

}  // namespace Bake
