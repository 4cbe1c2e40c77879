#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class SafeParticleDestroyer;

// The flame of the altar that a talk lights and puts out.
class DSAltarFlame final : public Component {
public:
    Ref<SceneObject> toggleObject;
    Ref<SafeParticleDestroyer> safeParticleDestroyer;

    void ToggleDSAltarFlame(bool enable);

    static void Describe(TypeBuilder<DSAltarFlame>& type);

private:
    void OnCreated() override;
    void AddCommand();
};

} // namespace murkwell
