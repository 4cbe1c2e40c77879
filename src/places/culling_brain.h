#pragma once

#include <memory>
#include <vector>

#include "core/prelude.h"
#include "engine/cameras/culling_group.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

enum class CullingGroupType { STATIC_LONG_RANGE, STATIC_SHORT_RANGE, DYNAMIC };
inline EnumTable Describe(CullingGroupType) {
    using enum CullingGroupType;
    return EnumTable::Of<STATIC_LONG_RANGE, STATIC_SHORT_RANGE, DYNAMIC>();
}

// Lets its object be switched off, with all below it, while it is too far away to matter. Nobody else may switch that
// object.
class Cullable final : public Component {
public:
    float sphereRadius = 0; // of the sphere around all that can be seen of it
    Vector3 sphereOffset{0, 0, 0};
    Ref<SceneObject> replacerObject; // shown from afar
    CullingGroupType cullingGroupType = CullingGroupType::STATIC_LONG_RANGE;

    static void Describe(TypeBuilder<Cullable>& type);

private:
    void OnDestroyed() override; // leaves the brain
};

// Switches cullable objects by their distance from the camera: near ones are on, those a little farther away only while
// they are in view, and far ones give way to their replacers.
class CullingBrain final : public Component {
public:
    static constexpr int order = -600;

    Dictionary<CullingGroupType, std::vector<float>> boundingDistances; // metres, increasing

    // Those of the scene are there when the game has loaded.
    void AddCullable(Ref<Cullable> cullable);
    static void AddMade(const SceneObject& made); // during the game, if it is cullable
    void RemoveCullable(const Ref<Cullable>& cullable);
    void RefreshCullables(CullingGroupType groupType);
    void ProcessCullable(const Ref<Cullable>& cullable, bool isVisible, int distanceBand) const;
    void QueryAllCullables() const;

    static void Describe(TypeBuilder<CullingBrain>& type);

private:
    void OnCreated() override;
    void OnDestroyed() override;

    void OnGameLoaded();
    void GatherCullables();
    void MakeGroup(CullingGroupType groupType);
    void OnCullingGroupStateChanged(const SphereState& state, CullingGroupType groupType) const;

    // A cullable has the same index in its list as its sphere in the group.
    Dictionary<CullingGroupType, std::vector<Ref<Cullable>>> cullables;
    Dictionary<CullingGroupType, std::shared_ptr<CullingGroup>> cullingGroups;
};

} // namespace murkwell
