/*
 * Models items as a tree of definitions, split first by whether an item takes up cells of a grid.
 * Below the spatial items stand, among others, hull damage, equipment and what can be harvested,
 * and each level adds the data its kind needs. Starting values come from the initialisers here and
 * then from the constructors. The kinds differ mainly in data; the one method declared virtual
 * here is GetStartDurability, through which code that knows only a spatial item learns how long it
 * lasts when new.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "boat/zone_enum.h"
#include "core/prelude.h"
#include "core/tuning_enums.h"
#include "engine/assets/object_template.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/decimal.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "engine/objects/shared.h"
#include "engine/render/texture.h"
#include "items/grid_key.h"
#include "items/item_enums.h"

namespace murkwell {

// Names are enough here because these types appear only in references, handles and shared
// pointers. The header of grid layouts declares ItemData in the same way, so neither has to
// include the other. Code that uses their members must include their own headers.
class GameConfigData;
class GridConfiguration;
class QuestData;
struct OwnedItemResearchablePrerequisite;
struct ResearchedItemResearchablePrerequisite;

// What every copy of an item has in common. Owned items name their definition by its id.
class ItemData : public DataAsset {
public:
    // Owned items save this and find their definition through it, so after a change of id the
    // saved copies still carry the old one.
    std::string id;
    LocalisedString itemNameKey;
    LocalisedString itemDescriptionKey;
    bool hasAdditionalNote = false;
    LocalisedString additionalNoteKey;
    LocalisedString itemInsaneTitleKey; // shown instead while the player's sanity is low
    LocalisedString itemInsaneDescriptionKey;
    std::string linkedDialogueNode; // once visited, the next description is shown
    LocalisedString dialogueNodeSpecificDescription;
    // Type and subtype are separate sets of flags, and a search through a grid gives both, as the
    // one for infected fish does with GENERAL and FISH.
    ItemType itemType = ItemType::NONE;
    ItemSubtype itemSubtype = ItemSubtype::NONE;
    Colour tooltipTextColor{0, 0, 0, 0};
    Colour tooltipNotesColor{1, 1, 1, 1};
    Asset<Sprite> itemTypeIcon;
    Asset<ObjectTemplate> harvestParticlePrefab;
    bool overrideHarvestParticleDepth = false;
    float harvestParticleDepthOffset = -3;
    bool flattenParticleShape = false;
    std::vector<ContentPack> contentPacks; // that bring it

    static void Describe(TypeBuilder<ItemData>& type);
};

// Kept in the cabin.
class NonSpatialItemData : public ItemData {
public:
    bool showInCabin = true;

    static void Describe(TypeBuilder<NonSpatialItemData>& type);
};

// Adds a text body to what is kept in the cabin, together with two numbers for order and set.
class MessageItemData final : public NonSpatialItemData {
public:
    LocalisedString messageBodyKey;
    int chronologicalOrder = 0;
    int set = 0;

    static void Describe(TypeBuilder<MessageItemData>& type);
};

// A book that brings a lasting benefit when it has been read.
class ResearchableItemData final : public NonSpatialItemData {
public:
    float daysToResearch = 0;
    ResearchBenefitType researchBenefitType = ResearchBenefitType::FISHING_SUSTAIN;
    float researchBenefitValue = 0;
    LocalisedString completedDescriptionKey;

    static void Describe(TypeBuilder<ResearchableItemData>& type);
};

// Takes up cells of a grid.
class SpatialItemData : public ItemData {
public:
    bool canBeSoldByPlayer = true;
    bool canBeSoldInBulkAction = true;
    Decimal value;
    bool hasSellOverride = false;
    Decimal sellOverrideValue;
    Asset<Sprite> sprite;
    // A key may combine several platforms. GetSprite takes the first entry that overlaps, so keys
    // shouldn't share a platform unless their order is meant to decide.
    Dictionary<Platform, Asset<Sprite>> platformSpecificSpriteOverrides;
    Colour itemColor{65, 65, 65, 255}; // channels from 0 to 255
    bool hasSpecialDiscardAction = false;
    std::string discardPromptOverride;
    // False unless a kind says otherwise: the constructors of engines, lights, fish and rods turn
    // it on.
    bool canBeDiscardedByPlayer = false;
    bool showAlertOnDiscardHold = false;
    bool discardHoldTimeOverride = false;
    float discardHoldTimeSec = 0;
    bool canBeDiscardedDuringQuestPickup = true;
    // Durability can change or be repaired only under DURABILITY; in the other modes
    // SpatialItemInstance reports a maximum of 0.
    DamageMode damageMode = DamageMode::NONE;
    // With INSTALL, the answer of GetCanBeMoved can change during play, as it depends on the
    // player.
    MoveMode moveMode = MoveMode::FREE;
    bool ignoreDamageWhenPlacing = false;
    bool isUnderlayItem = false; // lies under other items
    bool forbidStorageTray = false;
    // Width and height are measured from 0, so a shape should start at 0 on both axes. A cell
    // listed twice would count twice in GetSize.
    std::vector<IntVector2> dimensions; // its cells, seen from its root cell
    float squishFactor = 0;
    std::vector<Shared<OwnedItemResearchablePrerequisite>> itemOwnPrerequisites;
    std::vector<Shared<ResearchedItemResearchablePrerequisite>> researchPrerequisites;
    int researchPointsRequired = 0;
    bool buyableWithoutResearch = false;
    bool researchIsForRecipe = false;
    bool useIntenseAberratedUIShader = false;

    Asset<Sprite> GetSprite() const; // on this platform
    bool GetCanBeMoved() const;      // installed equipment only where the player may move it
    int GetWidth() const;
    int GetHeight() const;
    // Counts the cells really taken, which is less than width times height for a shape with gaps.
    int GetSize() const { return static_cast<int>(dimensions.size()); }
    // Stays 0 for kinds that don't wear; durable and deployable items override it.
    virtual float GetStartDurability() const { return 0; } // in days

    static void Describe(TypeBuilder<SpatialItemData>& type);
};

// A broken cell of the hull.
class DamageItemData final : public SpatialItemData {
public:
    DamageItemData();
    static void Describe(TypeBuilder<DamageItemData>& type);
};

// For things that last a number of days, whether damage wears them or time alone does.
class DurableItemData final : public SpatialItemData {
public:
    // With a value of 3 and a damage mode other than DURABILITY, the item still starts at 3, but
    // its maximum counts as 0 and ChangeDurability leaves it alone.
    float maxDurabilityDays = 0;
    bool displayDurabilityAsPercentage = false;

    // Also where damage doesn't wear it down: ice melts by itself.
    float GetStartDurability() const override { return maxDurabilityDays; }

    static void Describe(TypeBuilder<DurableItemData>& type);
};

class EngineItemData final : public SpatialItemData {
public:
    float speedBonus = 0;

    EngineItemData();
    static void Describe(TypeBuilder<EngineItemData>& type);
};

class GadgetItemData final : public SpatialItemData {
public:
    Decimal effectMagnitude;
    // Says what the magnitude applies to, and is NONE until data sets it.
    GadgetEffect effectType = GadgetEffect::NONE;

    GadgetItemData();
    static void Describe(TypeBuilder<GadgetItemData>& type);
};

class LightItemData final : public SpatialItemData {
public:
    float lumens = 0;
    float range = 0;

    LightItemData();
    static void Describe(TypeBuilder<LightItemData>& type);
};

// Comes out of a harvest spot.
class HarvestableItemData : public SpatialItemData {
public:
    HarvestMinigameType harvestMinigameType = HarvestMinigameType::FISHING_RADIAL;
    int perSpotMin = 1;
    int perSpotMax = 1;
    float harvestItemWeight = 1;
    bool regenHarvestSpotOnDestroy = false;
    HarvestPOICategory harvestPOICategory = HarvestPOICategory::NONE;
    HarvestableType harvestableType = HarvestableType::NONE;
    bool requiresAdvancedEquipment = false;
    HarvestDifficulty harvestDifficulty = HarvestDifficulty::VERY_EASY;
    bool canBeReplacedWithResearchItem = false;
    bool canBeCaughtByRod = false;
    bool canBeCaughtByPot = false;
    bool canBeCaughtByNet = false;
    bool affectedByFishingSustain = true;
    // The flag decides whether minDepth counts. The band's own default, VERY_SHALLOW, is a real
    // band and can't stand for having no limit.
    bool hasMinDepth = false;
    DepthEnum minDepth = DepthEnum::VERY_SHALLOW;
    bool hasMaxDepth = false;
    // Counts up to the deep end of its band, while minDepth counts from the shallow end, so the
    // same band in both covers that whole band.
    DepthEnum maxDepth = DepthEnum::VERY_SHALLOW;
    ZoneEnum zonesFoundIn = ZoneEnum::NONE;

    std::string GetDepthString() const;
    bool CanCatchByDepth(float depth, const GameConfigData& config) const;

    static void Describe(TypeBuilder<HarvestableItemData>& type);
};

// A fish and its aberrations are definitions of the same class, linked in both directions by
// handles.
class FishItemData final : public HarvestableItemData {
public:
    float minSizeCentimeters = 0;
    float maxSizeCentimeters = 0;
    std::vector<Asset<FishItemData>> aberrations;
    // Read by itself in CanBeInfected and by the owned fish; it isn't derived from the links
    // around it, so it has to be set to match them.
    bool isAberration = false;
    Asset<FishItemData> nonAberrationParent;
    int minWorldPhaseRequired = 0;
    bool locationHiddenUntilCaught = false;
    bool day = false;
    bool night = false;
    bool canAppearInBaitBalls = true;
    Asset<QuestData> questCompleteRequired; // before a special bait can bring it
    float baitChanceOverride = -1;
    // Only half of the answer. Use CanBeInfected, which also rules out aberrations: with this true
    // and isAberration true, it still gives false.
    bool canBeInfected = true;
    std::vector<IntVector2> cellsExcludedFromDisplayingInfection;
    float rotCoefficient = 1;
    int vexPhase = 0;

    FishItemData();
    bool CanBeInfected() const { return canBeInfected && !isAberration; }

    static void Describe(TypeBuilder<FishItemData>& type);
};

class RelicItemData final : public HarvestableItemData {
public:
    RelicItemData();
    static void Describe(TypeBuilder<RelicItemData>& type);
};

// Equipment that catches or raises something.
class HarvesterItemData : public SpatialItemData {
public:
    // Empty by default, and filled by a constructor only for MurkwellItemData.
    std::vector<HarvestableType> harvestableTypes;
    bool isAdvancedEquipment = false;
    float aberrationBonus = 0;

    static void Describe(TypeBuilder<HarvesterItemData>& type);

protected:
    // Protected, so a harvester can be made only as one of the derived kinds.
    HarvesterItemData();
};

// Nets and crab pots: they catch by themselves, into a grid of their own.
class DeployableItemData final : public HarvesterItemData {
public:
    float timeBetweenCatchRolls = 0;
    float catchRate = 0;
    // Declared apart from the field of the same name in DurableItemData, as the two classes share
    // only SpatialItemData.
    float maxDurabilityDays = 0;
    Asset<GridConfiguration> gridConfig;
    GridKey gridKey = GridKey::NONE;

    // Unlike DurableItemData, gives the days only when damage wears the item down: a maximum of 5
    // gives 5 under DURABILITY and 0 under NONE.
    float GetStartDurability() const override { return damageMode == DamageMode::DURABILITY ? maxDurabilityDays : 0; }

    static void Describe(TypeBuilder<DeployableItemData>& type);
};

// The salvage crane.
class MurkwellItemData final : public HarvesterItemData {
public:
    MurkwellItemData();
    static void Describe(TypeBuilder<MurkwellItemData>& type);
};

class RodItemData final : public HarvesterItemData {
public:
    float fishingSpeedModifier = 0;

    RodItemData();
    static void Describe(TypeBuilder<RodItemData>& type);
};

} // namespace murkwell
