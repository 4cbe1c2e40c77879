#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace engine {
class RigidBody;
}

namespace murkwell {

class WaveController;

// Lets the sea carry a rigid body, at several points, so that it bobs and tilts. The body's own gravity is off
// meanwhile.
class BuoyantObject final : public Component {
public:
    Ref<RigidBody> rb;
    std::vector<Ref<Transform>> effectors; // where the water lifts it
    bool isStatic = false;                 // it stays in waters that are alike
    float strength = 1;
    float objectDepth = 1; // above 0. The larger, the deeper it floats.
    float gravityModifier = 1;
    float velocityDrag = 0.99f; // a second, for each point under water
    float angularDrag = 0.5f;

    float SmoothedWaveSteepness = 0; // the share of the waves that it feels
    float CurrentWaveSteepness = 0;  // of the waves that it floats on

    void UpdateWaveSteepness();

    static void Describe(TypeBuilder<BuoyantObject>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFixedStep() override;
    void OnDisabled() override;
    void Lift(const WaveController& waves, const Vector3& effector);

    float waveSteepness = 0;
};

} // namespace murkwell
