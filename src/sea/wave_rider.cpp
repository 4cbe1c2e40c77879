/*
 * Sets its object on the water in each frame, at the surface's height there plus a fixed one, and
 * tilts it along the slope, or leaves it alone while there is no WaveController.
 */
#include "sea/wave_rider.h"

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "core/game_manager.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/sea.h"
#include "sea/wave_controller.h"

namespace murkwell {
namespace {

// Turns what stands upright to there, the shortest way.
Quaternion LeanTo(const Vector3& upwards) { return glm::normalize(Quaternion(1 + upwards.y, glm::cross(up, upwards))); }

} // namespace

void WaveRider::OnCreated() { onCalmWater = transform->Rotation(); }

void WaveRider::OnFrame() {
    const auto& waves = Game().WaveController;
    if (!waves) return;
    Vector3 position = Position();
    // Shared by height and lean, so that the mask is sampled once.
    const float strength = waves->WaveFactorAt(position);
    position.y = waves->HeightAt(position, strength) + height;
    transform->SetPosition(position);
    // The lean is added to the rotation from OnCreated(), not to the last frame's, so it doesn't
    // pile up.
    if (leans) transform->SetRotation(LeanTo(Sea::Normal(position, strength)) * onCalmWater);
}

void WaveRider::Describe(TypeBuilder<WaveRider>& type) {
    type.Base<Component>();
    type.Fields<&WaveRider::height, &WaveRider::leans>();
}

} // namespace murkwell
