#pragma once

#include "engine/physics/body.h"
#include "engine/physics/joint.h"

namespace engine {

// A joint that is switched on.
class JointLink {
public:
    explicit JointLink(Joint& joint) : joint(joint) {}
    ~JointLink() { Release(); }

    // Connects it anew when another body is to hold it, or when Bullet's picture of a body has changed.
    void Update();
    void Release();
    bool Holds(const Body& body) const { return own == &body || other == &body; }

    Joint& joint;

private:
    void TakeAnchors();
    void Constrain();

    std::unique_ptr<btGeneric6DofSpring2Constraint> constraint;
    Body* own = nullptr;
    Body* other = nullptr;
    int seenRebuilds = 0;
    // The anchor as the two objects see it. Without another body, as the world does.
    btTransform inOwn = btTransform::getIdentity();
    btTransform inOther = btTransform::getIdentity();
};

} // namespace engine
