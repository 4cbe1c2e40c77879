/*
 * Each achievement's state is a number in the preferences under its Android id, and goes from not
 * earned to earned to reported. Setting one stores it as earned first and then tries to report it;
 * it counts as reported once the game services confirm. Reloading, which Init also runs, first
 * takes over what the services already hold as completed, then reports again whatever is still
 * only earned.
 */
#include "platform/achievement_strategy.h"

#include "core/custom_debug.h"
#include "engine/services/game_services.h"
#include "engine/services/preferences.h"
#include "platform/achievement_data.h"
#include "platform/sign_in_manager.h"

namespace murkwell {
namespace {

// These numbers are stored on the device, so reordering them would change the meaning of what is
// already kept.
enum State { NOT_EARNED, EARNED, REPORTED };

std::string KeyOf(const std::string& androidId) { return "achievement_" + androidId; }

State StateOf(const std::string& androidId) { return static_cast<State>(Preferences::GetInt(KeyOf(androidId))); }

void Keep(const std::string& androidId, State state) { Preferences::SetInt(KeyOf(androidId), state); }

} // namespace

Task<void> AndroidAchievementStrategy::Init(std::vector<Asset<AchievementData>> achievements) {
    CustomDebug::Log("Android Achievement Strategy: Init");
    return ReloadAchievements(std::move(achievements));
}

bool AndroidAchievementStrategy::GetAchievement(const AchievementData& achievement) const {
    return StateOf(achievement.androidId) != NOT_EARNED;
}

void AndroidAchievementStrategy::SetAchievement(const AchievementData& achievement, bool earned) {
    CustomDebug::Log("Android Achievement Strategy: Unlocking Achievement ID: " + NameOf(achievement.id) +
                     " Android ID: " + achievement.androidId);
    if (!earned || GetAchievement(achievement)) return;
    // Stored before reporting, so that a report that fails or finds nobody signed in leaves EARNED
    // behind for the next reload.
    Keep(achievement.androidId, EARNED);
    Report(achievement.id, achievement.androidId);
}

Task<void> AndroidAchievementStrategy::ReloadAchievements(std::vector<Asset<AchievementData>> achievements) {
    if (!SignInManager::IsSignedIn()) co_return;
    CustomDebug::Log("Android Achievement Strategy: Reloading Achievements");
    const auto loading = GameServices::Instance()->LoadAchievements();
    const auto loaded = co_await loading;
    // Has to come before the loop below, or achievements completed at the services would be
    // reported again.
    for (const Achievement& known : loaded.value) {
        if (known.isCompleted) Keep(known.id, REPORTED);
    }
    for (const auto& achievement : achievements) {
        if (StateOf(achievement->androidId) == EARNED) Report(achievement->id, achievement->androidId);
    }
}

// The id is taken by value because it is used again after the wait, when the caller's string may
// be gone.
Task<void> AndroidAchievementStrategy::Report(MurkwellAchievementId id, std::string androidId) {
    if (!SignInManager::IsSignedIn()) co_return;
    const auto unlocking = GameServices::Instance()->UnlockAchievement(androidId);
    const bool isUnlocked = co_await unlocking;
    if (isUnlocked) {
        Keep(androidId, REPORTED);
    } else {
        CustomDebug::Log("Android Achievement Strategy: Failed to unlock achievement ID " + NameOf(id) +
                         " Android ID: " + androidId);
    }
}

} // namespace murkwell
