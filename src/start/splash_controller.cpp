/*
 * Plays the splash scene as one routine, started when the component is enabled. It raises the
 * loading screen, waits until the async managers have loaded, lowers the screen again, fades the
 * logo and the legal text in and out, and asks the scene loader for startup. Each step is awaited,
 * so the next scene isn't requested while a fade still runs.
 */
#include "start/splash_controller.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/reflection/type_builder.h"
#include "start/loading_screen.h"
#include "start/scene_loader.h"

namespace murkwell {

void SplashController::OnEnabled() { StartRoutine(Init()); }

Routine SplashController::Init() {
    Game().Loader->LoadingScreen->Fade(true, true);
    CustomDebug::EditorLog("[SplashController] Init() waiting for async managers.");
    while (!Game().HasLoadedAsyncManagers) co_await NextFrame();
    // The managers can be ready before the cover's own fade has ended, so that is awaited too
    // before the opposite fade begins.
    co_await WaitForLoadingScreen();
    Game().Loader->LoadingScreen->Fade(false, true);
    co_await WaitForLoadingScreen();
    // With a banked id the logos are skipped.
    if (!Game().hasBankedId()) co_await BeginSplashAnimation();
    Game().Loader->LoadStartupFromSplash();
}

Routine SplashController::WaitForLoadingScreen() {
    while (!Game().Loader->LoadingScreen->HasAnimatedLoadingScreen()) co_await NextFrame();
}

Routine SplashController::BeginSplashAnimation() {
    constexpr float legalFadeDuration = 0.35f;
    co_await Fade(oarwrightLogoCanvasGroup, 1, logoFadeDuration);
    co_await Fade(legalCanvasGroup, 1, legalFadeDuration);
    co_await Seconds(logoHoldDuration);
    co_await Fade(oarwrightLogoCanvasGroup, 0, logoFadeDuration);
    co_await Fade(legalCanvasGroup, 0, legalFadeDuration);
    co_await NextFrame();
}

Routine SplashController::Fade(Ref<CanvasGroup> group, float alpha, float duration) {
    if (alpha > 0) CustomDebug::EditorLog("FadeIn Start: " + group->Name());
    const Wait faded = TweenAlpha(*group, alpha, duration);
    co_await faded;
}

void SplashController::Describe(TypeBuilder<SplashController>& type) {
    type.Base<Component>();
    type.Fields<&SplashController::oarwrightLogoCanvasGroup, &SplashController::legalCanvasGroup,
                &SplashController::logoFadeDuration, &SplashController::logoHoldDuration>();
}

} // namespace murkwell
