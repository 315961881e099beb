#include "engine/app/window.h"

#include <SDL2/SDL.h>
#include <time.h>

#include <algorithm>
#include <cmath>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <utility>

#include "engine/app/x_desktop.h"
#include "engine/base/log.h"
#include "engine/draw/pixels.h"
#include "engine/draw/render/worker_context.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/math/box.h"

namespace Engine {
namespace {

using Kind = SystemEvent::Kind;

bool IsWithoutDisplay(std::string_view driver) { return driver == "offscreen" || driver == "dummy"; }

// That the system has slept since it was started: only one of its clocks goes on meanwhile.
double SecondsAsleep() {
    const auto seconds = [](clockid_t clock) {
        timespec time{};
        clock_gettime(clock, &time);
        return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
    };
    return seconds(CLOCK_BOOTTIME) - seconds(CLOCK_MONOTONIC);
}

// Whoever closes the terminal that started the app ends it like a Ctrl-C, so that it saves what it has; but with nohup
// it goes on.
void EndWithTerminal() {
    const auto former = std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    if (former == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

void StartVideo(const AppSettings& settings) {
    SDL_SetHint(SDL_HINT_APP_NAME, settings.title.c_str());  // who keeps the screen on, as the desktop tells it
    // A finger makes finger events only, a mouse only mouse events.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (settings.hasWindow) {
        EndWithTerminal();
        // Whoever reads the log may end first. (SIG_IGN would also hold for programs that the app starts.)
        std::signal(SIGPIPE, [](int) {});
    } else {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // a Ctrl-C ends the program: there is no window to close
    }
    const bool isStarted = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (!isStarted) throw std::runtime_error(std::string("The screen can't be opened: ") + SDL_GetError());
}

}  // namespace

WindowStart::WindowStart(Vec2 wanted, Vec2 room)
    : size(std::min(wanted.x, room.x), std::min(wanted.y, room.y)), fillsScreen(size.x == room.x || size.y == room.y) {}

struct Window::Impl {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    WorkerContext workers;
    // What was drawn on before goes on when this window is closed.
    SDL_Window* formerWindow = SDL_GL_GetCurrentWindow();
    SDL_GLContext formerContext = SDL_GL_GetCurrentContext();
    const AppSettings settings;
    Vec2 size;  // in pixels, as measured
    Box shown;  // the part that is drawn on
    bool isPaused = false;
    bool wasMaximised = false;  // before it took the whole screen
    double asleep = SecondsAsleep();
    bool isOnNewDisplay = false;  // where a centimetre may have another number of pixels
    std::vector<SystemEvent> events;

    explicit Impl(const AppSettings& settings) : settings(settings) {
        Open();
        if (!context && settings.hasWindow) {
            Close();
            SDL_Delay(500);                                  // an X server that nobody is connected to may begin anew
            SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // some of them know no other way to OpenGL
            Open();
        }
        if (!context) {
            const std::string why = SDL_GetError();
            Close();
            throw std::runtime_error("This computer can't draw the app: that takes OpenGL ES 3.\n" + why);
        }
        SDL_GL_SetSwapInterval(1);
        MeasureScreen();
        Guarded("The icon of the window", nullptr, [this] { ShowIcon(); });
    }
    ~Impl() {
        if (HasOutlivedX()) std::_Exit(0);  // all is kept by now, and SDL would wait for the server without end
        Close();
    }

    void Open() {
        StartVideo(settings);
        if (settings.hasWindow && IsWithoutDisplay(SDL_GetCurrentVideoDriver())) {
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            throw std::runtime_error("There is no display to open a window on");
        }
        const auto patience = settings.hasWindow ? PatienceWithX() : nullptr;
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        SDL_Rect room;
        const bool hasRoom = settings.hasWindow && SDL_GetDisplayUsableBounds(0, &room) == 0;
        const WindowStart start(settings.size, hasRoom ? Vec2(float(room.w), float(room.h)) : settings.size * 2);
        Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        const bool isMaximised = settings.fillsScreen || start.fillsScreen;
        const bool isWayland = SDL_GetCurrentVideoDriver() == std::string_view("wayland");
        if (isMaximised && !isWayland) flags |= SDL_WINDOW_MAXIMIZED;
        window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                  int(start.size.x), int(start.size.y), flags);
        if (window && isMaximised && isWayland) MaximizeOnWayland(start.size);
        else if (window && settings.fillsScreen && hasRoom) FillUnmanaged(start.size, room);
        if (window && settings.hasWindow) OutliveX(window);
        if (window) context = SDL_GL_CreateContext(window);
        if (context && !workers.Open()) SDL_GL_DeleteContext(std::exchange(context, nullptr));
    }

    // For the taskbar, where the desktop doesn't know the app by itself.
    void ShowIcon() {
        const std::string file = settings.content + "/icon.png";
        if (!settings.hasWindow || !std::filesystem::exists(file)) return;
        const Pixels icon = Pixels::LoadPng(file);
        SDL_Surface* const surface =
            SDL_CreateRGBSurfaceWithFormat(0, icon.width, icon.height, 32, SDL_PIXELFORMAT_RGBA32);
        for (int row = 0; row < icon.height; ++row) {
            auto* const to = static_cast<std::uint8_t*>(surface->pixels) + row * surface->pitch;
            std::copy_n(icon.At(0, icon.height - 1 - row), icon.width * 4, to);
        }
        SDL_SetWindowIcon(window, surface);
        SDL_FreeSurface(surface);
    }

    // Such a desktop refuses a window that begins maximised with a size of its own, and takes the size of the first
    // picture for the app's wish: what is to be drawn on has to have its size before.
    void MaximizeOnWayland(Vec2 former) {
        SDL_MaximizeWindow(window);
        for (int tries = 100; tries > 0 && WindowSize() == former; --tries) {
            SDL_Delay(10);
            SDL_PumpEvents();
        }
    }

    // Without a window manager nobody has made the window larger.
    void FillUnmanaged(Vec2 former, const SDL_Rect& room) {
        SDL_PumpEvents();
        if (WindowSize() != former) return;
        SDL_SetWindowPosition(window, room.x, room.y);
        SDL_SetWindowSize(window, room.w, room.h);
    }

    void Close() {
        workers.Close();
        if (context) SDL_GL_DeleteContext(std::exchange(context, nullptr));
        if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
        SDL_FlushEvent(SDL_WINDOWEVENT);  // that it has gone would pause the next one
        if (formerContext) SDL_GL_MakeCurrent(formerWindow, formerContext);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    Vec2 WindowSize() const {
        int width = 0, height = 0;
        SDL_GetWindowSize(window, &width, &height);
        return {float(width), float(height)};
    }

    Vec2 PixelSize() const {
        int width = 0, height = 0;
        SDL_GL_GetDrawableSize(window, &width, &height);
        return {float(std::max(width, 1)), float(std::max(height, 1))};
    }

    void MeasureScreen() {
        size = PixelSize();
        // Some desktops let a window shrink to a pixel. From a picture without any height no layout would recover.
        const auto even = [](float length) { return std::max(std::floor(length / 2) * 2, 2.f); };
        shown = Box::Around(size / 2, {std::min(size.x, even(size.y * settings.widest)),
                                       std::min(size.y, even(size.x / settings.narrowest))});
        float dpi = 0;
        if (SDL_GetDisplayDPI(std::max(SDL_GetWindowDisplayIndex(window), 0), &dpi, nullptr, nullptr) != 0) dpi = 0;
        Screen::Set(shown.Size(), dpi, {{0, 0}, shown.Size()});
    }

    // From the window's points, which count from the top and may be larger than pixels.
    Vec2 ToPixels(float x, float y) const {
        const Vec2 all = WindowSize();
        return FromParts(x / std::max(all.x, 1.f), y / std::max(all.y, 1.f));
    }
    Vec2 FromParts(float x, float y) const { return Vec2(x * size.x, (1 - y) * size.y) - shown.min; }

    // A touchpad's fingers move the mouse; only those on a screen are touches.
    static bool IsOnScreen(const SDL_TouchFingerEvent& event) {
        const SDL_TouchDeviceType type = SDL_GetTouchDeviceType(event.touchId);
        return type != SDL_TOUCH_DEVICE_INDIRECT_ABSOLUTE && type != SDL_TOUCH_DEVICE_INDIRECT_RELATIVE;
    }

    void Add(Kind kind, Vec2 at = {}, int id = 0, float value = 0, std::string text = {}) {
        events.push_back({kind, at, id, value, std::move(text)});
    }
    void SetPaused(bool isNow) {
        if (isPaused == isNow) return;
        isPaused = isNow;
        Add(Kind::Pause, {}, 0, isNow);
    }

    // A desktop doesn't tell beforehand that it will sleep: the app hears of it when it wakes up.
    void NoticeSleep() {
        const double before = std::exchange(asleep, SecondsAsleep());
        if (asleep - before < 1 || isPaused) return;
        SetPaused(true);
        SetPaused(false);
    }

    // Without the window's frame and the desktop's bars a child has nothing beside the app to tap.
    void ChangeFullScreen() {
        const Uint32 flags = SDL_GetWindowFlags(window);
        if (flags & SDL_WINDOW_FULLSCREEN) {
            SDL_SetWindowFullscreen(window, 0);
            if (wasMaximised) SDL_MaximizeWindow(window);
        } else {
            wasMaximised = flags & SDL_WINDOW_MAXIMIZED;
            if (wasMaximised) SDL_RestoreWindow(window);  // else some desktops bring it back in a wrong size
            SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
        }
    }

    void Take(const SDL_Event& event);
    void TakeKey(const SDL_KeyboardEvent& event);
    void TakeWindowEvent(const SDL_WindowEvent& event);
};

void Window::Impl::Take(const SDL_Event& event) {
    // SDL counts the left, middle and right button from 1; the engine the left, right and middle one from 0.
    const auto button = [](int sdl) { return sdl == SDL_BUTTON_RIGHT ? 1 : sdl == SDL_BUTTON_MIDDLE ? 2 : sdl - 1; };
    const auto mouse = [&] {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        return ToPixels(float(x), float(y));
    };
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            Add(event.type == SDL_MOUSEBUTTONDOWN ? Kind::MouseDown : Kind::MouseUp,
                ToPixels(float(event.button.x), float(event.button.y)), button(event.button.button));
            break;
        case SDL_MOUSEMOTION: Add(Kind::MouseMoved, ToPixels(float(event.motion.x), float(event.motion.y))); break;
        case SDL_MOUSEWHEEL: {
            const float sign = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1.f : 1.f;
            Add(Kind::Wheel, mouse(), 0, event.wheel.preciseY * sign);
            break;
        }
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION: {
            if (!IsOnScreen(event.tfinger)) break;
            const Kind kind = event.type == SDL_FINGERDOWN ? Kind::FingerDown
                              : event.type == SDL_FINGERUP ? Kind::FingerUp
                                                           : Kind::FingerMoved;
            Add(kind, FromParts(event.tfinger.x, event.tfinger.y), int(event.tfinger.fingerId));
            break;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP: TakeKey(event.key); break;
        case SDL_TEXTINPUT: Add(Kind::Text, {}, 0, 0, event.text.text); break;
        case SDL_WINDOWEVENT: TakeWindowEvent(event.window); break;
        case SDL_APP_WILLENTERBACKGROUND:
        case SDL_APP_DIDENTERFOREGROUND: SetPaused(event.type == SDL_APP_WILLENTERBACKGROUND); break;
        case SDL_QUIT: Add(Kind::Quit); break;
    }
}

void Window::Impl::TakeKey(const SDL_KeyboardEvent& event) {
    const bool isDown = event.type == SDL_KEYDOWN;
    if (event.keysym.sym != SDLK_F11) {
        Add(isDown ? Kind::KeyDown : Kind::KeyUp, {}, 0, 0, SDL_GetKeyName(event.keysym.sym));
    } else if (isDown && !event.repeat) {
        ChangeFullScreen();
    }
}

void Window::Impl::TakeWindowEvent(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
        case SDL_WINDOWEVENT_FOCUS_LOST: Add(Kind::Focus, {}, 0, event.event == SDL_WINDOWEVENT_FOCUS_GAINED); break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: SetPaused(true); break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN: SetPaused(false); break;
        case SDL_WINDOWEVENT_CLOSE: Add(Kind::Quit); break;
        case SDL_WINDOWEVENT_DISPLAY_CHANGED: isOnNewDisplay = true; break;
    }
}

Window::Window(const AppSettings& settings) : _impl(std::make_unique<Impl>(settings)) {}
Window::~Window() = default;

std::vector<SystemEvent> Window::TakeEvents() {
    _impl->events.clear();
    _impl->NoticeSleep();
    SDL_Event event;
    while (SDL_PollEvent(&event)) _impl->Take(event);
    if (HasOutlivedX()) _impl->Add(Kind::Quit);
    // While somebody drags the window's edge, many sizes come at once: only the last one counts.
    const bool isOnNewDisplay = std::exchange(_impl->isOnNewDisplay, false);
    if (_impl->settings.hasWindow && (isOnNewDisplay || _impl->PixelSize() != _impl->size)) {
        _impl->MeasureScreen();
        _impl->Add(Kind::Resized, Screen::Size());
    }
    return _impl->events;
}

void Window::AwaitEvents() { SDL_WaitEventTimeout(nullptr, 250); }

void Window::ComeForward() {
    BringForwardOnX(_impl->window);  // SDL_ShowWindow would wait until somebody goes to the window's workspace
    SDL_RaiseWindow(_impl->window);
}

void Window::Present() {
    if (!_impl->settings.hasWindow || HasOutlivedX()) return;
    Renderer::ShowOnWindow(_impl->shown);
    SDL_GL_SwapWindow(_impl->window);
}

}  // namespace Engine
