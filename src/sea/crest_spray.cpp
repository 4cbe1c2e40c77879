#include "sea/crest_spray.h"

#include <array>
#include <span>

#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/math/noise.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "engine/render/particle_system.h"
#include "engine/render/sea.h"
#include "sea/wave_controller.h"

namespace murkwell {
namespace {

// Where the short waves are low, the long ones are round on top, and nothing breaks.
bool IsSharp(const std::array<Vector4, 4>& waves, const Vector3& place) {
    return Sea::Height(std::span(waves).first(2), place) > 0.5f * (waves[0].w + waves[1].w);
}

} // namespace

void CrestSpray::OnFrame() {
    // The share of the highest wave at which one breaks.
    const float lowest = 1.05f - 0.28f * GlobalShaderValues().GetFloat("_FoamAmount");
    if (lowest >= 1 || Time::delta == 0 || !Camera::Main()) return;
    const auto waves = Sea::Waves();
    const float highest = Sea::HighestWave() + 0.001f;
    for (int tried = 0; tried < placesAFrame; ++tried) {
        Vector3 place = SomePlace();
        place.y = Sea::Height(waves, place) * GameManager::Instance->WaveController->WaveFactorAt(place);
        if (place.y < lowest * highest || !IsSharp(waves, place)) continue;
        transform->SetPosition(place);
        drops->Emit(dropsACrest);
    }
}

// The game's own source of chance stays as it is.
Vector3 CrestSpray::SomePlace() {
    const Transform& eye = *Camera::Main()->transform;
    const Vector3 ahead = eye.Forward();
    const auto aside = [&] { return (Speckle(7, ++draws) * 2 - 1) * reach; };
    constexpr float nearest = 30; // metres: closer by single drops would hang before the waves, and be dear to draw
    const Vector3 middle = eye.Position() + glm::normalize(Vector3(ahead.x, 0, ahead.z)) * (reach + nearest);
    const float x = middle.x + aside();
    return {x, 0, middle.z + aside()};
}

void CrestSpray::Describe(TypeBuilder<CrestSpray>& type) {
    type.Base<Component>();
    type.Fields<&CrestSpray::drops, &CrestSpray::reach, &CrestSpray::placesAFrame, &CrestSpray::dropsACrest>();
}

} // namespace murkwell
