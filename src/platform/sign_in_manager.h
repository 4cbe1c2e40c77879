#pragma once

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/events/event.h"
#include "engine/objects/shared.h"
#include "platform/sign_in_strategy.h"

namespace murkwell {

// Knows whether the player is signed in to the platform's game services: the one that cloud saves and achievements
// ask. There is no signing out.
class SignInManager final : public Trackable {
public:
    SignInManager();

    // Sets the services up and signs in without a word, once.
    Task<void> Init();
    // Throws when the services fail. That the player declines is no failure.
    Task<void> SignInAsync();
    Task<void> SignOutAsync();
    void OnSignInPressed() { SignInAsync(); }
    void OnSignOutPressed() { SignOutAsync(); }

    static bool IsSignedIn() { return strategy && strategy->SignedIn(); }
    static void OpenAchievements();
    static inline Event<bool> OnSignInChanged; // after each attempt

private:
    static inline Shared<ISignInStrategy> strategy;
    static inline Shared<ISignInAchievementStrategy> achievementStrategy;
    bool setupComplete = false;
};

} // namespace murkwell
