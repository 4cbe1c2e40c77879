#pragma once

#include <vector>

#include "engine/physics/collider.h"
#include "engine/physics/shapes.h"

namespace engine {

class Body;
struct Piece;

// One thing that Bullet moves or that others bump into: a rigid body with its solid colliders, a solid collider
// without a body, or a trigger.
class Actor {
public:
    Actor();
    ~Actor();

    // Bullet looks anew at what it touches.
    void EnterWorld(btCollisionShape& shape);
    void LeaveWorld();
    bool IsInWorld() const { return isInWorld; }
    // Goes where code has moved it. It pushes what is in its way, unless it jumps.
    void Follow(const btTransform& pose);
    // What code has stopped moving stands still. What it has moved did so in more time than a step, at times: then
    // only a share of the way counts for the speed with which it pushes.
    void BeginStep(btScalar share);

    btRigidBody object;
    std::vector<Piece*> pieces;
    Body* body = nullptr; // that it is, or that its trigger belongs to
    bool isTrigger = false;
    bool hasEverMoved = false;

private:
    bool isInWorld = false;
    bool wasMoved = false; // since the last step
};

// A collider that is switched on.
struct Piece {
    // Everything that takes a new shape or other partners when it changes.
    struct Form {
        Collider::Measures measures;
        Vector3 scale{0};
        int layer = 0;
        bool isTrigger = false;
        bool isConvex = false;
        Body* body = nullptr;
        bool operator==(const Form&) const = default;
    };

    explicit Piece(Collider& collider);
    ~Piece();
    Piece(const Piece&) = delete;

    // Takes over what has changed on the collider and its transform.
    void Update();
    bool IsSolidPartOfBody() const { return form.body && !form.isTrigger; }
    void BeginStep(btScalar share) { own.BeginStep(share); }
    void LoseBody();
    btTransform Pose() const; // as the transform says
    PlacedShape Placed() const { return {*shape, actor->object.getWorldTransform() * inActor}; }

    Collider& collider;
    const int id; // grows with every collider that is switched on
    Form form;
    std::unique_ptr<btCollisionShape> shape; // none for a mesh collider without a mesh
    Actor* actor;
    btTransform inActor = btTransform::getIdentity();
    bool mustFindBody = true;

private:
    Form NewForm(bool hasMoved);
    void Change(const Form& newForm);
    void Leave();

    Actor own; // when it is no solid part of a body
    std::uint32_t seenVersion = 0;
    std::uint32_t seenParentChanges = 0;
};

// No shape can be flat.
Vector3 ShapeScale(const Transform& transform);

} // namespace engine
