#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

namespace murkwell {

class BoatModelProxy;
class Dock;
class DockPOIHandler;
class Harvester;
class HarvestZoneDetector;
class PlayerCollider;
class PlayerCollisionAudio;
class PlayerController;
class PlayerDepthMonitor;
class PlayerSanity;
class PlayerTeleport;
class PlayerZoneDetector;
class SanityModifierDetector;
class UpgradeData;
class VibrationData;

// The boat: whether it lives and where it is docked, its parts, the model of its hull, and what hits do to it.
class Player final : public Component {
public:
    static constexpr int order = -800;

    bool IsAlive = true; // once lost, it stays so
    bool IsDocked = false;
    bool IsFishing = false;             // a harvest minigame runs
    bool CanMoveInstalledItems = false; // the open screen allows it
    bool IsGodModeEnabled = false;      // the boat can't be lost
    bool IsImmuneModeEnabled = false;   // hits do no damage
    Ref<murkwell::Dock> CurrentDock;
    Ref<murkwell::Dock> PreviousDock;

    Ref<murkwell::BoatModelProxy> BoatModelProxy; // of the hull that is shown
    Ref<PlayerController> Controller;
    Ref<PlayerSanity> Sanity;
    Ref<murkwell::SanityModifierDetector> SanityModifierDetector;
    Ref<DockPOIHandler> Docker;
    Ref<murkwell::Harvester> Harvester;
    Ref<murkwell::HarvestZoneDetector> HarvestZoneDetector;
    Ref<murkwell::PlayerZoneDetector> PlayerZoneDetector;
    Ref<Transform> ColliderCenter;
    Ref<Transform> DevilsSpineMonsterAttachPoint;
    Ref<murkwell::PlayerCollisionAudio> PlayerCollisionAudio;
    Ref<murkwell::PlayerDepthMonitor> PlayerDepthMonitor;
    Ref<murkwell::PlayerTeleport> PlayerTeleport;
    Ref<PlayerCollider> Collider;
    Ref<SceneObject> playerEngineAudio;
    std::vector<AssetReference<ObjectTemplate>> allBoatModelProxies; // by hull tier, from 1 on

    Asset<VibrationData> SafeCollisionVibration, FastCollisionVibration, EnemyAttackVibration;
    Asset<VibrationData> FishingBlipVibration, FishingSuccessVibration, FishingFailVibration;
    Asset<VibrationData> MurkwellingContinuousVibration, MurkwellingSwitchLaneVibration;
    Asset<VibrationData> MurkwellingSuccessVibration, MurkwellingFailVibration;
    Asset<VibrationData> SlowBoatVibration, MediumBoatVibration, FastBoatVibration;
    Asset<VibrationData> SlowCollisionVibration, MediumCollisionVibration;

    int RemainingHealth() const; // hits until the boat sinks
    bool IsBelowInsaneTooltipThreshold() const;

    void Dock(Ref<murkwell::Dock> dock, int dockSlotIndex, bool updateSave);
    // Saves while the boat still lies at the dock, and then lets it go.
    void Undock();
    void Die();
    void IgnoreDamage(); // from now on, for the last voyage

    void AdjustHullToTier(int tier);
    void LoadBoat(const AssetReference<ObjectTemplate>& address);
    void ToggleBoatModel(bool enabled);
    void ToggleBoatEngineAudio(bool enabled);

    static void Describe(TypeBuilder<Player>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

    void TakeBoatModel(Ref<SceneObject> model);
    void OnUndockSaveComplete();
    void OnUpgradesChanged(Asset<UpgradeData> upgradeData);
    void OnPlayerDamageChanged();
    void OnActivelyHarvestingChanged(bool isHarvesting) { IsFishing = isHarvesting; }
    void OnCollision();
    void OnSafeCollision();
    void OnCollisionVibration(bool isMonster);

    void SetGodMode(const ConsoleArguments& arguments);
    void SetImmuneMode(const ConsoleArguments& arguments);
    void UnlockDestination(const ConsoleArguments& arguments);
    void ListDestinations();
    void SetIcebreaker(const ConsoleArguments& arguments);

    InstanceHandle boatModel;
    InstanceHandle loadingBoatModel;
    bool hasRequestedUndockSave = false;
};

} // namespace murkwell
