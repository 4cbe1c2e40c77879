#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class CanvasGroup;
}

namespace murkwell {

// Shows who made the game while its services start.
class SplashController final : public Component {
public:
    static void Describe(TypeBuilder<SplashController>& type);

private:
    void OnEnabled() override;

    Routine Init();
    Routine BeginSplashAnimation();
    Routine WaitForLoadingScreen();
    Routine Fade(Ref<CanvasGroup> group, float alpha, float duration);

    Ref<CanvasGroup> oarwrightLogoCanvasGroup;
    Ref<CanvasGroup> legalCanvasGroup;
    float logoFadeDuration = 0; // seconds, like the next
    float logoHoldDuration = 0;
};

} // namespace murkwell
