/*
 * The boat's speed over the water sets how much foam the trails and bow waves give off, and the
 * rise of the water at the bow sets the spray. OnFrame handles the foam itself and leaves the
 * spray to Splash, which compares the water's height with the one it stored on its last run.
 */
#include "boat/boat_wake.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "sea/wave_controller.h"

namespace murkwell {

void BoatWake::OnFrame() {
    const Vector3 velocity = GameManager::Instance->Player->Controller->Velocity();
    // The vertical part is left out, so bobbing on the spot makes no foam.
    const float speed = glm::length(Vector2(velocity.x, velocity.z));
    for (const auto& trail : trails) trail->emissionRate = speed * particlesPerMetre;
    for (const auto& wave : bowWaves) {
        wave->emissionRate = speed * particlesPerMetre;
        wave->startSpeed = {speed * spread, speed * spread};
    }
    // Splash divides by the frame's length, so it is skipped while time stands still.
    if (spray && Time::delta > 0) Splash();
}

void BoatWake::Splash() {
    constexpr float gentle = 0.35f; // metres a second
    const WaveController& waves = *GameManager::Instance->WaveController;
    const Vector3 bow = spray->Position();
    const float height = waves.HeightAt(bow);
    // The exchange stores the new height and hands back the old one. Water that rises 0.02 in 0.02
    // seconds gives 1, less 0.35 leaves 0.65, and times 250 makes 162.5 drops a second.
    const float rising = (height - std::exchange(waterAtBow, height)) / Time::delta;
    spray->emissionRate = std::clamp(rising - gentle, 0.0f, 1.0f) * dropsPerMetre;
}

void BoatWake::Describe(TypeBuilder<BoatWake>& type) {
    type.Base<Component>();
    type.Fields<&BoatWake::trails, &BoatWake::bowWaves, &BoatWake::spread, &BoatWake::particlesPerMetre,
                &BoatWake::spray, &BoatWake::dropsPerMetre>();
}

} // namespace murkwell
