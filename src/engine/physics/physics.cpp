/*
 * Answers rays, sphere overlaps and requests for standing triangles, and passes the frame's steps
 * on to the one PhysicsWorld. A question first brings the world up to date. Rays and spheres then
 * let the broadphase pick objects by their boxes and test the colliders of those exactly, while
 * StandingTriangles walks the pieces themselves. Which layers meet is held here in a table of
 * masks that the world's filters read through DoMeet. Clear ends the world and empties that table.
 */
#include "engine/physics/physics.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

#include "engine/objects/frame.h"
#include "engine/objects/time.h"
#include "engine/physics/physics_world.h"

namespace engine {
namespace {

// For each layer, the layers it passes through. SetMeeting writes both directions, so DoMeet gives
// the same answer whichever layer comes first.
std::array<LayerMask, 32> apart;

bool IsAskedFor(const Piece& piece, LayerMask layers, bool triggers) {
    return layers.Contains(piece.form.layer) && (triggers || !piece.form.isTrigger);
}

// Calls visit for each collider whose object's box the ray meets.
template <class Visit>
struct RayVisitor final : btBroadphaseRayCallback {
    RayVisitor(const btVector3& direction, float length, Visit visit) : visit(std::move(visit)) {
        m_lambda_max = length;
        for (int axis = 0; axis < 3; ++axis) {
            // A ray along one axis would divide by 0 on the others, so a huge number stands in for
            // infinity.
            m_rayDirectionInverse[axis] = direction[axis] == 0 ? BT_LARGE_FLOAT : 1 / direction[axis];
            m_signs[axis] = m_rayDirectionInverse[axis] < 0;
        }
    }
    bool process(const btBroadphaseProxy* proxy) override {
        const auto* object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
        // An actor has one box for all its colliders, so some visited here may lie far from the
        // ray; visit has to test each itself.
        for (Piece* piece : static_cast<const Actor*>(object->getUserPointer())->pieces) visit(*piece);
        return true;
    }
    Visit visit;
};

template <class Visit>
struct BoxVisitor final : btBroadphaseAabbCallback {
    explicit BoxVisitor(Visit visit) : visit(std::move(visit)) {}
    bool process(const btBroadphaseProxy* proxy) override {
        const auto* object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
        for (Piece* piece : static_cast<const Actor*>(object->getUserPointer())->pieces) visit(*piece);
        return true;
    }
    Visit visit;
};

// Where along the ray the box begins and ends, or nothing.
std::optional<std::pair<float, float>> StretchOf(const btVector3& origin, const btVector3& direction, float length,
                                                 const btVector3& least, const btVector3& most) {
    float from = 0;
    float to = length;
    for (int axis = 0; axis < 3; ++axis) {
        // Parallel to these two faces, the ray is between them all the way or misses; dividing
        // would give infinities or NaN.
        if (direction[axis] == 0) {
            if (origin[axis] < least[axis] || origin[axis] > most[axis]) return {};
            continue;
        }
        const float one = (least[axis] - origin[axis]) / direction[axis];
        const float other = (most[axis] - origin[axis]) / direction[axis];
        // With a negative direction the far face comes first, hence min and max. From 0 towards
        // -1, a box from -6 to -4 gives 6 and 4, so the ray is inside from 4 to 6; a length of 5
        // cuts that to 4 to 5.
        from = std::max(from, std::min(one, other));
        to = std::min(to, std::max(one, other));
    }
    return from <= to ? std::optional(std::pair(from, to)) : std::nullopt;
}

bool StartsInside(const PlacedShape& placed, const btVector3& origin) {
    return placed.shape.isConvex() && ClosestPoint(placed, origin) == origin;
}

// Only the stretch near the collider is cast, so that long rays are as exact as short ones.
std::optional<RayHit> Hit(const Piece& piece, const btVector3& origin, const btVector3& direction, float length) {
    const PlacedShape placed = piece.Placed();
    btVector3 least, most;
    placed.shape.getAabb(placed.pose, least, most);
    // The margin starts the cast ahead of the surface: a face met head-on at 10 is cast from 9.5.
    const btVector3 room(0.5f, 0.5f, 0.5f);
    const auto stretch = StretchOf(origin, direction, length, least - room, most + room);
    // A stretch that begins at 0 means the origin lies in the widened box, the one case in which
    // the ray can start inside the shape.
    if (!stretch || (stretch->first == 0 && StartsInside(placed, origin))) return {};
    const btVector3 from = origin + direction * stretch->first;
    const btVector3 to = origin + direction * stretch->second;
    btCollisionWorld::ClosestRayResultCallback result(from, to);
    result.m_flags |= btTriangleRaycastCallback::kF_UseGjkConvexCastRaytest;
    btCollisionWorld::rayTestSingle(At(from), At(to), &piece.actor->object, &placed.shape, placed.pose, result);
    if (!result.hasHit()) return {};
    // The fraction counts along the short stretch. From 9.5 to 11.5, a fraction of 0.25 gives 9.5
    // + 2 * 0.25 = 10.
    const float distance = stretch->first + (stretch->second - stretch->first) * result.m_closestHitFraction;
    return RayHit{piece.collider, FromBullet(origin + direction * distance),
                  FromBullet(result.m_hitNormalWorld.normalized()), distance};
}

} // namespace

void Physics::SetMeeting(LayerMask some, LayerMask others, bool doMeet) {
    for (int a = 0; a < 32; ++a) {
        for (int b = 0; b < 32; ++b) {
            if (!some.Contains(a) || !others.Contains(b)) continue;
            for (const auto& [layer, other] : {std::pair(a, b), std::pair(b, a)}) {
                auto& mask = apart[static_cast<std::size_t>(layer)];
                if (doMeet)
                    mask.Remove(other);
                else
                    mask.Add(other);
            }
        }
    }
}

bool Physics::DoMeet(int layer, int other) { return !apart[static_cast<std::size_t>(layer) % 32].Contains(other); }

void Physics::CastAll(const Ray& ray, std::vector<RayHit>& hits, std::size_t most) {
    hits.clear();
    if (ray.direction == Vector3(0) || ray.length <= 0) return;
    PhysicsWorld& world = PhysicsWorld::Get();
    world.UpdateOnce();
    const btVector3 origin = ToBullet(ray.origin);
    // With length 1, distances along the ray are in world units and compare with ray.length.
    const btVector3 direction = ToBullet(glm::normalize(ray.direction));
    RayVisitor visitor(direction, ray.length, [&](const Piece& piece) {
        if (!IsAskedFor(piece, ray.layers, ray.hitsTriggers)) return;
        if (auto hit = Hit(piece, origin, direction, ray.length)) hits.push_back(std::move(*hit));
    });
    world.Broadphase().rayTest(origin, origin + direction * ray.length, visitor);
    // Sorting comes before the cut, so the nearest hits remain; the broadphase does not visit
    // objects by distance.
    std::stable_sort(hits.begin(), hits.end(), [](const auto& a, const auto& b) { return a.distance < b.distance; });
    if (hits.size() > most) hits.resize(most);
}

std::optional<RayHit> Physics::Cast(const Ray& ray) {
    static std::vector<RayHit> hits;
    CastAll(ray, hits, 1);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

void Physics::OverlapSphere(const Vector3& centre, float radius, LayerMask layers, std::vector<Ref<Collider>>& found,
                            bool findsTriggers) {
    found.clear();
    PhysicsWorld& world = PhysicsWorld::Get();
    world.UpdateOnce();
    const btSphereShape sphere(std::max(radius, 0.0f));
    const PlacedShape space{sphere, At(ToBullet(centre))};
    // Kept between calls for its memory alone: the pointers may dangle once a collider has left,
    // so it is emptied before use.
    static std::vector<Piece*> pieces;
    pieces.clear();
    BoxVisitor visitor([&](Piece& piece) {
        if (IsAskedFor(piece, layers, findsTriggers) && Overlap(space, piece.Placed())) pieces.push_back(&piece);
    });
    btVector3 least, most;
    sphere.getAabb(space.pose, least, most);
    world.Broadphase().aabbTest(least, most, visitor);
    std::sort(pieces.begin(), pieces.end(), [](const Piece* a, const Piece* b) { return a->id < b->id; });
    for (Piece* piece : pieces) found.emplace_back(piece->collider);
}

std::vector<Vector3> Physics::StandingTriangles(LayerMask layers, float lowest, float highest) {
    PhysicsWorld& world = PhysicsWorld::Get();
    world.UpdateOnce();
    std::vector<Vector3> corners;
    for (const auto& piece : world.Pieces()) {
        // A piece without a shape must drop out first, because Placed dereferences the shape.
        if (!piece->shape || piece->form.body || !IsAskedFor(*piece, layers, false)) continue;
        const PlacedShape placed = piece->Placed();
        btVector3 least, most;
        placed.shape.getAabb(placed.pose, least, most);
        // The heights choose whole colliders, not single triangles: between 0 and 10, one that
        // reaches from -5 to 2 is added with its lower part too.
        if (most.y() >= lowest && least.y() <= highest) AddTriangles(placed, corners);
    }
    return corners;
}

void Physics::BeginFixedStep() { PhysicsWorld::Get().BeginStep(); }
void Physics::Simulate() { PhysicsWorld::Get().Step(Time::fixedDelta); }
void Physics::TellContacts() { PhysicsWorld::Get().touches.Tell(); }
void Physics::TellDestroyed() { PhysicsWorld::Get().touches.TellEnded(); }
void Physics::ShowBetweenSteps() { PhysicsWorld::Get().ShowBetweenSteps(Frame::fixedFraction); }
void Physics::Clear() {
    PhysicsWorld::End();
    apart = {};
}

} // namespace engine
