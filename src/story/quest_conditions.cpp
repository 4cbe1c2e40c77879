/*
 * Answers the yes-or-no questions on which quest offers and steps depend, by reading the game
 * state at the moment of asking. No Evaluate here stores its answer, so a condition that held can
 * fail later, for instance when an item leaves the inventory. The Describe functions register each
 * type's fields on top of those of its base, so shared settings such as silent come along.
 */
#include "story/quest_conditions.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "story/item_counts.h"
#include "story/quest_manager.h"
#include "upgrades/constructable_building_manager.h"

namespace murkwell {

// One fish for which IsAberrant holds is enough; the pointer to the member serves as the filter.
bool AberrantItemInventoryCondition::Evaluate() const {
    return ItemCounts::FishAnywhere(&FishItemInstance::IsAberrant) > 0;
}
bool BuildingConstructedCondition::Evaluate() const {
    // The manager can be absent, and then no building counts as constructed.
    const auto& buildings = Game().ConstructableBuildingManager;
    return buildings && buildings->GetIsBuildingConstructed(buildingTierId);
}
// With day at 5 this is false on day 4 and true on day 5 and after.
bool DayCondition::Evaluate() const { return Clock().Day >= day; }
bool ItemInventoryCondition::Evaluate() const { return ItemCounts::InInventory(itemId) > 0; }
bool ItemNetCondition::Evaluate() const { return ItemCounts::InTrawlNet(itemId) > 0; }
bool ItemSeenCondition::Evaluate() const { return Record().historyOfItemsOwned.Contains(itemId); }
// The quest is looked up by the name of its asset, which is dereferenced, so quest has to be set.
bool OtherQuestCondition::Evaluate() const { return Quests().GetQuestStateById(quest->name) == state; }
// A save that lacks the variable counts as no research done, through the default of false.
bool ResearchPerformedCondition::Evaluate() const { return Record().GetBoolVariable("has-spent-research", false); }
bool SpecificResearchPerformedCondition::Evaluate() const { return Record().GetIsItemResearched(*item); }

void AberrantItemInventoryCondition::Describe(TypeBuilder<AberrantItemInventoryCondition>& type) {
    type.Base<QuestStepCondition>();
    type.Fields<&AberrantItemInventoryCondition::wantAberration>();
}

void BuildingConstructedCondition::Describe(TypeBuilder<BuildingConstructedCondition>& type) {
    type.Base<QuestStepCondition>();
    type.Fields<&BuildingConstructedCondition::buildingTierId>();
}

void DayCondition::Describe(TypeBuilder<DayCondition>& type) {
    type.Base<QuestStepCondition>();
    type.Fields<&DayCondition::day>();
}

void ItemInventoryCondition::Describe(TypeBuilder<ItemInventoryCondition>& type) {
    type.Base<QuestStepCondition>();
    type.Fields<&ItemInventoryCondition::itemId>();
}

void ItemNetCondition::Describe(TypeBuilder<ItemNetCondition>& type) {
    type.Base<QuestStepCondition>();
    type.Fields<&ItemNetCondition::itemId>();
}

void ItemSeenCondition::Describe(TypeBuilder<ItemSeenCondition>& type) {
    type.Base<QuestStepCondition>();
    type.Fields<&ItemSeenCondition::itemId>();
}

void OtherQuestCondition::Describe(TypeBuilder<OtherQuestCondition>& type) {
    type.Base<QuestStepCondition>();
    type.Fields<&OtherQuestCondition::quest, &OtherQuestCondition::state>();
}

// There are no fields of its own here, so only those of the base are registered.
void ResearchPerformedCondition::Describe(TypeBuilder<ResearchPerformedCondition>& type) {
    type.Base<QuestStepCondition>();
}

void SpecificResearchPerformedCondition::Describe(TypeBuilder<SpecificResearchPerformedCondition>& type) {
    type.Base<QuestStepCondition>();
    type.Fields<&SpecificResearchPerformedCondition::item>();
}

void DestroyItemEvent::Describe(TypeBuilder<DestroyItemEvent>& type) {
    type.Base<QuestStepEvent>();
    type.Fields<&DestroyItemEvent::itemId>();
}

void SoldItemEvent::Describe(TypeBuilder<SoldItemEvent>& type) {
    type.Base<QuestStepEvent>();
    type.Fields<&SoldItemEvent::itemId>();
}

} // namespace murkwell
