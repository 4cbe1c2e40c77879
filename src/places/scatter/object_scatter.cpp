/*
 * Strews copies of prefabs over the area of a path and sets them on a plane, on colliders or on a
 * mesh. Refresh drives it: GeneratePoints fills instances, CreateItems or ReuseItems gives the
 * points their items, and UpdatePositions places these and bakes them if wanted. The points are
 * drawn anew in each run, while instancesCache carries the items from one run to the next. Items
 * are only made while isEditing is set.
 */
#include "places/scatter/object_scatter.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "places/scatter/poisson_disc_sampling.h"

namespace murkwell {
namespace {

constexpr int triesForAPoint = 30;

// When single, one draw from the x range serves all three axes, and the limits for y and z don't
// count.
Vector3 Draw(const MinMaxVector3& range, bool isSingle) {
    const float x = Random::Range(range.min.x, range.max.x);
    if (isSingle) return Vector3(x);
    const float y = Random::Range(range.min.y, range.max.y);
    return {x, y, Random::Range(range.min.z, range.max.z)};
}

// Works from right to left: the turn about y comes first, then z, then x, and last the tilt from
// up onto the normal. A thing on a slope therefore still spins about its own upright axis.
Quaternion OnGround(const Vector3& normal, const Vector3& turns) {
    return Quaternion(up, normal) * FromEuler({turns.x, 0, 0}) * FromEuler({0, 0, turns.z}) *
           FromEuler({0, turns.y, 0});
}

} // namespace

// What chance and the settings make of a thing, wherever it comes to lie.
struct ObjectScatter::Pose {
    Vector3 position{0, 0, 0}, rotation{0, 0, 0}, scale{1, 1, 1};
};

void ObjectScatter::OnCreated() {
    if (mode == ScatterMode::RUNTIME) Refresh(true);
    FindItemsRoot();
}

void ObjectScatter::FindItemsRoot() {
    // Looks for an existing child first, so that repeated calls don't pile up roots.
    if (!itemsRoot) itemsRoot = object->FindChild("Root");
    if (!itemsRoot) itemsRoot = SceneObject::Make("Root", object);
    // The root has to coincide with the scatter. BakeItems records where items lie below this
    // root, but hangs the baked meshes below the scatter itself, so any offset here would shift
    // them apart.
    itemsRoot->transform->SetLocalPosition({0, 0, 0});
    itemsRoot->transform->SetLocalRotation({1, 0, 0, 0});
    itemsRoot->transform->SetLocalScale({1, 1, 1});
}

bool ObjectScatter::NeedsFullRestart() const {
    // A change of intensity or spread calls for new items. As previousIntensity starts at 0, the
    // first refresh with the default of 20 does so too.
    return fullRestart || prefabs.empty() || intensity != previousIntensity || spread != previousMode;
}

void ObjectScatter::Refresh(bool forceFullRefresh) {
    if (!path) path = object->Get<ObjectScatterPath>();
    path->ComputePoints();
    FindItemsRoot();
    if (mode == ScatterMode::EDITOR && !isEditing) return;
    // Drops entries whose item is gone, because the steps below use each item without checking it.
    std::erase_if(instancesCache, [](const PlacedPrefab& placed) { return !placed.item; });
    const bool makesAllAnew = forceFullRefresh || NeedsFullRestart();
    boundaries.CalculateBoundaries(path->computedPoints);
    if (makesAllAnew) {
        for (const PlacedPrefab& placed : instancesCache) DestroyNow(placed.item->object);
        instancesCache.clear();
    }
    GeneratePoints();
    // For a RUNTIME scatter, authors get the points but no items.
    if (mode == ScatterMode::RUNTIME && isEditing) return;
    if (makesAllAnew) {
        CreateItems();
    } else {
        ReuseItems();
    }
    UpdatePositions();
    // Only reached by a full run. After an early return the wish for a restart and the old
    // settings stand, so the next refresh still sees them.
    fullRestart = false;
    previousIntensity = intensity;
    previousMode = spread;
}

// INSIDE tests against the outline in the plane, AROUND_POINTS by distance from a place in the
// world. Other distributions, such as ALONGSIDE, give false.
bool ObjectScatter::IsInArea(const Vector2& point) const {
    if (path->distribution == DistributionMode::INSIDE) {
        return ObjectScatterHelper::ContainsPoint(path->computedPoints, point);
    }
    const Vector3 place = transform->ToWorld({point.x, 0, point.y});
    return path->distribution == DistributionMode::AROUND_POINTS &&
           ObjectScatterHelper::IsCloseToPoint(*path->transform, path->computedPoints, place, path->width);
}

bool ObjectScatter::AddPoint(const Vector2& point) {
    // The area doesn't matter for MESH, since PlaceOnMesh picks the spot by index and not by the
    // point.
    if (projection != ProjectionMode::MESH && !IsInArea(point)) return false;
    instances.push_back({.pathPoint = point, .obj = {}});
    return true;
}

void ObjectScatter::GeneratePoints() {
    instances.clear();
    if (path->computedPoints.empty()) return;
    if (spread == SpreadMode::RANDOM) SpreadRandomly();
    if (spread == SpreadMode::EVEN) SpreadEvenly();
    if (spread == SpreadMode::POISSON_DISC_SAMPLING) SpreadByDistance();
    for (const Vector2& point : path->points) AddPoint(point);
}

void ObjectScatter::SpreadRandomly() {
    const auto spline = path->Spline();
    // Counts tries, not points: a miss is dropped and not drawn again. If the area fills half of
    // its bounds, 20 tries leave about 10 points.
    for (int count = 0; count < intensity; ++count) {
        if (path->distribution == DistributionMode::ALONGSIDE) {
            const Vector3 place = spline->PointAt(Random::Range(0.0f, spline->Length()));
            const Vector3 point = path->transform->ToLocal(place);
            instances.push_back({.pathPoint = {point.x, point.z}, .obj = {}});
        } else {
            const float x = Random::Range(boundaries.minCorner.x, boundaries.maxCorner.x);
            const Vector2 point(x, Random::Range(boundaries.minCorner.y, boundaries.maxCorner.y));
            if (IsInArea(point)) instances.push_back({.pathPoint = point, .obj = {}});
        }
    }
}

void ObjectScatter::SpreadEvenly() {
    if (path->distribution == DistributionMode::INSIDE) {
        AddGrid(boundaries.cornersMidPoint - boundaries.dimensions / 2.0f, boundaries.dimensions, true);
    } else if (path->distribution == DistributionMode::AROUND_POINTS) {
        const Vector2 size(path->width);
        // Each node gets a square with sides of the path's width, centred on it. Where squares
        // overlap, the points of both stay.
        for (const Vector3& node : path->Spline()->points) AddGrid(Vector2(node.x, node.z) - size / 2.0f, size, false);
    } else if (interval > 0) {
        constexpr float freeAtTheEnd = 0.25f, step = 0.05f;
        const auto spline = path->Spline();
        // A spline of 2 metres with an interval of 0.5 gets things at 0, 0.5, 1 and 1.5, as 2 is
        // not below 1.75. The free end also keeps the point one step further on, which gives the
        // heading, within the spline.
        for (int count = 0; count * interval < spline->Length() - freeAtTheEnd; ++count) {
            const Vector3 point = path->transform->ToLocal(spline->PointAt(count * interval));
            const Vector3 next = path->transform->ToLocal(spline->PointAt(count * interval + step));
            instances.push_back({{point.x, point.z}, ToEuler(LookRotation(next - point)), {}});
        }
    }
}

void ObjectScatter::AddGrid(const Vector2& corner, const Vector2& size, bool isOutlined) {
    // A margin of zero would divide by zero below.
    if (xMargin <= 0 || yMargin <= 0) return;
    // An area of 2 by 1 with margins of 0.5 has 4 columns and 2 rows. Cell 5 is then column 1 of
    // row 1, at (0.5, 0.5) from the corner.
    const int columns = static_cast<int>(std::ceil(size.x / xMargin));
    const int rows = static_cast<int>(std::ceil(size.y / yMargin));
    for (int cell = 0; cell < columns * rows; ++cell) {
        const Vector2 point = corner + Vector2(cell % columns, cell / columns) * Vector2(xMargin, yMargin);
        if (isOutlined && !ObjectScatterHelper::ContainsPoint(path->computedPoints, point)) continue;
        instances.push_back({.pathPoint = point, .obj = {}});
    }
}

void ObjectScatter::SpreadByDistance() {
    const auto add = [&](const Vector2& corner, const Vector2& size, bool isOutlined) {
        // Samples count from the corner of their rectangle, so they are shifted before the test
        // against the outline.
        for (const Vector2& sample : PoissonDiscSampling::GeneratePoints(radius, size, triesForAPoint).points) {
            const Vector2 point = corner + sample;
            if (isOutlined && !ObjectScatterHelper::ContainsPoint(path->computedPoints, point)) continue;
            instances.push_back({.pathPoint = point, .obj = {}});
        }
    };
    if (path->distribution == DistributionMode::INSIDE) {
        add(boundaries.cornersMidPoint - boundaries.dimensions / 2.0f, boundaries.dimensions, true);
    } else if (path->distribution == DistributionMode::AROUND_POINTS) {
        const Vector2 size(path->width);
        for (const Vector3& node : path->Spline()->points) add(Vector2(node.x, node.z) - size / 2.0f, size, false);
    }
}

void ObjectScatter::CreateItems() {
    // The first failure ends the loop, so the random order keeps the points left without an item
    // from all lying at one end.
    Random::Shuffle(instances);
    for (PointScatter& point : instances) {
        if (!CreateItem(point)) return;
    }
}

void ObjectScatter::ReuseItems() {
    // Points take the cached items in order. With 5 items and 8 points, 3 are made; with 8 items
    // and 5 points, the last 3 are destroyed. CreateItem appends to the cache, which keeps both
    // lists in step.
    for (std::size_t index = 0; index < instances.size(); ++index) {
        if (index < instancesCache.size()) {
            instances[index].obj = instancesCache[index].item;
        } else if (!CreateItem(instances[index])) {
            return;
        }
    }
    while (instancesCache.size() > instances.size()) {
        DestroyNow(instancesCache.back().item->object);
        instancesCache.pop_back();
    }
}

bool ObjectScatter::CreateItem(PointScatter& point) {
    std::vector<float> chances;
    for (const ScatterPrefab& one : prefabs) chances.push_back(one.chance);
    const int which = Random::WeightedIndex(chances);
    // Without a usable choice it returns false, on which both callers stop.
    if (which < 0 || !prefabs[which].prefab) return false;
    // Outside of authoring this counts as success, but the point gets no item and UpdatePositions
    // passes over it.
    if (!isEditing) return true;
    const auto& prefab = prefabs[which].prefab;
    point.obj = Instantiate(prefab, itemsRoot)->transform;
    instancesCache.push_back({point.obj, prefab});
    return true;
}

void ObjectScatter::UpdatePositions() {
    // All items stay off until the last is placed, so that the casts of PlaceOnColliders meet the
    // ground and not other items. One that Place refuses remains off.
    for (const PlacedPrefab& one : instancesCache) one.item->object->SetActive(false);
    for (const auto& modifier : modifierPaths) modifier->ComputePoints();
    std::vector<Ref<Transform>> placed;
    for (std::size_t index = 0; index < instances.size(); ++index) {
        if (instances[index].obj && Place(index)) placed.push_back(instances[index].obj);
    }
    for (const auto& item : placed) item->object->SetActive(true);
    BakeItems(placed);
}

ObjectScatter::Pose ObjectScatter::DrawPose(const PointScatter& point) const {
    // A range left at zero isn't drawn from. This matters for the scale, which then stays at 1
    // instead of becoming 0.
    const auto isSet = [](const MinMaxVector3& range) { return range.min != Vector3(0) || range.max != Vector3(0); };
    Pose pose;
    if (isSet(randomScale)) pose.scale = Draw(randomScale, randomScaleSingle);
    if (isSet(randomRotation)) pose.rotation = Draw(randomRotation, randomRotationSingle);
    if (isSet(randomPosition)) pose.position = Draw(randomPosition, randomPositionSingle);
    // Offsets are added, also to the scale: a drawn 1.2 with an offset of 0.5 gives 1.7.
    pose.scale += offsetScale;
    pose.rotation += offsetRotation + point.rotationOffset;
    pose.position += offsetPosition;
    return pose;
}

bool ObjectScatter::Place(std::size_t index) const {
    const PointScatter& point = instances[index];
    Transform& item = *point.obj;
    const Pose pose = DrawPose(point);
    item.SetLocalScale(pose.scale);
    // This rotation lasts only on the plane; the other two projections replace it with one that
    // includes the ground's normal.
    item.SetLocalEulerAngles(pose.rotation);
    const Vector3 place =
        Position() + transform->Right() * point.pathPoint.x + transform->Forward() * point.pathPoint.y;
    const auto excludes = [&](const auto& modifier) { return modifier->Excludes(place + pose.position); };
    if (std::ranges::any_of(modifierPaths, excludes)) return false;
    if (projection == ProjectionMode::COLLIDERS) return PlaceOnColliders(item, place, pose);
    if (projection == ProjectionMode::MESH) return PlaceOnMesh(item, index, pose);
    item.SetPosition(place + pose.position);
    return true;
}

bool ObjectScatter::PlaceOnColliders(Transform& item, const Vector3& above, const Pose& pose) const {
    // Casts against every layer but the ignored ones, so the ray goes through those. An avoided
    // layer does stop it, and the item is then refused.
    const LayerMask layers(~ignoreMask.bits);
    const auto hit =
        Physics::Cast({.origin = above, .direction = -transform->Up(), .layers = layers, .hitsTriggers = false});
    if (!hit || avoidMask.Contains(hit->collider->object->layer)) return false;
    // The limit itself is too steep: with a slope of 30, ground at 30 degrees is refused and at 29
    // accepted.
    if (useSlope && AngleBetween(hit->normal, up) >= slope) return false;
    const Vector3 normal = followCollisionNormals ? hit->normal : up;
    item.SetPose(hit->point + pose.position, OnGround(normal, pose.rotation));
    return true;
}

// The things are shared out evenly among its corners.
bool ObjectScatter::PlaceOnMesh(Transform& item, std::size_t index, const Pose& pose) const {
    if (!meshFilterToProject || !meshFilterToProject->GetMesh()) return false;
    const auto& corners = meshFilterToProject->GetMesh()->vertices;
    if (corners.empty()) return false;
    // Multiplying first spreads the whole-number steps: 4 things on 12 corners take 0, 3, 6 and 9,
    // and 8 things on 4 corners stand two to a corner.
    const MeshVertex& corner = corners[index * corners.size() / instances.size()];
    const Transform& ground = *meshFilterToProject->transform;
    const Vector3 normal = followCollisionNormals ? glm::normalize(ground.DirectionToWorld(corner.normal)) : up;
    item.SetRotation(OnGround(normal, pose.rotation));
    // Needs the rotation set just before, as the offset runs along the item's own axes. On
    // colliders it runs along those of the world.
    item.SetPosition(ground.ToWorld(corner.position) + item.Rotation() * pose.position);
    return true;
}

void ObjectScatter::BakeItems(const std::vector<Ref<Transform>>& placed) {
    // Holders are emptied but kept, so that a material still in use finds its renderer again.
    for (BakedInstance& baked : bakedInstances) baked.Reset();
    for (const auto& item : placed) {
        const auto shown = item->object->Get<MeshRenderer>();
        if (!shown || !shown->GetMesh()) continue;
        // The item's own renderer gives way to the baked mesh, and comes back once baking is
        // switched off.
        shown->SetEnabled(!bakeToMesh);
        for (std::size_t part = 0; bakeToMesh && part < shown->GetMesh()->parts.size(); ++part) {
            HolderOf(MaterialOf(*shown, part), bakedInstances, object).AddInstance(*item->object, part);
        }
    }
    // Holders that got nothing in this run go, along with their scene objects. Destroy leaves the
    // records alone, so the size asked for afterwards is unchanged.
    std::erase_if(bakedInstances, [](BakedInstance& baked) {
        if (baked.Size() == 0) baked.Destroy();
        return baked.Size() == 0;
    });
    for (BakedInstance& baked : bakedInstances) baked.Bake();
}

void MinMaxVector3::Describe(TypeBuilder<MinMaxVector3>& type) {
    type.Fields<&MinMaxVector3::min, &MinMaxVector3::max>();
}
void ScatterPrefab::Describe(TypeBuilder<ScatterPrefab>& type) {
    type.Fields<&ScatterPrefab::prefab, &ScatterPrefab::chance>();
}
// Lists the settings only; the points, the cached items and the baked holders are left out.
void ObjectScatter::Describe(TypeBuilder<ObjectScatter>& type) {
    using Me = ObjectScatter;
    type.Base<Component>();
    type.Fields<&Me::mode, &Me::spread, &Me::projection, &Me::ignoreMask, &Me::avoidMask, &Me::followCollisionNormals,
                &Me::useSlope, &Me::slope, &Me::meshFilterToProject, &Me::offsetPosition, &Me::offsetRotation,
                &Me::offsetScale, &Me::randomPosition, &Me::randomRotation, &Me::randomScale, &Me::randomPositionSingle,
                &Me::randomRotationSingle, &Me::randomScaleSingle, &Me::intensity, &Me::radius, &Me::xMargin,
                &Me::yMargin, &Me::interval, &Me::prefabs, &Me::modifierPaths, &Me::path, &Me::bakeToMesh, &Me::seed>();
}

} // namespace murkwell
