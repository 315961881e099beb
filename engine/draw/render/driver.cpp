/*
 * Recognises processor-drawn OpenGL by the renderer's name. The first call needs a current
 * context: without a name the answer is false, and it is kept.
 */
#include "engine/draw/render/driver.h"

#include <GLES3/gl3.h>

#include <string_view>

namespace Engine {

bool IsDrawnByProcessor() {
    static const bool isSo = [] {
        const char* text = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
        const std::string_view name = text ? text : "";
        const auto has = [&](std::string_view part) { return name.find(part) != name.npos; };
        return has("llvmpipe") || has("softpipe") || has("SwiftShader");
    }();
    return isSo;
}

}  // namespace Engine
