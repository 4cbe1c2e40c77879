/*
 * Holds the sign-in strategy and tells listeners the state after an attempt completes. Init sets
 * the strategy up before the first attempt.
 */
#include "platform/sign_in_manager.h"

#include "core/custom_debug.h"

namespace murkwell {

SignInManager::SignInManager() {
    const auto services = MakeShared<GoogleSignInStrategy>();
    // Both pointers share one object, so achievements and sign-in use the same services.
    strategy = services;
    achievementStrategy = services;
}

Task<void> SignInManager::Init() {
    if (setupComplete) co_return;
    // Set before the wait, so a second call during the first attempt returns at once.
    setupComplete = true;
    strategy->Setup();
    const auto signingIn = SignInAsync();
    co_await signingIn;
}

Task<void> SignInManager::SignInAsync() {
    CustomDebug::EditorLog("[SignInManager] SignInAsync()");
    // Runs after a declined attempt too, and then raises false.
    const Callback<> tell{this, [] { OnSignInChanged.Raise(IsSignedIn()); }};
    const auto attempt = strategy->TrySignInAsync(tell);
    co_await attempt;
}

Task<void> SignInManager::SignOutAsync() {
    try {
        const Callback<> tell{this, [] { OnSignInChanged.Raise(IsSignedIn()); }};
        const auto attempt = strategy->TrySignOutAsync(tell);
        co_await attempt;
    } catch (const std::exception& error) {
        CustomDebug::EditorLog(std::string("[SignInManager] SignOutAsync threw exception ") + error.what());
    }
}

void SignInManager::OpenAchievements() {
    if (achievementStrategy) achievementStrategy->OpenAchievements();
}

} // namespace murkwell
