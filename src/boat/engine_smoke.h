/*
 * Declares the component that stops a particle system when the boat docks and starts it again when
 * it casts off.
 */
#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

class Dock;

// A moored boat's engine rests.
class EngineSmoke final : public Component {
public:
    Ref<ParticleSystem> smoke;

    static void Describe(TypeBuilder<EngineSmoke>& type);

private:
    void OnEnabled() override;
    void OnPlayerDockedToggled(Ref<Dock> dock);
};

} // namespace murkwell
