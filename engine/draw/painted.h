#pragma once
#include "engine/draw/picture.h"
#include "engine/draw/pixels.h"
#include "engine/draw/render/texture.h"

namespace Engine {

// A picture that code paints pixel by pixel. Change its pixels as often as you like, then show them all at once:
//     Painted canvas(1024, 768);
//     canvas.pixels.At(x, y)[0] = 255;
//     canvas.Show();
//     image.picture = canvas.GetPicture();
class Painted : public Referable {
public:
    Painted(int width, int height);
    explicit Painted(Pixels pixels);

    void Show();                                     // one transfer to the graphics memory, of everything
    void Show(int x, int y, int width, int height);  // of this part only
    Picture& GetPicture() { return _picture; }

    Pixels pixels;

private:
    Texture _texture;
    Picture _picture;
};

}  // namespace Engine
