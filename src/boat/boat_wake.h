#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// Leaves foam behind the boat, the more the faster it goes.
class BoatWake final : public Component {
public:
    std::vector<Ref<ParticleSystem>> trails;
    float particlesPerMetre = 4;

    static void Describe(TypeBuilder<BoatWake>& type);

private:
    void OnFrame() override;
};

} // namespace murkwell
