/*
 * Ties the place or direction of a transform to the player, the camera, a parent or a target.
 * FollowPlayerInWorld and FollowCameraInWorld find whom to follow, remember it and leave the
 * copying to WorldFollower::Follow. The others work out their own pose: ahead of the camera,
 * around a parent at a set distance, or turning towards a target.
 */
#include "places/followers.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "core/vector_utils.h"
#include "engine/cameras/camera.h"
#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void WorldFollower::Follow(const Transform& followed, Transform& follower) {
    const Vector3 place = followed.Position();
    // An axis that is not followed keeps its value in followPosition, a place in the world. With y
    // off and followPosition.y at 2, following (10, 0, 5) gives (10, 2, 5).
    if (x) followPosition.x = place.x;
    if (y) followPosition.y = place.y;
    if (z) followPosition.z = place.z;
    follower.SetPosition(followPosition);
    if (rotation) follower.SetRotation(followed.Rotation());
}

void FollowPlayerInWorld::OnFrame() {
    const auto& game = GameManager::Instance;
    // Looks for the player only while nothing is followed. An override thus stays, and once it is
    // cleared the next frame finds the player again.
    if (!playerRef && game && game->Player) playerRef = game->Player->transform;
    if (playerRef) Follow(*playerRef, *transformToFollowPlayer);
}

void FollowPlayerInWorld::SetOverride(Ref<Transform> followed) { playerRef = followed; }

void FollowPlayerOverride::OnEnabled() { followPlayer->SetOverride(transform); }
void FollowPlayerOverride::OnDisabled() {
    // The follower may have been destroyed before this object.
    if (followPlayer) followPlayer->SetOverride({});
}

void FollowCameraInWorld::OnFrame() {
    // While time stands still the follower stays put, even if the camera moves.
    if (Time::scale == 0) return;
    // The main camera is asked for only while none is remembered.
    const auto camera = cameraRef ? Ref<Camera>() : Camera::Main();
    if (camera) cameraRef = camera->transform;
    if (cameraRef) Follow(*cameraRef, *transformToFollowCamera);
}

void AheadOfCamera::OnFrame() {
    const auto camera = Camera::Main();
    if (!camera) return;
    const Vector3 ahead = camera->transform->Forward();
    // Levelled and made one long again, so that a tilted camera does not shorten the distance: (0,
    // -0.8, 0.6) becomes (0, 0, 1), and a distance of 10 stays 10, not 6.
    const Vector3 level = Normalized(Vector3(ahead.x, 0, ahead.z));
    const Vector3 place = camera->Position() + level * distance;
    transform->SetPose({place.x, 0, place.z}, LookRotation(level));
}

void TransformFollower::OnFirstFrame() { currentPos = Position(); }
// Starts again from where the object is now, not from where it was when it was disabled.
void TransformFollower::OnEnabled() { currentPos = Position(); }

void TransformFollower::OnLateFrame() {
    if (!parent) return;
    const Vector3 middle = parent->Position();
    // The offset turns with the parent: (0, 0, -5) becomes (-5, 0, 0) when the parent is turned by
    // 90 degrees about y.
    const Vector3 target = VectorUtils::RotatePointAroundPivot(middle + transformOffset, middle, parent->EulerAngles());
    currentPos = Approach(currentPos, target, speed * Time::delta);
    // The written place lies on a sphere around the parent, while currentPos keeps the approached
    // point. With the parent at the origin, a currentPos of (0, 0, -3) and a distance of 5, the
    // object stands at (0, 0, -5).
    transform->SetPosition(middle + Normalized(currentPos - middle) * originalDistance);
    transform->LookAt(middle);
    // LookAt has just set the rotation afresh, so the offset does not add up over the frames.
    transform->SetEulerAngles(transform->EulerAngles() + rotationOffset);
}

void LookAtTarget::OnFrame() {
    if (!target) return;
    const Quaternion wanted = LookRotation(target->Position() - Position());
    // Turns at a steady rate: 90 degrees a second allow 1.8 degrees in a frame of 0.02 seconds.
    transform->SetRotation(RotateTowards(transform->Rotation(), wanted, degreesPerSecond * Time::delta));
}

void ClampedLookAtTarget::OnFirstFrame() { originalRotation = transform->Rotation(); }

void ClampedLookAtTarget::OnFrame() {
    // Without a target it turns back to the rotation it had on its first frame.
    const Quaternion wanted = Target ? LookRotation(Target->Position() - Position()) : originalRotation;
    // Covers a share of the remaining angle, so it slows down as it gets near: a Speed of 2 and a
    // frame of 0.02 seconds make 4 percent.
    transform->SetRotation(Slerp(transform->Rotation(), wanted, Speed * Time::delta));
}

void WorldFollower::Describe(TypeBuilder<WorldFollower>& type) {
    type.Base<Component>();
    type.Fields<&WorldFollower::x, &WorldFollower::y, &WorldFollower::z, &WorldFollower::rotation,
                &WorldFollower::followPosition>();
}
void FollowPlayerInWorld::Describe(TypeBuilder<FollowPlayerInWorld>& type) {
    type.Base<WorldFollower>();
    type.Fields<&FollowPlayerInWorld::transformToFollowPlayer, &FollowPlayerInWorld::playerRef>();
}
void FollowPlayerOverride::Describe(TypeBuilder<FollowPlayerOverride>& type) {
    type.Base<Component>();
    type.Fields<&FollowPlayerOverride::followPlayer>();
}
void FollowCameraInWorld::Describe(TypeBuilder<FollowCameraInWorld>& type) {
    type.Base<WorldFollower>();
    type.Fields<&FollowCameraInWorld::transformToFollowCamera, &FollowCameraInWorld::cameraRef>();
}
void AheadOfCamera::Describe(TypeBuilder<AheadOfCamera>& type) {
    type.Base<Component>();
    type.Fields<&AheadOfCamera::distance>();
}
void TransformFollower::Describe(TypeBuilder<TransformFollower>& type) {
    type.Base<Component>();
    type.Fields<&TransformFollower::parent, &TransformFollower::speed, &TransformFollower::transformOffset,
                &TransformFollower::rotationOffset, &TransformFollower::originalDistance>();
}
void LookAtTarget::Describe(TypeBuilder<LookAtTarget>& type) {
    type.Base<Component>();
    type.Fields<&LookAtTarget::target, &LookAtTarget::degreesPerSecond>();
}
void ClampedLookAtTarget::Describe(TypeBuilder<ClampedLookAtTarget>& type) {
    type.Base<Component>();
    type.Fields<&ClampedLookAtTarget::Target, &ClampedLookAtTarget::Speed>();
}

} // namespace murkwell
