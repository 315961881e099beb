#pragma once
#include <memory>

struct SDL_Window;

// What SDL doesn't do for windows of an X server. Where there is none, nothing happens.
namespace Engine {

// As long as somebody holds this, what the server refuses is no reason to end the app: without a driver for OpenGL it
// refuses a context.
std::shared_ptr<void> PatienceWithX();

// A family that logs out takes the server away while the app is open. That would end the app at once; with this it goes
// on until it has kept what the child has made.
void OutliveX(SDL_Window* window);
bool HasOutlivedX();

// For somebody who has just asked for the window elsewhere: it comes to the workspace that they see, minimised or not.
// When an app itself wants to come forward, many desktops only give a hint.
void BringForwardOnX(SDL_Window* window);

}  // namespace Engine
