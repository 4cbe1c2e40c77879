/*
 * Builds Bullet shapes from corners and triangles, and answers geometric questions about placed
 * shapes without a physics world. Many corners become a convex hull; triangles become a Surface,
 * sorted once and then shared by the shapes made from it. Overlap and ClosestPoint treat convex
 * shapes directly and break other shapes into triangles, which are convex again, so both end in
 * the same two GJK helpers. Triangles are visited in the surface's own space, so poses and points
 * are brought there first and results are carried back.
 */
#include "engine/physics/shapes.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

namespace engine {

class Surface {
public:
    Surface(std::span<const Vector3> corners, std::span<const std::uint32_t> indices) {
        // Indices left over at the end are ignored: with 7 of them, triangles start at 0 and 3,
        // and 6 + 2 is no longer below 7.
        for (std::size_t at = 0; at + 2 < indices.size(); at += 3) {
            mesh.addTriangle(ToBullet(corners[indices[at]]), ToBullet(corners[indices[at + 1]]),
                             ToBullet(corners[indices[at + 2]]));
        }
        sorted = std::make_unique<btBvhTriangleMeshShape>(&mesh, true);
        // With the bounds given in advance, later shapes of this mesh needn't go through its
        // corners to find them.
        mesh.setPremadeAabb(sorted->getLocalAabbMin(), sorted->getLocalAabbMax());
    }

    // Declared before the sorted shape, which points to it, so that it is destroyed after that
    // shape.
    btTriangleMesh mesh;
    std::unique_ptr<btBvhTriangleMeshShape> sorted;
};

namespace {

constexpr int mostHullCorners = 40;

// Bullet only borrows the triangles and their order; here they stay with the shape.
class SurfaceShape final : public btBvhTriangleMeshShape {
public:
    explicit SurfaceShape(std::shared_ptr<Surface> ofSurface)
        : btBvhTriangleMeshShape(&ofSurface->mesh, true, false), surface(std::move(ofSurface)) {
        setOptimizedBvh(surface->sorted->getOptimizedBvh());
        setMargin(0);
    }

private:
    std::shared_ptr<Surface> surface;
};

// Calls visit for each triangle of a surface that may touch the box, until it answers false.
template <class Visit>
void ForEachTriangle(const PlacedShape& surface, const btVector3& least, const btVector3& most, Visit visit) {
    struct Visitor final : btTriangleCallback {
        explicit Visitor(Visit& visit) : visit(visit) {}
        void processTriangle(btVector3* corners, int, int) override {
            // Bullet has no way to break off the walk, so after the first false the remaining
            // triangles are merely skipped.
            if (!isOver) isOver = !visit(btTriangleShape(corners[0], corners[1], corners[2]));
        }
        Visit& visit;
        bool isOver = false;
    };
    Visitor visitor(visit);
    static_cast<const btConcaveShape&>(surface.shape).processAllTriangles(&visitor, least, most);
}

// Shapes have a core and a margin around it. Deep inside each other only the cores tell reliably that they overlap.
bool OverlapConvex(const btConvexShape& a, const btTransform& poseOfA, const btConvexShape& b,
                   const btTransform& poseOfB) {
    btGjkEpaSolver2::sResults result;
    const btVector3 between = poseOfA.getOrigin() - poseOfB.getOrigin();
    // The search needs a direction to start in. Shapes with the same origin give none, so any
    // fixed axis serves.
    const btVector3 guess = between.fuzzyZero() ? btVector3(1, 0, 0) : between;
    // Distance measures between the cores and fails when they overlap, which already settles the
    // answer. Otherwise the margins must bridge the gap: with margins of 0.04 each, cores 0.05
    // apart overlap, as 0.05 <= 0.08.
    if (!btGjkEpaSolver2::Distance(&a, poseOfA, &b, poseOfB, guess, result)) return true;
    return result.distance <= a.getMarginNonVirtual() + b.getMarginNonVirtual();
}

btVector3 ClosestOnConvex(const btConvexShape& shape, const btTransform& pose, const btVector3& point) {
    // A sphere of radius 0 stands in for the point, as Distance takes only shapes.
    btSphereShape spot(0);
    btGjkEpaSolver2::sResults result;
    const btVector3 between = pose.getOrigin() - point;
    const btVector3 guess = between.fuzzyZero() ? btVector3(1, 0, 0) : between;
    if (!btGjkEpaSolver2::Distance(&shape, pose, &spot, At(point), guess, result)) return point;
    const btScalar margin = shape.getMarginNonVirtual();
    if (result.distance <= margin) return point;
    // The witness lies on the core, so the margin is added towards the point. A sphere of radius 1
    // at the origin has its core at 0; for a point at x = 3 the result is x = 1.
    return result.witnesses[0] + (point - result.witnesses[0]).normalized() * margin;
}

} // namespace

std::unique_ptr<btCollisionShape> MakeHull(std::span<const Vector3> corners) {
    auto hull = std::make_unique<btConvexHullShape>();
    // The false puts off computing the bounds, which is then done once after the last corner.
    for (const Vector3& corner : corners) hull->addPoint(ToBullet(corner), false);
    hull->setMargin(0.01f);
    hull->recalcLocalAabb();
    if (corners.size() <= mostHullCorners) return hull;
    btShapeHull simpler(hull.get());
    // If no simpler hull can be built, the full one is used despite its many corners.
    if (!simpler.buildHull(0)) return hull;
    // The new shape copies the corners, so it can outlive the temporary hull they come from.
    auto reduced = std::make_unique<btConvexHullShape>(&simpler.getVertexPointer()->getX(), simpler.numVertices());
    reduced->setMargin(hull->getMargin());
    return reduced;
}

std::shared_ptr<Surface> MakeSurface(std::span<const Vector3> corners, std::span<const std::uint32_t> indices) {
    return std::make_shared<Surface>(corners, indices);
}

std::unique_ptr<btCollisionShape> ShapeOf(std::shared_ptr<Surface> surface) {
    return std::make_unique<SurfaceShape>(std::move(surface));
}

void AddTriangles(const PlacedShape& placed, std::vector<Vector3>& corners) {
    if (placed.shape.isConvex()) {
        // Round shapes have no triangles of their own, so a hull approximates them. Its indices
        // name three corners a triangle, which are written out one by one and placed in the world.
        btShapeHull hull(static_cast<const btConvexShape*>(&placed.shape));
        hull.buildHull(0);
        for (int index = 0; index < hull.numIndices(); ++index) {
            corners.push_back(FromBullet(placed.pose * hull.getVertexPointer()[hull.getIndexPointer()[index]]));
        }
        return;
    }
    // A box this large leaves no triangle out.
    const btVector3 far(BT_LARGE_FLOAT, BT_LARGE_FLOAT, BT_LARGE_FLOAT);
    ForEachTriangle(placed, -far, far, [&](const btTriangleShape& triangle) {
        for (const btVector3& corner : triangle.m_vertices1) corners.push_back(FromBullet(placed.pose * corner));
        return true;
    });
}

bool Overlap(const PlacedShape& a, const PlacedShape& b) {
    // A surface has no inside, so two surfaces never count as overlapping. If just one shape is
    // convex, the sides are swapped so that it comes first.
    if (!a.shape.isConvex()) return b.shape.isConvex() && Overlap(b, a);
    const auto& convex = static_cast<const btConvexShape&>(a.shape);
    if (b.shape.isConvex()) {
        return OverlapConvex(convex, a.pose, static_cast<const btConvexShape&>(b.shape), b.pose);
    }
    // The convex shape is moved into the surface's space instead of moving each triangle out of
    // it. Its box there limits which triangles are tested, and the first hit ends the search.
    const btTransform inSurface = b.pose.inverseTimes(a.pose);
    btVector3 least, most;
    convex.getAabb(inSurface, least, most);
    bool doOverlap = false;
    ForEachTriangle(b, least, most, [&](const btTriangleShape& triangle) {
        doOverlap = OverlapConvex(convex, inSurface, triangle, btTransform::getIdentity());
        return !doOverlap;
    });
    return doOverlap;
}

btVector3 ClosestPoint(const PlacedShape& placed, const btVector3& point) {
    if (placed.shape.isConvex()) {
        return ClosestOnConvex(static_cast<const btConvexShape&>(placed.shape), placed.pose, point);
    }
    const btVector3 local = placed.pose.inverse() * point;
    const btVector3 far(BT_LARGE_FLOAT, BT_LARGE_FLOAT, BT_LARGE_FLOAT);
    btVector3 closest = far;
    ForEachTriangle(placed, -far, far, [&](const btTriangleShape& triangle) {
        const btVector3 found = ClosestOnConvex(triangle, btTransform::getIdentity(), local);
        // Distances are compared in the surface's space, which is enough because a pose turns and
        // shifts but doesn't scale.
        if (found.distance2(local) < closest.distance2(local)) closest = found;
        return true;
    });
    return placed.pose * closest;
}

} // namespace engine
