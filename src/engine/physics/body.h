#pragma once

#include "engine/physics/piece.h"
#include "engine/physics/rigid_body.h"

namespace engine {

// A rigid body that is switched on. Bullet knows it by its centre of mass, the engine by its object's place.
class Body {
public:
    explicit Body(RigidBody& component);
    static Body* Of(const Ref<RigidBody>& component) { return component ? component->body : nullptr; }

    bool IsKinematic() const { return component.isKinematic; }
    void Add(Piece& piece);
    void Remove(Piece& piece);
    void NoteMoved(Piece& piece);

    // Takes over what has changed on the component, its colliders and its transform.
    void Update();
    void TakePlace();
    void TakeFrozenAxes();
    bool IsOutdated() const { return isStale || mass != component.mass || wasKinematic != component.isKinematic; }
    // What code did since the last step is over: the body moves on from there.
    void BeginStep();
    void ApplyForces(float seconds, float shareOfWay);
    void EndStep();
    // Puts the transform between the last two poses. False when it stands there already.
    bool Show(float fraction);

    const Vector3& Position() const { return current.position; }
    const Quaternion& Rotation() const { return current.rotation; }
    btTransform PlaceOfObject() const;

    RigidBody& component;
    Actor actor;
    btTransform centreOfMass = btTransform::getIdentity(); // as its object sees it
    int rebuilds = 0;

private:
    struct Pose {
        Vector3 position{0, 0, 0};
        Quaternion rotation{1, 0, 0, 0};
        bool operator==(const Pose&) const = default;
    };

    btTransform PlaceOfPiece(const Piece& piece) const;
    void Rebuild();
    btCollisionShape& Combine(btVector3& inertia);
    void MoveActor();

    btSphereShape none{0.5f}; // stands for the shape of a body without colliders
    std::unique_ptr<btCompoundShape> compound;
    Pose previous;
    Pose current;
    Pose shown;
    std::uint32_t seenVersion = 0;
    float mass = 0;
    bool isStale = true;
    bool wasKinematic = false;
};

} // namespace engine
