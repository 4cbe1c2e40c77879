/*
 * Small independent behaviours for scenery. One sets its scale anew each frame from the level
 * distance to the main camera, one turns steadily about its local y axis, and one plays a random
 * bark when it is called.
 */
#include "places/ambient_props.h"

#include <glm/geometric.hpp>

#include "engine/audio/audio_source.h"
#include "engine/cameras/camera.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void DistanceScaler::OnFrame() {
    const auto camera = Camera::Main();
    if (!camera) return;
    const Vector3 away = camera->Position() - Position();
    // Differences in height do not count. With a scale of 0.1, a camera 30 metres away gives 1 + 3
    // = 4 along all axes; at no distance the size is 1.
    transform->SetLocalScale(Vector3(1 + glm::length(Vector2(away.x, away.z)) * scale));
}

void ConstantlyRotateOnY::OnFrame() {
    Vector3 turns = transform->LocalEulerAngles();
    turns.y += (counterClockwise ? -rotateSpeed : rotateSpeed) * Time::delta;
    transform->SetLocalEulerAngles(turns);
}

void Dog::Bark() {
    audioSource->clip = Random::Pick(barkClips);
    audioSource->Play();
}

void DistanceScaler::Describe(TypeBuilder<DistanceScaler>& type) {
    type.Base<Component>();
    type.Fields<&DistanceScaler::scale>();
}

void ConstantlyRotateOnY::Describe(TypeBuilder<ConstantlyRotateOnY>& type) {
    type.Base<Component>();
    type.Fields<&ConstantlyRotateOnY::rotateSpeed, &ConstantlyRotateOnY::counterClockwise>();
}

void Dog::Describe(TypeBuilder<Dog>& type) {
    type.Base<Component>();
    type.Fields<&Dog::barkClips, &Dog::audioSource>();
    type.Method<&Dog::Bark>("Bark");
}

} // namespace murkwell
