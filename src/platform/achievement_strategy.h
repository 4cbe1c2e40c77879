#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/task.h"
#include "platform/achievement_id.h"

namespace murkwell {

class AchievementData;

// Where earned achievements are kept.
class IAchievementStrategy {
public:
    virtual ~IAchievementStrategy() = default;

    virtual Task<void> Init(std::vector<Asset<AchievementData>> achievements) = 0;
    virtual bool GetAchievement(const AchievementData& achievement) const = 0;
    virtual void SetAchievement(const AchievementData& achievement, bool earned) = 0;
    // After signing in.
    virtual Task<void> ReloadAchievements(std::vector<Asset<AchievementData>> achievements) = 0;
};

// Keeps them on this device, and reports each to the game services once: at once, or after the next signing in. They
// can't be taken back.
class AndroidAchievementStrategy final : public Trackable, public IAchievementStrategy {
public:
    Task<void> Init(std::vector<Asset<AchievementData>> achievements) override;
    bool GetAchievement(const AchievementData& achievement) const override;
    void SetAchievement(const AchievementData& achievement, bool earned) override;
    Task<void> ReloadAchievements(std::vector<Asset<AchievementData>> achievements) override;

private:
    Task<void> Report(MurkwellAchievementId id, std::string androidId);
};

} // namespace murkwell
