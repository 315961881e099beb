#pragma once
#include <memory>

struct SDL_Window;

// What SDL doesn't do for windows of an X server. Where there is none, nothing happens.
namespace Engine {

// As long as somebody holds this, what the server refuses is no reason to end the app: without a driver for OpenGL it
// refuses a context.
std::shared_ptr<void> PatienceWithX();

// For somebody who has just asked for the window elsewhere: it comes to the workspace that they see, minimised or not.
// When an app itself wants to come forward, many desktops only give a hint.
void BringForwardOnX(SDL_Window* window);

}  // namespace Engine
