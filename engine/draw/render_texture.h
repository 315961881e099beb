#pragma once
#include "engine/draw/picture.h"
#include "engine/draw/render/texture.h"

namespace Engine {

struct Pixels;

// A picture that cameras draw: the target of a Camera, or of Camera::DrawInto. Sprites and images can show it.
class RenderTexture : public Referable {
public:
    RenderTexture(int width, int height);
    ~RenderTexture() override;

    Vec2 Size() const { return _picture.size; }
    void Resize(int width, int height);  // what it shows is lost, unless the size is the same
    Picture& GetPicture() { return _picture; }
    Pixels Read(Box area) const;  // counted in pixels from its lower left corner; what lies outside is cut off

    void Bind();  // from here on everything is drawn into it
    void BindForReading();

private:
    Texture _texture;
    Picture _picture;
    unsigned _frameBuffer = 0;
};

}  // namespace Engine
