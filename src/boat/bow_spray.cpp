/*
 * Each frame the speed at which the water rises under this component becomes an emission rate for
 * sheets and one for drops. Wind against the hull's tilt scales both, and a docked boat throws
 * nothing. The height is kept in waterAtBow from one frame to the next.
 */
#include "boat/bow_spray.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/render/particle_system.h"
#include "sea/wave_controller.h"

namespace murkwell {

void BowSpray::OnFrame() {
    if (!sheets || !drops || Time::delta <= 0) return;
    constexpr float gentle = 0.5f; // metres a second
    const WaveController& waves = *Game().WaveController;
    const float height = waves.HeightAt(Position());
    // The height is stored even while docked, so casting off doesn't start with a jump from an old
    // one.
    const float rising = (height - std::exchange(waterAtBow, height)) / Time::delta;
    const Ref<Player>& player = Game().Player;
    const bool isMoored = player && player->IsDocked; // and while one sleeps, the waves run fast
    // More flies where the wind meets the hull.
    const float windward = std::clamp(1 - 3 * glm::dot(Environment::downwind, transform->Up()), 0.3f, 1.7f);
    // The rise counts up to 1.5 and the wind up to 1.7, so this stays within 0 and 2.55.
    const float thrown = isMoored ? 0 : std::clamp(rising - gentle, 0.0f, 1.5f) * windward;
    // At 0.5 the square gives 5.5 sheets against 55 drops, at 1.5 it gives 49.5 against 165.
    sheets->emissionRate = thrown * thrown * sheetsPerMetre; // gentle waves throw single drops
    drops->emissionRate = thrown * dropsPerMetre;
}

void BowSpray::Describe(TypeBuilder<BowSpray>& type) {
    type.Base<Component>();
    type.Fields<&BowSpray::sheets, &BowSpray::drops, &BowSpray::sheetsPerMetre, &BowSpray::dropsPerMetre>();
}

} // namespace murkwell
