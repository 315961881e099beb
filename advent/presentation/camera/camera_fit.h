#pragma once
#include "engine/camera/camera_rig.h"
#include "engine/physics/collider.h"

// Leads the camera of an advent scene to what it shall show, and holds it there.
namespace TC::World::Game::AdventCalendar::AdventCameraFit {

// The smallest view that shows all of the content.
float ContainHalfHeight(const Engine::Box& content, float aspect);
Engine::Box ViewBounds(const Engine::Box& content, float aspect);

// Shows all of the content, at once; this is the view to come home to. Returns its half height.
float Apply(Engine::CameraRig& rig, const Engine::Box& content);
// Shows just this view, at once.
void ApplyView(Engine::CameraRig& rig, const Engine::Box& view);
void SetBoundaries(Engine::CameraRig& rig, const Engine::Box& view);

Engine::Box WorldBounds(const Engine::BoxCollider& area);  // whatever its rotation

}  // namespace TC::World::Game::AdventCalendar::AdventCameraFit
