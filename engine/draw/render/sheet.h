#pragma once
#include <memory>

#include "engine/draw/render/texture.h"

namespace Engine {

// A place on a texture that small copies of many pages share: what lies on one is drawn with one call. It is free again
// when its holder lets it go, and so is the texture after the last one.
class SheetPlace {
public:
    SheetPlace() = default;
    // With that many levels; its sizes can be halved for each. Whoever makes one may make a texture: see WorkerContext.
    SheetPlace(int width, int height, int levels);
    SheetPlace(SheetPlace&& other) noexcept = default;
    SheetPlace& operator=(SheetPlace&& other) noexcept;
    ~SheetPlace() { Leave(); }

    void Write(int level, int row, int width, int rows, const void* pixels);
    Texture::Part Inner(int border) const;  // what lies within a border of that width
    bool Exists() const { return _sheet != nullptr; }

private:
    struct Area {
        int x = 0, y = 0, width = 0, height = 0;
    };
    struct Sheet;
    void Leave();

    std::shared_ptr<Sheet> _sheet;
    Area _area;
};

}  // namespace Engine
