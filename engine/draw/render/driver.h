#pragma once

namespace Engine {

// Whether the processor plays OpenGL on this machine. There each pixel costs far more than on a graphics chip.
bool IsDrawnByProcessor();

}  // namespace Engine
