#pragma once

#include "abilities/ability.h"
#include "engine/math/decimal.h"

namespace engine {
class AudioSource;
}

namespace murkwell {

class DeployableItemData;
class HarvestableItemData;
class OozePatch;
class Player;
class SerializableGrid;
class SpatialItemInstance;

// Drags the installed net behind the boat. It wears out and catches by the time that the boat is under way, into a grid
// of its own. A siphon gathers ooze instead.
class TrawlNetAbility final : public Ability {
public:
    enum class TrawlMode { NONE, TRAWL, TRAWL_OOZE, TRAWL_MATERIAL };

    void OnItemInventoryChanged(Asset<SpatialItemData> spatialItemData) override;
    void RefreshItemCyclingCollection() override;
    void CycleItem(int direction) override;
    int GetItemCount() override;
    bool Activate() override; // once more brings it in
    void Deactivate() override;

    void AddTrawlItem(); // or nothing, as luck and place will have it
    bool CheckCanBeCaughtByThisNet(const HarvestableItemData& item) const;
    AssetReference<AudioClip> GetDeploySFX() const;
    AssetReference<AudioClip> GetCatchSFX() const;
    AssetReference<AudioClip> GetEndSFX() const;
    AssetReference<AudioClip> GetBreakSFX() const;

    void RefreshNetFullness();
    void RefreshDeploymentState();
    void RefreshNetMode(const Asset<DeployableItemData>& net);
    void RefreshTimeUntilNextCatchRoll();
    void RefreshTrawlNetListeners();
    void UpdateOozePassiveSFX(bool isOozeNear);
    void OnOozeGathered(float amount);

    static void Describe(TypeBuilder<TrawlNetAbility>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

    bool HasWorkingNet() const;
    void OnNetsChanged(const std::string& kind);
    void TakeNet(const Shared<SpatialItemInstance>& net);
    void PutOut();
    void Wear();
    void CountDownToCatch();
    void GatherOoze();
    void TellItemCount();
    void OnFinaleVoyageStarted() { isInFinale = true; }
    Asset<HarvestableItemData> ChooseCatch();
    Shared<SpatialItemInstance> MakeCatch(const HarvestableItemData& item) const;
    void Keep(const HarvestableItemData& item, const IntVector3& place);

    Ref<Player> playerRef;
    AssetReference<AudioClip> endSFX, breakSFX, catchSFX, deploySFX, retractSFX;
    Asset<VibrationData> fishAddedVibrationData;
    Asset<SpatialItemData> oozeNetData;
    AssetReference<AudioClip> oozeEndSFX, oozeBreakSFX, oozeDeploySFX, oozeRetractSFX;
    Ref<AudioSource> oozeGatheringActiveAudioSource;
    Ref<AudioSource> oozeGatheringPassiveAudioSource;
    float oozeGatheringChangeModifier = 1; // the share of a change in a second
    Asset<VibrationData> oozeGatheringVibrationData, oozePassiveVibrationData, oozeAddedVibrationData;
    float endSFXVolume = 1;
    float breakSFXVolume = 1;
    float catchSFXVolume = 1;
    Asset<SpatialItemData> materialNetData;
    Asset<VibrationData> materialAddedVibrationData;
    AssetReference<AudioClip> materialNetBreakSFX, materialNetCatchSFX, materialNetDeploySFX, materialNetRetractSFX;

    TrawlMode trawlMode = TrawlMode::NONE;
    Shared<SpatialItemInstance> trawlNetItemInstance; // the installed net
    Asset<DeployableItemData> trawlNetItemData;
    Shared<SerializableGrid> trawlNet; // its catch
    Subscriptions ofNet;
    Ref<OozePatch> currentOozePatch;
    Decimal timeUntilNextCatchRoll; // game days under way
    Decimal change;                 // of this frame
    bool isInFinale = false;
};

} // namespace murkwell
