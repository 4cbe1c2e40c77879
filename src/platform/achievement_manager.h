#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/task.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "platform/achievement_id.h"

namespace murkwell {

class AchievementData;
class FishItemData;
class IAchievementStrategy;

// Decides when the player has earned an achievement: when the game tells of something that its conditions look at, by
// some rules of its own, or because somebody awards it by its id. Talks do so with
//     do SetAchievementState("ENDING", true)
class AchievementManager final : public Component {
public:
    Task<void> Init();

    bool GetAchievementState(MurkwellAchievementId id) const;
    bool GetAchievementState(const Asset<AchievementData>& achievement) const;
    void SetAchievementState(MurkwellAchievementId id, bool isEarned);
    void SetAchievementState(const Asset<AchievementData>& achievement, bool isEarned);
    void SetAchievementState(const std::string& id, bool isEarned); // by its name or number
    void EvaluateAchievement(MurkwellAchievementId id);
    void EvaluateAchievement(const Asset<AchievementData>& achievement);

    const std::vector<Asset<AchievementData>>& AllAchievements() const { return allAchievements; }

    static void Describe(TypeBuilder<AchievementManager>& type);

private:
    using enum MurkwellAchievementId;
    struct FishGroup {
        MurkwellAchievementId id; // for all of them
        std::vector<Asset<FishItemData>> fish;
    };

    void OnCreated() override;
    void OnEnabled() override;
    void AddTerminalCommands();

    Asset<AchievementData> GetAchievementData(MurkwellAchievementId id) const;
    void Evaluate(std::initializer_list<MurkwellAchievementId> ids);

    void Subscribe(); // to the events of a new game
    void GroupFish();
    void OnSignInChanged(bool isSignedIn);
    Task<void> Reload();

    void OnUpgradesChanged();
    void OnResearchCompleted();
    void OnPlayerStatsChanged();
    void OnItemInventoryChanged();
    void OnQuestCompleted();
    void OnQuestStepCompleted();
    void OnPlayerDockedToggled();
    void OnItemSold();
    void OnItemDestroyed();
    void OnFishingSpotDepleted();
    void OnFishCaught();
    void OnTrawlNetCatch();
    void OnNodeVisited();
    void OnThreatBanished(bool countsForAchievement);
    void OnPlayerAbilitiesChanged();

    void List() const;
    void Test() const;
    void Get(const ConsoleArguments& arguments) const;
    void Set(const ConsoleArguments& arguments);
    void ClearAll();
    Task<void> TestFinalAchievementAsync();

    std::string achievementDataAssetLabelReference;
    Shared<IAchievementStrategy> achievementStrategy;
    std::vector<Asset<AchievementData>> allAchievements;
    std::vector<FishGroup> fishGroups;
    std::vector<Asset<FishItemData>> allExoticAberrations;
};

} // namespace murkwell
