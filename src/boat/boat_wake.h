#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// Leaves a lane of foam and a wave to each side behind the boat, the more the faster it goes, and spray where the bow
// meets a wave.
class BoatWake final : public Component {
public:
    std::vector<Ref<ParticleSystem>> trails;
    std::vector<Ref<ParticleSystem>> bowWaves; // trails that run aside
    float spread = 0.36f;                      // their speed, as a share of the boat's
    float particlesPerMetre = 4;
    Ref<ParticleSystem> spray; // at the bow
    float dropsPerMetre = 250; // that steep water rises before it

    static void Describe(TypeBuilder<BoatWake>& type);

private:
    void OnFrame() override;
    void Splash();

    float waterAtBow = 0; // its height
};

} // namespace murkwell
