#include "engine/draw/render/worker_context.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <mutex>
#include <stdexcept>
#include <string>
#include <utility>

namespace Engine {
namespace {

WorkerContext* present = nullptr;
std::mutex turns;

}  // namespace

// A surface can belong to one context at a time: this one gets a window that is never shown.
bool WorkerContext::Open() {
    SDL_Window* const window = SDL_GL_GetCurrentWindow();
    const SDL_GLContext context = SDL_GL_GetCurrentContext();
    _window = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    if (!_window) return false;
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
    _context = SDL_GL_CreateContext(_window);
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
    if (!_context) return false;
    _former = std::exchange(present, this);
    return SDL_GL_MakeCurrent(window, context) == 0;
}

void WorkerContext::Close() {
    if (present == this) present = _former;
    if (_context) SDL_GL_DeleteContext(std::exchange(_context, nullptr));
    if (_window) SDL_DestroyWindow(std::exchange(_window, nullptr));
}

WorkerContext::Turn::Turn() {
    turns.lock();
    if (present && SDL_GL_MakeCurrent(present->_window, present->_context) == 0) return;
    turns.unlock();
    throw std::runtime_error(std::string("a worker can't use OpenGL: ") + SDL_GetError());
}

WorkerContext::Turn::~Turn() {
    glFinish();
    SDL_GL_MakeCurrent(present->_window, nullptr);
    SDL_TLSCleanup();  // a thread that isn't SDL's own has to say when it is done
    turns.unlock();
}

}  // namespace Engine
