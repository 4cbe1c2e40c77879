#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/layers.h"
#include "places/scatter/baked_instance.h"
#include "places/scatter/object_scatter_path.h"

namespace murkwell {

enum class ScatterMode { EDITOR, RUNTIME, EDITOR_AND_RUNTIME };
inline EnumTable Describe(ScatterMode) {
    return EnumTable::Of<ScatterMode::EDITOR, ScatterMode::RUNTIME, ScatterMode::EDITOR_AND_RUNTIME>();
}
enum class SpreadMode { RANDOM, EVEN, POISSON_DISC_SAMPLING };
inline EnumTable Describe(SpreadMode) {
    return EnumTable::Of<SpreadMode::RANDOM, SpreadMode::EVEN, SpreadMode::POISSON_DISC_SAMPLING>();
}
enum class ProjectionMode { GRID, COLLIDERS, MESH };
inline EnumTable Describe(ProjectionMode) {
    return EnumTable::Of<ProjectionMode::GRID, ProjectionMode::COLLIDERS, ProjectionMode::MESH>();
}

struct MinMaxVector3 {
    Vector3 min{0, 0, 0}, max{0, 0, 0};

    static void Describe(TypeBuilder<MinMaxVector3>& type);
};

struct ScatterPrefab {
    Asset<ObjectTemplate> prefab;
    float chance = 1; // compared with those of the others

    static void Describe(TypeBuilder<ScatterPrefab>& type);
};

// A copy of a template that an authors' tool has placed.
struct PlacedPrefab {
    Ref<Transform> item;
    Asset<ObjectTemplate> prefab;
};

struct PointScatter {
    Vector2 pathPoint{0, 0};         // along the scatter's x and z
    Vector3 rotationOffset{0, 0, 0}; // degrees
    Ref<Transform> obj;
};

// Strews things over the area of a path. It only does so for authors: tools/author writes down what lies where, and the
// game shows that.
class ObjectScatter final : public Component {
public:
    static inline bool isEditing = false; // an authors' tool runs, not the game

    ScatterMode mode = ScatterMode::EDITOR_AND_RUNTIME;
    SpreadMode spread = SpreadMode::POISSON_DISC_SAMPLING;
    ProjectionMode projection = ProjectionMode::GRID; // onto the scatter's own plane, what lies below, or a mesh
    LayerMask ignoreMask;                             // what lies on them isn't there
    LayerMask avoidMask;                              // nothing stands on them
    bool followCollisionNormals = false;
    bool useSlope = false;
    float slope = 0; // degrees from which on the ground is too steep
    Ref<MeshRenderer> meshFilterToProject;
    Vector3 offsetPosition{0, 0, 0}, offsetRotation{0, 0, 0}, offsetScale{0, 0, 0};
    MinMaxVector3 randomPosition, randomRotation, randomScale;
    bool randomPositionSingle = false, randomRotationSingle = false, randomScaleSingle = true; // the same on each axis
    int intensity = 20;                                                                        // tries of RANDOM
    float radius = 1;                                      // metres that POISSON_DISC_SAMPLING leaves free
    float xMargin = 0.5f, yMargin = 0.5f, interval = 0.5f; // metres between things that are EVEN, in an area or a row
    std::vector<ScatterPrefab> prefabs;
    std::vector<Ref<ObjectScatterPath>> modifierPaths; // they keep things out
    Ref<ObjectScatterPath> path;                       // without one, that of its object
    bool bakeToMesh = false;                           // one mesh a material
    int seed = 1;

    std::vector<PointScatter> instances;
    std::vector<PlacedPrefab> instancesCache;
    std::vector<BakedInstance> bakedInstances;
    ObjectScatterBoundary boundaries;
    bool fullRestart = false; // the next refresh makes all anew

    void Refresh(bool forceFullRefresh);
    // False when it lies outside of the path's area.
    bool AddPoint(const Vector2& point);

    static void Describe(TypeBuilder<ObjectScatter>& type);

private:
    struct Pose;

    void OnCreated() override;
    void FindItemsRoot();
    bool NeedsFullRestart() const;
    bool IsInArea(const Vector2& point) const;
    void GeneratePoints();
    void SpreadRandomly();
    void SpreadEvenly();
    void SpreadByDistance();
    void AddGrid(const Vector2& corner, const Vector2& size, bool isOutlined);
    void CreateItems();
    void ReuseItems();
    bool CreateItem(PointScatter& point);
    void UpdatePositions();
    Pose DrawPose(const PointScatter& point) const;
    bool Place(std::size_t index) const;
    bool PlaceOnColliders(Transform& item, const Vector3& above, const Pose& pose) const;
    bool PlaceOnMesh(Transform& item, std::size_t index, const Pose& pose) const;
    void BakeItems(const std::vector<Ref<Transform>>& placed);

    int previousIntensity = 0;
    SpreadMode previousMode = SpreadMode::RANDOM;
    Ref<SceneObject> itemsRoot;
};

} // namespace murkwell
