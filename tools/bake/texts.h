#pragma once

namespace Engine {
class Json;
}

namespace Bake {

struct Bakery;
class Output;
class Sources;

// Scenes, templates and all else that the app reads as it was written.
void ListTexts(Bakery& bakery, Engine::Json& index);

// Comes last, when all that they speak of is there.
void CopyTexts(const Sources& sources, Output& output, const Engine::Json& index);

}  // namespace Bake
