/*
 * Registers the camera components with the reflection system, VirtualCamera as well as the
 * FreeLookCamera built on it. CullingGroup is not among them, for it is a Trackable that its owner
 * creates in code, not a Component.
 */
#include "engine/cameras/types.h"

#include "engine/cameras/best_shot_camera.h"
#include "engine/cameras/camera.h"
#include "engine/cameras/camera_brain.h"
#include "engine/cameras/camera_target_group.h"
#include "engine/cameras/dolly.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/cameras/impulse.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddCameraTypes() {
    Types::Add<BestShotCamera>();
    Types::Add<Camera>();
    Types::Add<CameraBrain>();
    Types::Add<CameraTargetGroup>();
    Types::Add<DollyCart>();
    Types::Add<DollyTrack>();
    Types::Add<FreeLookCamera>();
    Types::Add<ImpulseListener>();
    Types::Add<ImpulseSource>();
    Types::Add<VirtualCamera>();
}

} // namespace engine
