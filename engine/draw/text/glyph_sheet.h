#pragma once
namespace Engine { class GlyphSheet { public: static constexpr int Size = 2048; static constexpr int Range = 32; }; }
