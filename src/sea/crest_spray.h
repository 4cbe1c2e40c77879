#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// The wind tears spray off the crests that break, around whoever looks.
class CrestSpray final : public Component {
public:
    Ref<ParticleSystem> drops; // stay in the world
    float reach = 32;          // metres from the middle of what is seen
    int placesAFrame = 14;     // where a crest is looked for
    int dropsACrest = 4;

    static void Describe(TypeBuilder<CrestSpray>& type);

private:
    void OnFrame() override;
    Vector3 SomePlace();

    int draws = 0;
};

} // namespace murkwell
