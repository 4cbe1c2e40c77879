/*
 * Runs the simulation: it owns the pieces, bodies and joints and carries changes between the
 * components and Bullet. New colliders and bodies are just marked, and Update builds them before
 * the next step or question. A fixed step goes from BeginStep to Step, which moves bodies, gathers
 * trigger overlaps through Bullet's callbacks and contacts from its manifolds, and lets touches
 * compare them; ShowBetweenSteps then places bodies for drawing. The callbacks get from Bullet's
 * objects and shapes back to Actor and Piece through user pointers.
 */
#include "engine/physics/physics_world.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <algorithm>

#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"

namespace engine {
namespace {

PhysicsWorld* world = nullptr;

const Actor& ActorOf(const btCollisionObject* object) { return *static_cast<const Actor*>(object->getUserPointer()); }
const Actor& ActorOf(const btBroadphaseProxy* proxy) {
    return ActorOf(static_cast<const btCollisionObject*>(proxy->m_clientObject));
}

bool MayMeet(const Piece& a, const Piece& b) { return Physics::DoMeet(a.form.layer, b.form.layer); }

// Bullet asks it for each two colliders of bodies with several.
bool MayShapesMeet(const btCollisionShape* a, const btCollisionShape* b) {
    const auto* piece = static_cast<const Piece*>(a->getUserPointer());
    const auto* other = static_cast<const Piece*>(b->getUserPointer());
    return !piece || !other || MayMeet(*piece, *other);
}

void AddOverlaps(const Actor& a, const Actor& b) {
    for (const Piece* piece : a.pieces) {
        for (const Piece* other : b.pieces) {
            if (MayMeet(*piece, *other) && Overlap(piece->Placed(), other->Placed())) {
                PhysicsWorld::Get().touches.AddOverlap(*piece, *other);
            }
        }
    }
}

void LookAtPair(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info) {
    const Actor& a = ActorOf(pair.m_pProxy0);
    const Actor& b = ActorOf(pair.m_pProxy1);
    // Trigger pairs end here and never reach Bullet's own callback, so they get no manifold and
    // push nothing.
    if (a.isTrigger || b.isTrigger) return AddOverlaps(a, b);
    btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
}

// A contact may be reported for a part, such as a triangle, that carries no piece; its parents are
// searched until one does.
const Piece* PieceOf(const btCollisionObjectWrapper* wrapper) {
    while (wrapper && !wrapper->getCollisionShape()->getUserPointer()) wrapper = wrapper->m_parent;
    return wrapper ? static_cast<const Piece*>(wrapper->getCollisionShape()->getUserPointer()) : nullptr;
}

bool IsStoppedBy(const Piece& ground, const Piece& piece) {
    return piece.form.body && !piece.form.body->component.climbs && !ground.form.body;
}

// Flat ground still carries what lies on it, and slopes what has fallen deep into them.
void RaiseToWall(btManifoldPoint& point) {
    constexpr btScalar flat = 0.05f;
    constexpr btScalar deepest = 0.6f; // in metres
    if (point.getDistance() < -deepest) return;
    // The upward part is dropped and the rest is brought back to length 1: (0.6, 0.8, 0) has
    // steepness 0.6 and becomes (1, 0, 0), while a normal with a sideways part of 0.03 counts as
    // flat and is kept.
    btVector3 sideways = point.m_normalWorldOnB;
    sideways.setY(0);
    const btScalar steepness = sideways.length();
    if (steepness < flat) return;
    point.m_normalWorldOnB = sideways / steepness;
}

// A contact between bodies remembers which of their colliders touch.
bool TakeContact(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int, const btCollisionObjectWrapper* b,
                 int, int) {
    const Piece *one = PieceOf(a), *other = PieceOf(b);
    // Bullet's index fields carry the piece ids to AddContacts. Ids start at 1, so 0 finds no
    // piece.
    point.m_index0 = one ? one->id : 0;
    point.m_index1 = other ? other->id : 0;
    if (one && other && (IsStoppedBy(*one, *other) || IsStoppedBy(*other, *one))) RaiseToWall(point);
    return false;
}

} // namespace

bool PhysicsWorld::Filter::needBroadphaseCollision(btBroadphaseProxy* one, btBroadphaseProxy* other) const {
    const Actor& a = ActorOf(one);
    const Actor& b = ActorOf(other);
    if (a.body && a.body == b.body) return false;
    const auto canMove = [](const Actor& actor) { return actor.body || actor.hasEverMoved; };
    const auto isPushed = [](const Actor& actor) { return actor.body && !actor.body->IsKinematic(); };
    const bool isForTriggers = a.isTrigger || b.isTrigger;
    // A trigger pair needs one side that can move, a solid pair one that physics pushes: a door
    // moved by code and a wall make no pair. Bullet asks when two boxes begin to overlap, so an
    // actor must enter the world anew when its part in this changes.
    if (isForTriggers ? !canMove(a) && !canMove(b) : !isPushed(a) && !isPushed(b)) return false;
    // One pair of layers that may meet is enough here; MayShapesMeet and AddOverlaps sort out the
    // single colliders later.
    return std::any_of(a.pieces.begin(), a.pieces.end(), [&](const Piece* piece) {
        return std::any_of(b.pieces.begin(), b.pieces.end(),
                           [&](const Piece* partner) { return MayMeet(*piece, *partner); });
    });
}

PhysicsWorld::PhysicsWorld() {
    dispatcher.setNearCallback(&LookAtPair);
    broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
    dynamics.setGravity({0, 0, 0}); // bodies apply it themselves
    dynamics.setForceUpdateAllAabbs(false);
    // Bodies that run into each other are moved apart without pushing off.
    dynamics.getSolverInfo().m_splitImpulse = true;
    // Overlap counts as negative distance, so with 0 each overlap is corrected this way, however
    // shallow.
    dynamics.getSolverInfo().m_splitImpulsePenetrationThreshold = 0;
    gContactAddedCallback = &TakeContact;
    gCompoundChildShapePairCallback = &MayShapesMeet;
    gCompoundCompoundChildShapePairCallback = &MayShapesMeet;
}

PhysicsWorld& PhysicsWorld::Get() {
    if (!world) world = new PhysicsWorld();
    return *world;
}

void PhysicsWorld::End() {
    if (!world) return;
    // The order matters: joints go before the bodies they hold, and pieces go while world is still
    // set, because their destructor calls Get, which would otherwise make a new world.
    world->joints.clear();
    while (!world->bodies.empty()) world->Remove(*world->bodies.back());
    world->pieces.clear();
    delete std::exchange(world, nullptr);
}

void PhysicsWorld::Add(Collider& collider) {
    // Ids grow, so adding at the end keeps pieces sorted for the binary searches in FindPiece and
    // Remove.
    pieces.push_back(std::make_unique<Piece>(collider));
    collider.piece = pieces.back().get();
    hasChanged = true;
}

void PhysicsWorld::Remove(Collider& collider) {
    const int id = collider.piece->id;
    touches.End(id);
    const auto isOlder = [](const auto& piece, int than) { return piece->id < than; };
    pieces.erase(std::lower_bound(pieces.begin(), pieces.end(), id, isOlder));
    collider.piece = nullptr;
}

Body& PhysicsWorld::Add(RigidBody& component) {
    bodies.push_back(std::make_unique<Body>(component));
    for (const auto& collider : component.object->GetAllInChildren<Collider>()) {
        if (collider->piece) collider->piece->mustFindBody = true;
    }
    hasChanged = true;
    return *bodies.back();
}

void PhysicsWorld::Remove(Body& body) {
    // Joints and pieces let go of the body before it is destroyed, since both hold plain pointers
    // to it.
    for (const auto& joint : joints) {
        if (joint->Holds(body)) joint->Release();
    }
    for (const auto& piece : pieces) {
        if (piece->form.body == &body) piece->LoseBody();
    }
    std::erase_if(bodies, [&](const auto& one) { return one.get() == &body; });
    hasChanged = true;
}

void PhysicsWorld::Add(Joint& joint) { joints.push_back(std::make_unique<JointLink>(joint)); }

void PhysicsWorld::Remove(Joint& joint) {
    std::erase_if(joints, [&](const auto& link) { return &link->joint == &joint; });
}

Piece* PhysicsWorld::FindPiece(int id) const {
    const auto isOlder = [](const auto& piece, int than) { return piece->id < than; };
    const auto found = std::lower_bound(pieces.begin(), pieces.end(), id, isOlder);
    return found != pieces.end() && (*found)->id == id ? found->get() : nullptr;
}

// Manifolds vanish when an object leaves the world, so this must be called before it does.
void PhysicsWorld::WakeNeighbours(const Actor& actor) {
    if (!actor.IsInWorld()) return;
    for (int index = 0; index < dispatcher.getNumManifolds(); ++index) {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(index);
        if (manifold.getBody0() == &actor.object) manifold.getBody1()->activate();
        if (manifold.getBody1() == &actor.object) manifold.getBody0()->activate();
    }
}

void PhysicsWorld::Update() {
    // Pieces come first because they join and leave bodies; joints come last because they connect
    // what the bodies have become.
    for (const auto& piece : pieces) piece->Update();
    for (const auto& body : bodies) body->Update();
    for (const auto& joint : joints) joint->Update();
    hasChanged = false;
    isUpToDate = true;
}

void PhysicsWorld::UpdateOnce() {
    if (!isUpToDate || hasChanged) Update();
}

void PhysicsWorld::UpdateIfChanged() {
    if (hasChanged) Update();
}

void PhysicsWorld::BeginStep() {
    for (const auto& body : bodies) body->BeginStep();
    isInFixedStep = true;
    ShowBodies(1);
    Update();
}

void PhysicsWorld::Step(float seconds) {
    Update();
    const auto sinceLast = static_cast<float>(Time::now - std::exchange(lastStep, Time::now));
    // A gap of 0.1 s before a step of 0.02 s gives 0.2; a gap shorter than the step counts as a
    // whole step and gives 1.
    const float shareOfWay = std::min(seconds / std::max(sinceLast, seconds), 1.0f);
    for (const auto& piece : pieces) piece->BeginStep(shareOfWay);
    for (const auto& body : bodies) body->ApplyForces(seconds, shareOfWay);
    // With 0 substeps Bullet makes one step of just this length instead of dividing it into its
    // own.
    dynamics.stepSimulation(seconds, 0);
    for (const auto& body : bodies) body->EndStep();
    ShowBodies(1);
    // LookAtPair has already noted the overlaps during the step; Compare needs the contacts as
    // well.
    AddContacts();
    touches.Compare();
    isUpToDate = false;
}

void PhysicsWorld::AddContacts() {
    for (int index = 0; index < dispatcher.getNumManifolds(); ++index) {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(index);
        if (manifold.getNumContacts() == 0) continue;
        const btManifoldPoint& point = manifold.getContactPoint(0);
        const Piece* a = FindPiece(point.m_index0);
        const Piece* b = FindPiece(point.m_index1);
        if (a && b) touches.AddContact(*a, *b, manifold);
    }
}

void PhysicsWorld::ShowBetweenSteps(float fraction) {
    for (const auto& body : bodies) body->TakePlace();
    isInFixedStep = false;
    isUpToDate = false;
    ShowBodies(fraction);
}

void PhysicsWorld::ShowBodies(float fraction) {
    // An object that moves takes those below it along: they are put back in the next round.
    for (bool hasMoved = true; hasMoved;) {
        hasMoved = false;
        // With || the remaining bodies would be skipped once one has moved; |= shows each of them
        // in each round.
        for (const auto& body : bodies) hasMoved |= body->Show(fraction);
    }
}

} // namespace engine
