#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// Throws water to both sides where the bow meets a wave.
class BowSpray final : public Component {
public:
    Ref<ParticleSystem> sheets, drops; // at the bow
    float sheetsPerMetre = 50;         // that steep water rises before it
    float dropsPerMetre = 250;

    static void Describe(TypeBuilder<BowSpray>& type);

private:
    void OnFrame() override;

    float waterAtBow = 0; // its height
};

} // namespace murkwell
