#pragma once

namespace Engine {

class RenderTexture;

// The steps of a soft blur over whole pictures, each drawn at once, whatever moment it is. Go down a few times, to half
// the size each time, and up again as often: every level doubles the reach.
//     Blur::Down(picture, half);  Blur::Down(half, quarter);  Blur::Up(quarter, half);  Blur::Up(half, picture);
// `spread` widens the reach of a step a little; a dithered one has a trace of noise where soft colours would show
// bands.
class Blur {
public:
    static void Copy(RenderTexture& from, RenderTexture& to);
    static void Down(RenderTexture& from, RenderTexture& to, float spread = 1, bool isDithered = false);
    static void Up(RenderTexture& from, RenderTexture& to, float spread = 1, bool isDithered = false);
    static void Mix(RenderTexture& from, RenderTexture& other, float partOfOther, RenderTexture& to);

    static void Prepare();  // in a quiet moment: the first use of each step costs the graphics library milliseconds

private:
    friend class Renderer;
    static void Close();
};

}  // namespace Engine
