#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class RigidBody;
}

namespace murkwell {

// Keeps a floating body from tilting too far.
class ClampAngle final : public Component {
public:
    Ref<RigidBody> rigidBody;
    float range = 0; // degrees to each side

    static void Describe(TypeBuilder<ClampAngle>& type);

private:
    void OnFixedStep() override;
};

} // namespace murkwell
