#pragma once

struct SDL_Window;

namespace Engine {

// The workers' way to OpenGL, beside that of the frames: to make room for a large picture takes long, and no frame has
// to wait for it. Both see the same textures. Pixels are written by the frames alone: a driver without a graphics chip
// crashes when a worker writes while it draws.
class WorkerContext {
public:
    WorkerContext() = default;
    WorkerContext(const WorkerContext&) = delete;
    WorkerContext& operator=(const WorkerContext&) = delete;
    ~WorkerContext() { Close(); }

    bool Open();   // beside the present context; false when SDL knows why not
    void Close();  // another one that is open goes on

    // While it exists, its thread may make textures; others wait for their turn. Throws std::runtime_error.
    class Turn {
    public:
        Turn();
        Turn(const Turn&) = delete;
        Turn& operator=(const Turn&) = delete;
        ~Turn();  // what was made is there for the frames
    };

private:
    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    WorkerContext* _former = nullptr;
};

}  // namespace Engine
