/*
 * Signs in through the phone's game services and remembers how the last attempt ended, which
 * decides whether the next may ask the player.
 */
#include "platform/sign_in_strategy.h"

#include <stdexcept>

namespace murkwell {

bool GoogleSignInStrategy::SignedIn() const {
    const auto services = GameServices::Instance();
    return services && services->IsSignedIn();
}

void GoogleSignInStrategy::Setup() { signInStatus = SignInStatus::CANCELLED; }

Task<void> GoogleSignInStrategy::TrySignInAsync(Callback<> onSignInComplete) {
    while (!GameServices::Instance()) co_await NextFrame();
    // The first attempt is silent. If it ends as CANCELLED the second is interactive; after
    // SUCCESS it would be silent again.
    const bool isInteractive = autoSignInAttempted && signInStatus != SignInStatus::SUCCESS;
    const auto attempt = GameServices::Instance()->SignIn(isInteractive);
    const SignInStatus status = co_await attempt;
    // Stored before the throw, so that an internal error also makes the next attempt interactive.
    signInStatus = status;
    autoSignInAttempted = true;
    if (status == SignInStatus::INTERNAL_ERROR) throw std::runtime_error("GoogleSignInStrategy - Internal Error");
    onSignInComplete();
}

Task<void> GoogleSignInStrategy::TrySignOutAsync(Callback<>) {
    throw std::logic_error("The platform's game services do not support signing out");
}

void GoogleSignInStrategy::OpenAchievements() {
    if (const auto services = GameServices::Instance()) services->ShowAchievements();
}

} // namespace murkwell
