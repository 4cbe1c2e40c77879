#pragma once

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/objects/component.h"
#include "platform/achievement_id.h"

namespace murkwell {

// Decides when the player has earned an achievement.
class AchievementManager final : public Component {
public:
    Task<void> Init() { co_return; }
    bool GetAchievementState(MurkwellAchievementId /*id*/) const { return false; }
    void EvaluateAchievement(MurkwellAchievementId /*id*/) {}
    void SetAchievementState(MurkwellAchievementId /*id*/, bool /*isEarned*/) {}

    static void Describe(TypeBuilder<AchievementManager>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
