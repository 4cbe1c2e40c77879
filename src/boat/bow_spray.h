#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// Lets spray fly where the bow meets a wave.
class BowSpray final : public Component {
public:
    Ref<ParticleSystem> spray; // at the bow
    float dropsPerMetre = 250; // that steep water rises before it

    static void Describe(TypeBuilder<BowSpray>& type);

private:
    void OnFrame() override;

    float waterAtBow = 0; // its height
};

} // namespace murkwell
