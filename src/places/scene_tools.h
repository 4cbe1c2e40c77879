#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace engine {
class RigidBody;
}

namespace murkwell {

class ObjectRecenter final : public Component {
public:
    void Recenter(); // moves the object to the middle of its children, which stay where they are

    static void Describe(TypeBuilder<ObjectRecenter>& type);
};

// Puts a body back to where it starts from, for the next time that its object is switched on.
class RigidBodyVelocityResetter final : public Component {
public:
    Ref<RigidBody> rigidBody;
    Vector3 basePosition{0, 0, 0}; // both in its parent
    Vector3 baseRotation{0, 0, 0}; // degrees

    static void Describe(TypeBuilder<RigidBodyVelocityResetter>& type);

private:
    void OnDisabled() override;
};

class PoolRoutineRunner final : public Component {
public:
    void TempCount(); // writes into the log how many particle systems there are

    static void Describe(TypeBuilder<PoolRoutineRunner>& type);
};

} // namespace murkwell
