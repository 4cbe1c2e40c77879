#include "boat/boat_wake.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"

namespace murkwell {

void BoatWake::OnFrame() {
    const Vector3 velocity = GameManager::Instance->Player->Controller->Velocity();
    for (const auto& trail : trails) {
        trail->emissionRate = glm::length(Vector2(velocity.x, velocity.z)) * particlesPerMetre;
    }
}

void BoatWake::Describe(TypeBuilder<BoatWake>& type) {
    type.Base<Component>();
    type.Fields<&BoatWake::trails, &BoatWake::particlesPerMetre>();
}

} // namespace murkwell
