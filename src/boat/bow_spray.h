#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// Throws water to one side where the bow meets a wave.
class BowSpray final : public Component {
public:
    Ref<ParticleSystem> sheets, drops;
    float sheetsPerMetre = 22; // that steep water rises before it
    float dropsPerMetre = 110;

    static void Describe(TypeBuilder<BowSpray>& type);

private:
    void OnFrame() override;

    float waterAtBow = 0; // its height
};

} // namespace murkwell
