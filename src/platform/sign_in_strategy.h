#pragma once

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/events/callback.h"
#include "engine/services/game_services.h"

namespace murkwell {

// How players sign in on one platform.
class ISignInStrategy {
public:
    virtual ~ISignInStrategy() = default;

    virtual bool SignedIn() const = 0;
    virtual void Setup() = 0;
    // An attempt that ends without an internal error is complete.
    virtual Task<void> TrySignInAsync(Callback<> onSignInComplete) = 0;
    virtual Task<void> TrySignOutAsync(Callback<> onSignOutComplete) = 0;
};

class ISignInAchievementStrategy {
public:
    virtual ~ISignInAchievementStrategy() = default;

    virtual void OpenAchievements() = 0;
};

// The game services of phones. The first attempt is silent; after one that did not succeed the player is asked.
class GoogleSignInStrategy final : public Trackable, public ISignInStrategy, public ISignInAchievementStrategy {
public:
    bool SignedIn() const override;
    void Setup() override;
    Task<void> TrySignInAsync(Callback<> onSignInComplete) override;
    Task<void> TrySignOutAsync(Callback<> onSignOutComplete) override;
    void OpenAchievements() override;

private:
    bool autoSignInAttempted = false;
    SignInStatus signInStatus = SignInStatus::CANCELLED;
};

} // namespace murkwell
