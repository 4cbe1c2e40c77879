#pragma once

#include "engine/physics/rigid_body.h"

namespace engine {

// Hangs the rigid body of its object on another one at a point, so that it can only turn about it.
class Joint final : public Component {
public:
    Ref<RigidBody> connectedBody; // or else the world. They keep the places in which they were connected.
    Vector3 anchor{0, 0, 0};      // as its object sees it
    Vector3 swing{180, 180, 180}; // how far it turns about each of its axes, in degrees to either side

    static void Describe(TypeBuilder<Joint>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
