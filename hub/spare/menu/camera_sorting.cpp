/*
 * Sets, once at creation, the axis by which the camera beside it sorts.
 */
#include "hub/spare/menu/camera_sorting.h"

#include "engine/draw/camera.h"

static const Engine::Registered<CameraSorting> registered;

void CameraSorting::OnCreated() {
    if (auto camera = Get<Engine::Camera>()) camera->sortsAlong = Engine::Vec3::Up;
}
