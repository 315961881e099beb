#include "engine/app/x_desktop.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>

namespace Engine {

// Xlib is there when SDL uses it, and nobody else needs it: its functions are looked for when the app runs.
static void* OfXlib(const char* name) {
    static void* const library = SDL_LoadObject("libX11.so.6");
    return library ? SDL_LoadFunction(library, name) : nullptr;
}
#define OF_XLIB(name) reinterpret_cast<decltype(&name)>(OfXlib(#name))

std::shared_ptr<void> PatienceWithX() {
    const auto setHandler = OF_XLIB(XSetErrorHandler);
    if (!setHandler) return nullptr;
    const XErrorHandler former = setHandler([](Display*, XErrorEvent*) { return 0; });
    return {nullptr, [=](void*) { setHandler(former); }};
}

void BringForwardOnX(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
    Display* const display = info.info.x11.display;
    XEvent wish{};
    wish.xclient.type = ClientMessage;
    wish.xclient.window = info.info.x11.window;
    wish.xclient.message_type = OF_XLIB(XInternAtom)(display, "_NET_ACTIVE_WINDOW", False);
    wish.xclient.format = 32;
    wish.xclient.data.l[0] = 2;  // it is the user's own
    OF_XLIB(XSendEvent)
    (display, DefaultRootWindow(display), False, SubstructureNotifyMask | SubstructureRedirectMask, &wish);
    OF_XLIB(XFlush)(display);
}

}  // namespace Engine
