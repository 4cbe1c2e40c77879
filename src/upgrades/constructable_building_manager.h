#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "docks/dock_enums.h"
#include "engine/assets/asset.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

namespace murkwell {

class QuestStepData;

// What must be there before a building can be brought to a tier.
struct ConstructableBuildingDependencyData {
    BuildingTierId tierId = BuildingTierId::NONE;
    std::vector<BuildingTierId> dependentTierIds;
    int dependentVexWorldPhase = 0; // at least
    std::vector<Asset<QuestStepData>> dependentQuestSteps;

    static void Describe(TypeBuilder<ConstructableBuildingDependencyData>& type);
};

class ConstructableBuildingDependencyConfig final : public DataAsset {
public:
    std::vector<ConstructableBuildingDependencyData> data;

    static void Describe(TypeBuilder<ConstructableBuildingDependencyConfig>& type);
};

// Knows which buildings stand and which can be built now.
class ConstructableBuildingManager final : public Component {
public:
    static constexpr int order = -600; // buildings ask it when they are created

    Asset<ConstructableBuildingDependencyConfig> config;

    bool GetIsBuildingConstructed(BuildingTierId buildingTierId) const;
    bool GetCanBuildingBeConstructed(BuildingTierId buildingTierId) const; // false once it stands
    // Tells the others only when immediate.
    void SetIsBuildingConstructed(BuildingTierId buildingTierId, bool isConstructed, bool immediate);
    void SetIsBuildingConstructed(const std::string& buildingIdString, bool isConstructed, bool immediate);

    static void Describe(TypeBuilder<ConstructableBuildingManager>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void Construct(const ConsoleArguments& arguments);
    void CheckEligibility(const ConsoleArguments& arguments);
};

// Shows a building's models while its tier stands.
class BuildingStateResponder final : public Component {
public:
    BuildingTierId tierId = BuildingTierId::NONE;
    std::vector<Ref<SceneObject>> mainModels;

    void RefreshState();

    static void Describe(TypeBuilder<BuildingStateResponder>& type);

private:
    void OnCreated() override { RefreshState(); }
    void OnEnabled() override;
    void OnBuildingConstructed(BuildingTierId constructedTierId);
};

} // namespace murkwell
