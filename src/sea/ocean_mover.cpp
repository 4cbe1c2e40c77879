/*
 * Moves the ocean object along with the player or the main camera, in whole steps of a grid. It
 * waits until the followed object has gone far enough across the plane, then snaps to the nearest
 * multiple.
 */
#include "sea/ocean_mover.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {
namespace {

Ref<Transform> TransformOf(const auto& component) { return component ? component->transform : nullptr; }

} // namespace

// With a step of 10, 37 becomes 40. multipleOf must not be 0, as it divides.
float OceanMover::RoundTo(float value, float multipleOf) { return std::nearbyint(value / multipleOf) * multipleOf; }

void OceanMover::OnFrame() {
    const Ref<Transform> followed = followCameraOverride ? TransformOf(Camera::Main()) : TransformOf(Game().Player);
    if (!followed) return;
    const Vector3 position = followed->Position();
    const Vector2 way(position.x - playerPositionLast.x, position.z - playerPositionLast.z);
    // Height is left out, so rising or sinking does not move the ocean.
    if (glm::length(way) <= distanceBetweenUpdates) return;
    transform->SetPosition(
        {RoundTo(position.x, distanceBetweenUpdates), 0, RoundTo(position.z, distanceBetweenUpdates)});
    // Keeps the true position, not the rounded one, so the next distance is measured from where
    // the followed object was.
    playerPositionLast = position;
}

void OceanMover::Describe(TypeBuilder<OceanMover>& type) {
    type.Base<Component>();
    type.Fields<&OceanMover::distanceBetweenUpdates, &OceanMover::followCameraOverride>();
}

} // namespace murkwell
