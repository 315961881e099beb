#include "engine/app/x_desktop.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/Xatom.h>
#include <unistd.h>

#include <atomic>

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

// The window as the server knows it. Where there is none, it has no display.
static auto OnX(SDL_Window* window) {
    SDL_SysWMinfo info{};
    SDL_VERSION(&info.version);
    const bool isThere = SDL_GetWindowWMInfo(window, &info) && info.subsystem == SDL_SYSWM_X11;
    return isThere ? info.info.x11 : decltype(info.info.x11){};
}

static std::atomic<bool> isXGone = false;  // whichever thread notices
bool HasOutlivedX() { return isXGone; }

void OutliveX(SDL_Window* window) {
    Display* const display = OnX(window).display;
    const auto setHandler = display ? OF_XLIB(XSetIOErrorExitHandler) : nullptr;
    if (!setHandler) return;
    const auto goOn = [](Display* gone, void*) {
        if (!isXGone.exchange(true)) alarm(10);  // ends the app should a graphics driver wait for the server
        // Xlib has locked it for the thread that would end the app here: all others, such as those that load pictures,
        // would wait without end.
        OF_XLIB(XUnlockDisplay)(gone);
    };
    setHandler(display, goOn, nullptr);
    OF_XLIB(XSetIOErrorHandler)([](Display*) { return 0; });  // the usual one ends the app before
}

// The workspace that is seen; -1 where the desktop has none.
static long PresentWorkspace(Display* display) {
    Atom type = None;
    int format = 0;
    unsigned long count = 0, left = 0;
    unsigned char* value = nullptr;
    const Atom name = OF_XLIB(XInternAtom)(display, "_NET_CURRENT_DESKTOP", False);
    OF_XLIB(XGetWindowProperty)
    (display, DefaultRootWindow(display), name, 0, 1, False, XA_CARDINAL, &type, &format, &count, &left, &value);
    const long workspace = count == 1 ? *reinterpret_cast<long*>(value) : -1;
    if (value) OF_XLIB(XFree)(value);
    return workspace;
}

void BringForwardOnX(SDL_Window* window) {
    const auto shown = OnX(window);
    Display* const display = shown.display;
    if (!display) return;
    const auto wish = [&](const char* what, long first, long second) {
        XEvent event{};
        event.xclient.type = ClientMessage;
        event.xclient.window = shown.window;
        event.xclient.message_type = OF_XLIB(XInternAtom)(display, what, False);
        event.xclient.format = 32;
        event.xclient.data.l[0] = first;
        event.xclient.data.l[1] = second;
        OF_XLIB(XSendEvent)
        (display, DefaultRootWindow(display), False, SubstructureNotifyMask | SubstructureRedirectMask, &event);
    };
    constexpr long ByUser = 2;
    const long workspace = PresentWorkspace(display);
    if (workspace >= 0) wish("_NET_WM_DESKTOP", workspace, ByUser);
    wish("_NET_ACTIVE_WINDOW", ByUser, 0);
    OF_XLIB(XFlush)(display);
}

}  // namespace Engine
