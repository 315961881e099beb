/*
 * Holds the present size, density and safe area of the screen, and raises an event when Set brings
 * different ones.
 */
#include "engine/draw/screen.h"

#include "engine/base/log.h"

namespace Engine {
namespace {

struct State {
    Vec2 size{1280, 720};
    float dpi = 160;
    Box safeArea{{0, 0}, {1280, 720}};
    bool operator==(const State&) const = default;
};
State state;

}  // namespace

Vec2 Screen::Size() { return state.size; }
float Screen::Dpi() { return state.dpi; }
Box Screen::SafeArea() { return state.safeArea; }

Event<>& Screen::Event_Resized() {
    static Event<> resized;
    return resized;
}

void Screen::Set(Vec2 size, float dpi, Box safeArea) {
    const State next{size, dpi > 0 ? dpi : 160, safeArea};
    if (next == state) return;
    // Stored before the event is raised, so that listeners already read the new values.
    state = next;
    RaiseGuarded(Event_Resized(), "On a new size of the screen");
}

}  // namespace Engine
