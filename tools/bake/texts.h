#pragma once

namespace Engine {
class Json;
}

namespace Bake {

struct Bakery;

// Scenes, templates and all else that the app reads as it was written.
void CopyTexts(Bakery& bakery, Engine::Json& index);

}  // namespace Bake
