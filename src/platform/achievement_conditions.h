/*
 * Gives the kinds of condition that an achievement can list, in two families. ListCondition is for
 * things that must all be so: a subclass supplies the list and the test for one member.
 * NumberCondition is for a value held against a target: a subclass supplies the value. Evaluate()
 * and Progress() stay in the two templates, and the public fields of the subclasses are the data
 * that Describe() hands to reflection.
 */
#pragma once

#include "platform/achievement_data.h"

namespace murkwell {

// The lists hold Asset handles to these, so the names are enough here; the .cpp includes the whole
// types.
class AbilityData;
class QuestData;
class QuestStepData;
class SpatialItemData;
class UpgradeData;

// All of a list. Without a game, nothing of one is so.
template <class Member>
class ListCondition : public AchievementCondition {
public:
    // The bodies stand in the .cpp. A list of a new Member type has to be instantiated there, or
    // it won't link.
    bool Evaluate() const override;

protected:
    std::string Progress() const override;
    // Returned by reference and read more than once in a call, so it has to be a stored list and
    // not one built for the occasion.
    virtual const std::vector<Member>& Members() const = 0;
    // Evaluate() calls this after its check for a game, Progress() without one.
    virtual bool IsMet(const Member& member) const = 0;
    // False lets Evaluate() go on to IsMet() when HasGame() fails.
    virtual bool NeedsGame() const { return true; }
};

class AchievementEarnedCondition final : public ListCondition<Asset<AchievementData>> {
public:
    std::vector<Asset<AchievementData>> achievements;

    static void Describe(TypeBuilder<AchievementEarnedCondition>& type);

private:
    const std::vector<Asset<AchievementData>>& Members() const override { return achievements; }
    bool IsMet(const Asset<AchievementData>& achievement) const override;
    // The state comes from the achievement manager's strategy and not from the save, so no running
    // game is needed.
    bool NeedsGame() const override { return false; }
};

class NodeVisitedCondition final : public ListCondition<std::string> {
public:
    std::vector<std::string> nodeNames;

    static void Describe(TypeBuilder<NodeVisitedCondition>& type);

private:
    const std::vector<std::string>& Members() const override { return nodeNames; }
    bool IsMet(const std::string& nodeName) const override;
};

class QuestCompleteCondition final : public ListCondition<Asset<QuestData>> {
public:
    std::vector<Asset<QuestData>> quests;

    static void Describe(TypeBuilder<QuestCompleteCondition>& type);

private:
    const std::vector<Asset<QuestData>>& Members() const override { return quests; }
    bool IsMet(const Asset<QuestData>& quest) const override;
};

// Asks after single steps, so it can be met while the quest itself is still open.
class QuestStepCompleteCondition final : public ListCondition<Asset<QuestStepData>> {
public:
    std::vector<Asset<QuestStepData>> questSteps;

    static void Describe(TypeBuilder<QuestStepCompleteCondition>& type);

private:
    const std::vector<Asset<QuestStepData>>& Members() const override { return questSteps; }
    bool IsMet(const Asset<QuestStepData>& questStep) const override;
};

class UpgradeOwnedCondition final : public ListCondition<Asset<UpgradeData>> {
public:
    std::vector<Asset<UpgradeData>> upgrades;

    static void Describe(TypeBuilder<UpgradeOwnedCondition>& type);

private:
    const std::vector<Asset<UpgradeData>>& Members() const override { return upgrades; }
    bool IsMet(const Asset<UpgradeData>& upgrade) const override;
};

class AbilityOwnedCondition final : public ListCondition<Asset<AbilityData>> {
public:
    std::vector<Asset<AbilityData>> abilities;

    static void Describe(TypeBuilder<AbilityOwnedCondition>& type);

private:
    const std::vector<Asset<AbilityData>>& Members() const override { return abilities; }
    bool IsMet(const Asset<AbilityData>& ability) const override;
};

class ResearchCompleteCondition final : public ListCondition<Asset<SpatialItemData>> {
public:
    std::vector<Asset<SpatialItemData>> items;

    static void Describe(TypeBuilder<ResearchCompleteCondition>& type);

private:
    const std::vector<Asset<SpatialItemData>>& Members() const override { return items; }
    bool IsMet(const Asset<SpatialItemData>& item) const override;
};

// Named values of the save that are all so.
class BoolCondition final : public ListCondition<std::string> {
public:
    std::vector<std::string> keys;
    // One value for all the keys. An achievement that needs some true and others false takes two
    // of these conditions.
    bool state = false;

    static void Describe(TypeBuilder<BoolCondition>& type);

private:
    const std::vector<std::string>& Members() const override { return keys; }
    bool IsMet(const std::string& key) const override;
};

// Compare() treats a mode that it has no case for as GTE, so a new one has to be added there and
// to the table below.
enum class NumericalEvaluationMode { GTE, GT, LTE, LT, EQUAL };
inline EnumTable Describe(NumericalEvaluationMode) {
    using enum NumericalEvaluationMode;
    return EnumTable::Of<GTE, GT, LTE, LT, EQUAL>();
}

// A number of the game beside a target.
template <class Number>
class NumberCondition : public AchievementCondition {
public:
    // Zero for int and float unless set; with GTE, a value of 0 then passes already.
    Number target{};
    NumericalEvaluationMode evaluationMode = NumericalEvaluationMode::GTE;

    bool Evaluate() const override;

protected:
    std::string Progress() const override;
    // Asked afresh at each call and not stored, so Evaluate() and Progress() show the state of the
    // moment.
    virtual Number Value() const = 0;
};

// The three conditions on stats need no key: Value() names the one figure that each reads.
class EngineSpeedCondition final : public NumberCondition<float> {
public:
    static void Describe(TypeBuilder<EngineSpeedCondition>& type);

private:
    float Value() const override;
};

class FishingSpeedCondition final : public NumberCondition<float> {
public:
    static void Describe(TypeBuilder<FishingSpeedCondition>& type);

private:
    float Value() const override;
};

class LightStrengthCondition final : public NumberCondition<float> {
public:
    static void Describe(TypeBuilder<LightStrengthCondition>& type);

private:
    float Value() const override;
};

// The next ones look at a named value of the save.
class IntCondition final : public NumberCondition<int> {
public:
    std::string key;

    static void Describe(TypeBuilder<IntCondition>& type);

private:
    int Value() const override;
};

class FloatCondition final : public NumberCondition<float> {
public:
    std::string key;

    static void Describe(TypeBuilder<FloatCondition>& type);

private:
    float Value() const override;
};

// Compares as Decimal throughout, target included, without a step through float.
class DecimalCondition final : public NumberCondition<Decimal> {
public:
    std::string key;

    static void Describe(TypeBuilder<DecimalCondition>& type);

private:
    Decimal Value() const override;
};

// Registers AchievementCondition and the fourteen final classes above; the two templates aren't
// registered.
void AddAchievementConditions();

} // namespace murkwell
