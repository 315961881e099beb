/*
 * Moves the camera after the player and keeps other objects in line with it. The camera eases
 * along x in fixed steps, keeps its height and depth, and tilts towards the player instead of
 * climbing. The two helpers copy the angles or the x of the main camera and do nothing while there
 * is none.
 */
#include "games/sidescrolling/flight/camera.h"

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/math/angle.h"

namespace SideScrolling {

using namespace Engine;

static const Registered<SideScrollingCamera, SideScrollingFaceCamera, SideScrollingFollowCamera> registered;

void SideScrollingCamera::Describe(Fields& field) { FIELDS(field, m_player, m_zPosition, m_playerOffset, m_easeSpeed); }

void SideScrollingCamera::OnCreated() {
    const Vec3 place = Object().Position();
    Object().SetPosition({place.x, place.y, m_zPosition});
}

void SideScrollingCamera::OnFixedStep() {
    if (!m_player) return;
    const Vec3 player = m_player->Position();
    Vec3 place = Object().Position();
    // Covers a fixed part of the remaining way in each step: at 0.125, a gap of 8 shrinks to 7,
    // then to 6.125.
    place.x = Lerp(place.x, player.x + m_playerOffset.x, Clamp01(m_easeSpeed));
    Object().SetPosition(place);
    const float up = player.y - place.y + m_playerOffset.y;
    // A positive angle about x looks down, hence the minus. A player 25 above and 25 in front
    // gives -45 degrees.
    Object().SetLocalAngles({-Degrees(std::atan2(up, player.z - place.z)), 0, 0});
}

void SideScrollingFaceCamera::OnUpdate() {
    if (const Camera* camera = Camera::MainFor(Object())) Object().SetLocalAngles(camera->Object().World().Angles());
}

void SideScrollingFollowCamera::OnFixedStep() {
    const Camera* camera = Camera::MainFor(Object());
    if (!camera) return;
    const Vec3 place = Object().Position();
    // Only x is taken over. This relies on the camera having moved earlier in the same step, which
    // Order provides for.
    Object().SetPosition({camera->Object().Position().x, place.y, place.z});
}

}  // namespace SideScrolling
