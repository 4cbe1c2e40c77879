/*
 * Gives the kinds of item their starting values, answers questions derived from their data, and
 * lists their fields for reflection. Constructors run from base to derived, so what a kind sets
 * here replaces the initialisers in the header and can itself be replaced by later assignments.
 * Each Describe lists the fields its own class declares and names its direct base for the rest.
 * The answers about pictures, extents and depths are worked out anew on each call, so they follow
 * changes in the data without any refresh.
 */
#include "items/item_data.h"

#include <algorithm>

#include "boat/player.h"
#include "core/enum_helper.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "items/grid_configuration.h"
#include "items/item_manager.h"
#include "story/quest_data.h"
#include "upgrades/research_prerequisites.h"

namespace murkwell {
namespace {

// Set when the program is built; GetSprite holds it against the platforms of each override.
constexpr Platform thisPlatform = Platform::ANDROID;

// Takes the axis as a pointer to a member, so width and height share one loop. Coordinates count
// from 0, hence the added 1: x values of 0, 1 and 2 give 3. An empty list also gives 1, and
// negative coordinates don't add to the result.
int Extent(const std::vector<IntVector2>& dimensions, int IntVector2::*axis) {
    int largest = 0;
    for (const IntVector2& cell : dimensions) largest = std::max(largest, cell.*axis);
    return largest + 1;
}

// Nobody throws it overboard by a slip: a lost lantern costs the night.
void MakeEquipment(SpatialItemData& item) {
    // The subtype and the permission to discard are left to the constructors that call this.
    item.itemType = ItemType::EQUIPMENT;
    item.showAlertOnDiscardHold = true;
    // Goes together with the seconds below, which are 0 by default.
    item.discardHoldTimeOverride = true;
    item.discardHoldTimeSec = 2;
}

} // namespace

// The first override that overlaps this platform wins, so order matters where two of them cover
// it. One key can stand for several platforms, such as ANDROID and IOS together, 8192 + 16384 =
// 24576. The common sprite is used only when no key overlaps.
Asset<Sprite> SpatialItemData::GetSprite() const {
    for (const auto& [platform, picture] : platformSpecificSpriteOverrides) {
        if (EnumHelper::Overlaps(platform, thisPlatform)) return picture;
    }
    return sprite;
}

// The player is asked only about installed items, so the other modes can be answered without one.
// FREE gives true and NONE gives false.
bool SpatialItemData::GetCanBeMoved() const {
    if (moveMode == MoveMode::INSTALL) return Game().Player->CanMoveInstalledItems;
    return moveMode == MoveMode::FREE;
}

// Width and height describe the box around the shape, not its cells: an L of three cells at (0,
// 0), (0, 1) and (1, 1) is 2 by 2, while GetSize gives 3.
int SpatialItemData::GetWidth() const { return Extent(dimensions, &IntVector2::x); }
int SpatialItemData::GetHeight() const { return Extent(dimensions, &IntVector2::y); }

// The only constructor here that also sets an id, so a damage definition made in code has one from
// the start.
DamageItemData::DamageItemData() {
    id = "dmg";
    canBeDiscardedByPlayer = false;
    itemType = ItemType::DAMAGE;
}

EngineItemData::EngineItemData() {
    MakeEquipment(*this);
    itemSubtype = ItemSubtype::ENGINE;
    canBeDiscardedByPlayer = true;
}

// Leaves canBeDiscardedByPlayer at its default of false, unlike engines and lights, although the
// hold time is set for gadgets too.
GadgetItemData::GadgetItemData() {
    MakeEquipment(*this);
    itemSubtype = ItemSubtype::GADGET;
}

LightItemData::LightItemData() {
    MakeEquipment(*this);
    itemSubtype = ItemSubtype::LIGHT;
    canBeDiscardedByPlayer = true;
}

// Shows the shallow end of the least band and the deep end of the greatest. With bands of 10 to 20
// and 30 to 50, the text runs from 10 to 50. A band the configuration lacks counts as 0, and an
// item without limits gives an empty text.
std::string HarvestableItemData::GetDepthString() const {
    const GameConfigData& config = Config();
    const auto text = [](float depth) { return Items().GetFormattedDepthString(depth); };
    // Both texts are made up front, even for a limit that isn't set; the flags below decide which
    // of them are used.
    const std::string least = text(config.depthBands.GetOr(minDepth, Vector2(0)).x);
    const std::string greatest = text(config.depthBands.GetOr(maxDepth, Vector2(0)).y);
    if (hasMinDepth && hasMaxDepth) return least + " - " + greatest;
    if (hasMinDepth) return least + " +";
    return hasMaxDepth ? "0 - " + greatest : "";
}

// Uses the same ends of the bands as GetDepthString, so the two must change together. Both limits
// are inclusive: with bands of 10 to 20 and 30 to 50, depths of 10, 25 and 50 pass, while 9 and 51
// fail. If the band of a set maximum is missing, nothing deeper than 0 passes.
bool HarvestableItemData::CanCatchByDepth(float depth, const GameConfigData& config) const {
    if (hasMinDepth && depth < config.depthBands.GetOr(minDepth, Vector2(0)).x) return false;
    return !hasMaxDepth || depth <= config.depthBands.GetOr(maxDepth, Vector2(0)).y;
}

FishItemData::FishItemData() {
    itemType = ItemType::GENERAL;
    itemSubtype = ItemSubtype::FISH;
    canBeDiscardedByPlayer = true;
}

RelicItemData::RelicItemData() {
    canBeDiscardedByPlayer = false;
    // The same type that MurkwellItemData puts among its harvestable types; the two have to agree
    // for a relic to match that equipment.
    harvestableType = HarvestableType::MURKWELL;
    itemType = ItemType::GENERAL;
    itemSubtype = ItemSubtype::RELIC;
}

// Runs before the constructors of the derived kinds, which add their subtype. DeployableItemData
// has no constructor of its own, so its subtype stays NONE until something sets it.
HarvesterItemData::HarvesterItemData() { MakeEquipment(*this); }

// The base has already made this equipment, so only what sets it apart remains. The permission to
// discard stays false.
MurkwellItemData::MurkwellItemData() {
    itemSubtype = ItemSubtype::MURKWELL;
    harvestableTypes = {HarvestableType::MURKWELL};
}

// Leaves harvestableTypes empty, so the types a rod can catch have to come from its data.
RodItemData::RodItemData() {
    itemSubtype = ItemSubtype::ROD;
    canBeDiscardedByPlayer = true;
}

void ItemData::Describe(TypeBuilder<ItemData>& type) {
    type.Base<DataAsset>();
    // The compiler checks these names, so a renamed field that is still listed under its old name
    // fails to build. A new field that isn't listed is left out without any error.
    type.Fields<&ItemData::id, &ItemData::itemNameKey, &ItemData::itemDescriptionKey, &ItemData::hasAdditionalNote,
                &ItemData::additionalNoteKey, &ItemData::itemInsaneTitleKey, &ItemData::itemInsaneDescriptionKey,
                &ItemData::linkedDialogueNode, &ItemData::dialogueNodeSpecificDescription, &ItemData::itemType,
                &ItemData::itemSubtype, &ItemData::tooltipTextColor, &ItemData::tooltipNotesColor,
                &ItemData::itemTypeIcon, &ItemData::harvestParticlePrefab, &ItemData::overrideHarvestParticleDepth,
                &ItemData::harvestParticleDepthOffset, &ItemData::flattenParticleShape, &ItemData::contentPacks>();
}

void NonSpatialItemData::Describe(TypeBuilder<NonSpatialItemData>& type) {
    type.Base<ItemData>();
    type.Fields<&NonSpatialItemData::showInCabin>();
}

void MessageItemData::Describe(TypeBuilder<MessageItemData>& type) {
    type.Base<NonSpatialItemData>();
    type.Fields<&MessageItemData::messageBodyKey, &MessageItemData::chronologicalOrder, &MessageItemData::set>();
}

void ResearchableItemData::Describe(TypeBuilder<ResearchableItemData>& type) {
    type.Base<NonSpatialItemData>();
    type.Fields<&ResearchableItemData::daysToResearch, &ResearchableItemData::researchBenefitType,
                &ResearchableItemData::researchBenefitValue, &ResearchableItemData::completedDescriptionKey>();
}

void SpatialItemData::Describe(TypeBuilder<SpatialItemData>& type) {
    // Brings in the fields of ItemData, which therefore must not be listed again below.
    type.Base<ItemData>();
    type.Fields<&SpatialItemData::canBeSoldByPlayer, &SpatialItemData::canBeSoldInBulkAction, &SpatialItemData::value,
                &SpatialItemData::hasSellOverride, &SpatialItemData::sellOverrideValue, &SpatialItemData::sprite,
                &SpatialItemData::platformSpecificSpriteOverrides, &SpatialItemData::itemColor,
                &SpatialItemData::hasSpecialDiscardAction, &SpatialItemData::discardPromptOverride,
                &SpatialItemData::canBeDiscardedByPlayer, &SpatialItemData::showAlertOnDiscardHold,
                &SpatialItemData::discardHoldTimeOverride, &SpatialItemData::discardHoldTimeSec,
                &SpatialItemData::canBeDiscardedDuringQuestPickup, &SpatialItemData::damageMode,
                &SpatialItemData::moveMode, &SpatialItemData::ignoreDamageWhenPlacing, &SpatialItemData::isUnderlayItem,
                &SpatialItemData::forbidStorageTray, &SpatialItemData::dimensions, &SpatialItemData::squishFactor,
                &SpatialItemData::itemOwnPrerequisites, &SpatialItemData::researchPrerequisites,
                &SpatialItemData::researchPointsRequired, &SpatialItemData::buyableWithoutResearch,
                &SpatialItemData::researchIsForRecipe, &SpatialItemData::useIntenseAberratedUIShader>();
}

// Adds no fields, but naming the base still gives damage the fields of spatial items.
void DamageItemData::Describe(TypeBuilder<DamageItemData>& type) { type.Base<SpatialItemData>(); }

// GetStartDurability is computed from maxDurabilityDays, so only the field is listed.
void DurableItemData::Describe(TypeBuilder<DurableItemData>& type) {
    type.Base<SpatialItemData>();
    type.Fields<&DurableItemData::maxDurabilityDays, &DurableItemData::displayDurabilityAsPercentage>();
}

void EngineItemData::Describe(TypeBuilder<EngineItemData>& type) {
    type.Base<SpatialItemData>();
    type.Fields<&EngineItemData::speedBonus>();
}

void GadgetItemData::Describe(TypeBuilder<GadgetItemData>& type) {
    type.Base<SpatialItemData>();
    type.Fields<&GadgetItemData::effectMagnitude, &GadgetItemData::effectType>();
}

void LightItemData::Describe(TypeBuilder<LightItemData>& type) {
    type.Base<SpatialItemData>();
    type.Fields<&LightItemData::lumens, &LightItemData::range>();
}

void HarvestableItemData::Describe(TypeBuilder<HarvestableItemData>& type) {
    type.Base<SpatialItemData>();
    type.Fields<&HarvestableItemData::harvestMinigameType, &HarvestableItemData::perSpotMin,
                &HarvestableItemData::perSpotMax, &HarvestableItemData::harvestItemWeight,
                &HarvestableItemData::regenHarvestSpotOnDestroy, &HarvestableItemData::harvestPOICategory,
                &HarvestableItemData::harvestableType, &HarvestableItemData::requiresAdvancedEquipment,
                &HarvestableItemData::harvestDifficulty, &HarvestableItemData::canBeReplacedWithResearchItem,
                &HarvestableItemData::canBeCaughtByRod, &HarvestableItemData::canBeCaughtByPot,
                &HarvestableItemData::canBeCaughtByNet, &HarvestableItemData::affectedByFishingSustain,
                &HarvestableItemData::hasMinDepth, &HarvestableItemData::minDepth, &HarvestableItemData::hasMaxDepth,
                &HarvestableItemData::maxDepth, &HarvestableItemData::zonesFoundIn>();
}

void FishItemData::Describe(TypeBuilder<FishItemData>& type) {
    type.Base<HarvestableItemData>();
    type.Fields<&FishItemData::minSizeCentimeters, &FishItemData::maxSizeCentimeters, &FishItemData::aberrations,
                &FishItemData::isAberration, &FishItemData::nonAberrationParent, &FishItemData::minWorldPhaseRequired,
                &FishItemData::locationHiddenUntilCaught, &FishItemData::day, &FishItemData::night,
                &FishItemData::canAppearInBaitBalls, &FishItemData::questCompleteRequired,
                &FishItemData::baitChanceOverride, &FishItemData::canBeInfected,
                &FishItemData::cellsExcludedFromDisplayingInfection, &FishItemData::rotCoefficient,
                &FishItemData::vexPhase>();
}

// A relic differs from other harvestables by the values its constructor sets, not by added fields.
void RelicItemData::Describe(TypeBuilder<RelicItemData>& type) { type.Base<HarvestableItemData>(); }

void HarvesterItemData::Describe(TypeBuilder<HarvesterItemData>& type) {
    type.Base<SpatialItemData>();
    type.Fields<&HarvesterItemData::harvestableTypes, &HarvesterItemData::isAdvancedEquipment,
                &HarvesterItemData::aberrationBonus>();
}

void DeployableItemData::Describe(TypeBuilder<DeployableItemData>& type) {
    // The base is the harvester, not the spatial item, so the harvestable types and the aberration
    // bonus come along.
    type.Base<HarvesterItemData>();
    type.Fields<&DeployableItemData::timeBetweenCatchRolls, &DeployableItemData::catchRate,
                &DeployableItemData::maxDurabilityDays, &DeployableItemData::gridConfig,
                &DeployableItemData::gridKey>();
}

void MurkwellItemData::Describe(TypeBuilder<MurkwellItemData>& type) { type.Base<HarvesterItemData>(); }

void RodItemData::Describe(TypeBuilder<RodItemData>& type) {
    type.Base<HarvesterItemData>();
    type.Fields<&RodItemData::fishingSpeedModifier>();
}

} // namespace murkwell
