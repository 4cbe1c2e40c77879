/*
 * Keeps the boat's derived figures in public fields that other code reads directly. The equipment
 * fields are rewritten together, and so are the researched ones, so a value written to them from
 * outside lasts only until the next recalculation. AttachedMonsterCount and
 * OozeMovementSpeedModifier are different: no recalculation touches them.
 */
#pragma once

#include "core/prelude.h"
#include "core/tuning_enums.h"
#include "engine/math/decimal.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "items/item_enums.h"

namespace murkwell {

class GridObject;
class SpatialItemInstance;

// What equipment, books and the hull make of the boat. Worked out anew whenever one of them changes.
class PlayerStats final : public Component {
public:
    static constexpr int order = -950;

    int DamageThreshold = 0; // hits that the hull takes
    int AttachedMonsterCount = 0;

    // Includes the configured base speed, so it is a speed and not a factor around 1.
    float EquipmentMovementSpeedModifier = 0;
    float ResearchedMovementSpeedModifier = 0;
    // A plain factor; 1 leaves the speed unchanged.
    float OozeMovementSpeedModifier = 1;
    float EquipmentFishingSpeedModifier = 0;
    float ResearchedFishingSpeedModifier = 0;
    float EquipmentAberrationCatchModifier = 0;
    float ResearchedAberrationCatchModifier = 0;
    float LightLumens = 0;
    float LightRange = 0;
    float SanityModifier = 0; // by light
    // Holds the whole factor, unlike the other researched values, where 0 means no benefit.
    float ResearchedBarteringModifier = 1;
    float ResearchedFishingSustainModifier = 0;
    float ResearchedSanityModifier = 0;
    float ResearchedEquipmentMaintenanceModifier = 0;

    // Sums of undamaged gadgets by effect, without the 1 that GetGadgetModifierForType adds.
    Dictionary<GadgetEffect, Decimal> gadgetMagnitudes;
    Set<HarvestableType> HarvestableTypes;
    Set<HarvestableType> AdvancedHarvestableTypes;

    float MovementSpeedModifier() const;
    float AttachedMonsterMovementSpeedFactor() const;
    float FishingSpeedModifier() const;
    float MinigameFishingSpeedModifier() const;
    float MurkwellingSpeedModifier() const;
    float TotalAberrationCatchModifier() const {
        return EquipmentAberrationCatchModifier + ResearchedAberrationCatchModifier;
    }
    Decimal GetGadgetModifierForType(GadgetEffect effectType) const; // 1 without such gadgets
    bool GetHasEquipmentForHarvestType(HarvestableType hType, bool requireAdvancedHarvestType) const;

    void CalculateAllStats();
    // Not part of CalculateAllStats.
    void CalculateDamageThreshold();
    void AttachMonsterToPlayer();
    // Must be paired with an earlier AttachMonsterToPlayer, as nothing stops the count at 0. It
    // raises no event.
    void RemoveMonsterFromPlayer() { --AttachedMonsterCount; }

    static void Describe(TypeBuilder<PlayerStats>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    void CalculateEquipmentStats();
    void CalculateGadgets();
    void CalculateFishingGear();
    void CalculateEngines();
    void CalculateLights();
    void CalculateResearchedBenefits();

    void OnItemAdded(Shared<SpatialItemInstance> item, bool belongsToPlayer);
    void OnItemMoved(Ref<GridObject> gridObject);
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result);
};

} // namespace murkwell
