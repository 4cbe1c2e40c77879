/*
 * Two of these components hand the player's transform to a virtual camera, one as the target to
 * follow and one as the target to look at. They try each frame, because the player may appear
 * later than the camera. The third fires one of its impulses by index, and its method is
 * registered by name.
 */
#include "boat/camera_helpers.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/cameras/impulse.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {
namespace {

void PointAtPlayer(Ref<Transform>& target) {
    // A target that is already set is kept, so one assigned elsewhere isn't overwritten.
    if (target || !Game().Player) return;
    target = Game().Player->transform;
}

} // namespace

void CameraSetFollowPlayer::OnFrame() { PointAtPlayer(virtualCamera->follow); }

void CameraSetFollowPlayer::Describe(TypeBuilder<CameraSetFollowPlayer>& type) {
    type.Base<Component>();
    type.Fields<&CameraSetFollowPlayer::virtualCamera>();
}

void VCamLookAtPlayer::OnFrame() { PointAtPlayer(virtualCamera->lookAt); }

void VCamLookAtPlayer::Describe(TypeBuilder<VCamLookAtPlayer>& type) {
    type.Base<Component>();
    type.Fields<&VCamLookAtPlayer::virtualCamera>();
}

void AnimationImpulseListener::GenerateImpulse(int index) {
    // An index outside the list is ignored, such as 2 when there are two impulses.
    if (index >= 0 && index < static_cast<int>(impulses.size())) impulses[index]->FireWith(up);
}

void AnimationImpulseListener::Describe(TypeBuilder<AnimationImpulseListener>& type) {
    type.Base<Component>();
    type.Fields<&AnimationImpulseListener::impulses>();
    type.Method<&AnimationImpulseListener::GenerateImpulse>("GenerateImpulse");
}

} // namespace murkwell
