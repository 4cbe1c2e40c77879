#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// The particle systems that make up one effect.
class ParticleSystemCollection final : public Component {
public:
    std::vector<Ref<ParticleSystem>> particles;

    static void Describe(TypeBuilder<ParticleSystemCollection>& type);
};

} // namespace murkwell
