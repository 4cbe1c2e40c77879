#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

// They take an object away without cutting off the particles that still live.
namespace murkwell {

class SafeParticleDestroyer final : public Component {
public:
    std::vector<Ref<ParticleSystem>> particlesToDestroy;

    void Destroy();

    static void Describe(TypeBuilder<SafeParticleDestroyer>& type);
};

// For effects that play once: begins to wait as soon as it is switched on.
class SelfDestructingParticles final : public Component {
public:
    std::vector<Ref<ParticleSystem>> particlesToDestroy;

    static void Describe(TypeBuilder<SelfDestructingParticles>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
