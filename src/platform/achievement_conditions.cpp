/*
 * Answers whether the conditions of achievements are met, from the save, the quests, the dialogue,
 * the player's stats and the achievements already earned. Two templates hold the logic: a list
 * condition asks IsMet() of its members until one fails, and a number condition compares Value()
 * with a target. Both check HasGame() first, save for the list that opts out, since the other
 * overrides ask the running game directly. Progress() makes no such check. The Describe() methods
 * and AddAchievementConditions() make the classes known to reflection.
 */
#include "platform/achievement_conditions.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "boat/player_stats.h"
#include "core/game_manager.h"
#include "engine/math/number_format.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "platform/achievement_manager.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

// One of the four missing is enough for false, as a condition may ask any of them.
bool HasGame() {
    const GameManager& game = Game();
    return game.SaveData() && game.QuestManager && game.DialogueRunner && game.PlayerStats;
}

template <class Number>
bool Compare(const Number& value, const Number& target, NumericalEvaluationMode mode) {
    switch (mode) {
        case NumericalEvaluationMode::GT:
            return value > target;
        case NumericalEvaluationMode::LTE:
            return value <= target;
        case NumericalEvaluationMode::LT:
            return value < target;
        case NumericalEvaluationMode::EQUAL:
            // Exact for floats as well, with no tolerance.
            return value == target;
        // GTE ends up here. A value of 5 against a target of 5 passes for GTE, LTE and EQUAL, and
        // fails for GT and LT.
        default:
            return value >= target;
    }
}

// NumberCondition isn't registered itself, so its two fields are described anew for each class
// built on it, with AchievementCondition as the base.
template <class Condition>
void DescribeNumber(TypeBuilder<Condition>& type) {
    type.template Base<AchievementCondition>();
    type.template Field<&Condition::target>("target");
    type.template Field<&Condition::evaluationMode>("evaluationMode");
}

} // namespace

template <class Member>
bool ListCondition<Member>::Evaluate() const {
    // The game is checked first so that IsMet() isn't called without what it asks. Past that check
    // an empty list counts as met, since all_of finds nothing that fails.
    return (HasGame() || !NeedsGame()) &&
           std::ranges::all_of(Members(), [this](const Member& member) { return IsMet(member); });
}

template <class Member>
std::string ListCondition<Member>::Progress() const {
    // Counts the whole list where Evaluate() stops at the first miss: three quests with two
    // completed give "2 / 3".
    const auto met = std::ranges::count_if(Members(), [this](const Member& member) { return IsMet(member); });
    return std::to_string(met) + " / " + std::to_string(Members().size());
}

template <class Number>
bool NumberCondition<Number>::Evaluate() const {
    // Value() runs only if the game is there, as the left side is tried first.
    return HasGame() && Compare(Value(), target, evaluationMode);
}

template <class Number>
std::string NumberCondition<Number>::Progress() const {
    // The mode isn't shown, so only the result that Print() writes in front tells whether the
    // target is met.
    return FormatNumber(Value()) + " / " + FormatNumber(target);
}

bool AchievementEarnedCondition::IsMet(const Asset<AchievementData>& achievement) const {
    // GetAchievementState() answers false while the manager has no strategy yet, so an early
    // question reads as not earned.
    return Game().AchievementManager->GetAchievementState(achievement);
}
bool NodeVisitedCondition::IsMet(const std::string& nodeName) const { return Runner().GetHasVisitedNode(nodeName); }
bool QuestCompleteCondition::IsMet(const Asset<QuestData>& quest) const {
    // Quests and their steps are looked up by the asset's name, so renaming an asset changes what
    // is asked for.
    return Quests().IsQuestCompleted(quest->name);
}
bool QuestStepCompleteCondition::IsMet(const Asset<QuestStepData>& questStep) const {
    return Quests().GetIsQuestStepCompleted(questStep->name);
}
bool UpgradeOwnedCondition::IsMet(const Asset<UpgradeData>& upgrade) const {
    return Record().GetIsUpgradeOwned(*upgrade);
}
bool AbilityOwnedCondition::IsMet(const Asset<AbilityData>& ability) const {
    // Abilities go by their abilityKey and not by the asset's name.
    return Record().HasUnlockedAbility(ability->abilityKey);
}
bool ResearchCompleteCondition::IsMet(const Asset<SpatialItemData>& item) const {
    return Record().GetIsItemResearched(*item);
}
// A key that isn't in the save reads as false, so with state at false it is met without having
// been written.
bool BoolCondition::IsMet(const std::string& key) const { return Record().GetBoolVariable(key, false) == state; }

float EngineSpeedCondition::Value() const { return Game().PlayerStats->MovementSpeedModifier(); }
float FishingSpeedCondition::Value() const { return Game().PlayerStats->FishingSpeedModifier(); }
float LightStrengthCondition::Value() const { return Game().PlayerStats->LightLumens; }
// A missing key reads as 0 in these three: with LT and a target of 1, a key not yet written
// already passes.
int IntCondition::Value() const { return Record().GetIntVariable(key, 0); }
float FloatCondition::Value() const { return Record().GetFloatVariable(key, 0); }
Decimal DecimalCondition::Value() const { return Record().GetDecimalVariable(key, 0); }

void AchievementEarnedCondition::Describe(TypeBuilder<AchievementEarnedCondition>& type) {
    type.Base<AchievementCondition>();
    type.Fields<&AchievementEarnedCondition::achievements>();
}
void NodeVisitedCondition::Describe(TypeBuilder<NodeVisitedCondition>& type) {
    type.Base<AchievementCondition>();
    type.Fields<&NodeVisitedCondition::nodeNames>();
}
void QuestCompleteCondition::Describe(TypeBuilder<QuestCompleteCondition>& type) {
    type.Base<AchievementCondition>();
    type.Fields<&QuestCompleteCondition::quests>();
}
void QuestStepCompleteCondition::Describe(TypeBuilder<QuestStepCompleteCondition>& type) {
    type.Base<AchievementCondition>();
    type.Fields<&QuestStepCompleteCondition::questSteps>();
}
void UpgradeOwnedCondition::Describe(TypeBuilder<UpgradeOwnedCondition>& type) {
    type.Base<AchievementCondition>();
    type.Fields<&UpgradeOwnedCondition::upgrades>();
}
void AbilityOwnedCondition::Describe(TypeBuilder<AbilityOwnedCondition>& type) {
    type.Base<AchievementCondition>();
    type.Fields<&AbilityOwnedCondition::abilities>();
}
void ResearchCompleteCondition::Describe(TypeBuilder<ResearchCompleteCondition>& type) {
    type.Base<AchievementCondition>();
    type.Fields<&ResearchCompleteCondition::items>();
}
void BoolCondition::Describe(TypeBuilder<BoolCondition>& type) {
    type.Base<AchievementCondition>();
    type.Fields<&BoolCondition::keys, &BoolCondition::state>();
}
void EngineSpeedCondition::Describe(TypeBuilder<EngineSpeedCondition>& type) { DescribeNumber(type); }
void FishingSpeedCondition::Describe(TypeBuilder<FishingSpeedCondition>& type) { DescribeNumber(type); }
void LightStrengthCondition::Describe(TypeBuilder<LightStrengthCondition>& type) { DescribeNumber(type); }
// The key comes on top of the two fields from DescribeNumber(), here and in the next two.
void IntCondition::Describe(TypeBuilder<IntCondition>& type) {
    DescribeNumber(type);
    type.Fields<&IntCondition::key>();
}
void FloatCondition::Describe(TypeBuilder<FloatCondition>& type) {
    DescribeNumber(type);
    type.Fields<&FloatCondition::key>();
}
void DecimalCondition::Describe(TypeBuilder<DecimalCondition>& type) {
    DescribeNumber(type);
    type.Fields<&DecimalCondition::key>();
}

// A new condition class needs its line here as well; Print() gets the name that it writes from
// Types.
void AddAchievementConditions() {
    Types::Add<AchievementCondition>();
    Types::Add<AbilityOwnedCondition>();
    Types::Add<AchievementEarnedCondition>();
    Types::Add<BoolCondition>();
    Types::Add<DecimalCondition>();
    Types::Add<EngineSpeedCondition>();
    Types::Add<FishingSpeedCondition>();
    Types::Add<FloatCondition>();
    Types::Add<IntCondition>();
    Types::Add<LightStrengthCondition>();
    Types::Add<NodeVisitedCondition>();
    Types::Add<QuestCompleteCondition>();
    Types::Add<QuestStepCompleteCondition>();
    Types::Add<ResearchCompleteCondition>();
    Types::Add<UpgradeOwnedCondition>();
}

} // namespace murkwell
