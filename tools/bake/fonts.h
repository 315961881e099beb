#pragma once

namespace Engine {
class Json;
}

namespace Bake {

struct Bakery;

// Takes the fonts named in fonts.json from their packages. From then on drawings are written in them, and in no others:
//     { "fredoka": { "npm": "@fontsource/fredoka", "file": "files/fredoka-latin-700-normal.woff2" },
//       "andika": { "debian": "fonts-sil-andika", "file": "Andika-Regular.ttf" } }
void BakeFonts(Bakery& bakery, Engine::Json& index);

}  // namespace Bake
