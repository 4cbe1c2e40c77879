#pragma once

#include <memory>
#include <vector>

#include "engine/physics/joint_link.h"
#include "engine/physics/touches.h"

namespace engine {

// Bullet's world and everything that is in it. Components enter and leave it as they are switched on and off; the rest
// of what changes on them is taken over before each step, and before questions.
class PhysicsWorld {
public:
    static PhysicsWorld& Get();
    static void End(); // the next Get starts an empty one

    void Add(Collider& collider);
    void Remove(Collider& collider);
    Body& Add(RigidBody& component);
    void Remove(Body& body);
    void Add(Joint& joint);
    void Remove(Joint& joint);

    void Update();
    void UpdateOnce(); // an update of the game, or a fixed step
    void UpdateIfChanged();
    void NoteChange() { hasChanged = true; }

    void BeginStep();
    void Step(float seconds);
    void ShowBetweenSteps(float fraction);

    Piece* FindPiece(int id) const;
    // Bodies that lean on it notice when it goes.
    void WakeNeighbours(const Actor& actor);
    btDiscreteDynamicsWorld& Dynamics() { return dynamics; }

    const std::vector<std::unique_ptr<Piece>>& Pieces() const { return pieces; } // the oldest first
    btDbvtBroadphase& Broadphase() { return broadphase; }

    Touches touches;
    bool isInFixedStep = false;

private:
    // Says which colliders may touch.
    struct Filter final : btOverlapFilterCallback {
        bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
    };

    PhysicsWorld();
    void AddContacts();
    void ShowBodies(float fraction);

    Filter filter;
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld dynamics{&dispatcher, &broadphase, &solver, &configuration};

    std::vector<std::unique_ptr<Piece>> pieces; // by id
    std::vector<std::unique_ptr<Body>> bodies;
    std::vector<std::unique_ptr<JointLink>> joints;
    double lastStep = 0; // when, in the game's time
    bool isUpToDate = false;
    bool hasChanged = false; // something came or went
};

} // namespace engine
