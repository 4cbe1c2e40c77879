/*
 * Declares the concrete conditions and events that quest content is built from. Conditions are
 * asked through Evaluate and look at the game state themselves; events are told the id of an item
 * when something happens to it and answer whether that concerns them. What to compare with sits in
 * public fields, which Describe registers.
 */
#pragma once

#include <string>

#include "docks/dock_enums.h"
#include "story/quest_data.h"

namespace murkwell {

// A declaration is enough, since the type is only named here as the argument of Asset.
class SpatialItemData;

// An aberrant fish on board or in storage.
class AberrantItemInventoryCondition final : public QuestStepCondition {
public:
    bool wantAberration = true; // is kept for content; the condition holds alike

    bool Evaluate() const override;
    static void Describe(TypeBuilder<AberrantItemInventoryCondition>& type);
};

// Holds once this building tier is constructed, and fails while there is no building manager.
class BuildingConstructedCondition final : public QuestStepCondition {
public:
    BuildingTierId buildingTierId{};

    bool Evaluate() const override;
    static void Describe(TypeBuilder<BuildingConstructedCondition>& type);
};

// From this day on.
class DayCondition final : public QuestStepCondition {
public:
    // The default of 0 is already met on day 0.
    int day = 0;

    bool Evaluate() const override;
    static void Describe(TypeBuilder<DayCondition>& type);
};

// Asks about the inventory only; for the trawl net there is ItemNetCondition.
class ItemInventoryCondition final : public QuestStepCondition {
public:
    std::string itemId;

    bool Evaluate() const override;
    static void Describe(TypeBuilder<ItemInventoryCondition>& type);
};

// In the trawl net on board.
class ItemNetCondition final : public QuestStepCondition {
public:
    std::string itemId;

    bool Evaluate() const override;
    static void Describe(TypeBuilder<ItemNetCondition>& type);
};

// The player has had it, and may have sold it since.
class ItemSeenCondition final : public QuestStepCondition {
public:
    std::string itemId;

    bool Evaluate() const override;
    static void Describe(TypeBuilder<ItemSeenCondition>& type);
};

// Exactly this state.
class OtherQuestCondition final : public QuestStepCondition {
public:
    Asset<QuestData> quest;
    // Left at this default, the condition holds as long as the other quest is UNAVAILABLE.
    QuestState state = QuestState::UNAVAILABLE;

    bool Evaluate() const override;
    static void Describe(TypeBuilder<OtherQuestCondition>& type);
};

// Asks whether research was spent at all; SpecificResearchPerformedCondition asks about one item.
class ResearchPerformedCondition final : public QuestStepCondition {
public:
    bool Evaluate() const override;
    static void Describe(TypeBuilder<ResearchPerformedCondition>& type);
};

class SpecificResearchPerformedCondition final : public QuestStepCondition {
public:
    Asset<SpatialItemData> item;

    bool Evaluate() const override;
    static void Describe(TypeBuilder<SpecificResearchPerformedCondition>& type);
};

class DestroyItemEvent final : public QuestStepEvent {
public:
    std::string itemId;

    bool OnItemDestroyed(const std::string& destroyedId) const override { return destroyedId == itemId; }
    static void Describe(TypeBuilder<DestroyItemEvent>& type);
};

// A destroyed item gets false from the base here, so a step that should fail either way needs a
// DestroyItemEvent as well.
class SoldItemEvent final : public QuestStepEvent {
public:
    std::string itemId;

    bool OnItemSold(const std::string& soldId) const override { return soldId == itemId; }
    static void Describe(TypeBuilder<SoldItemEvent>& type);
};

} // namespace murkwell
