/*
 * Fades the cover by changing its alpha over unscaled time. Fade first stops a fade under way,
 * then either sets the end value at once or starts FadeTo. Both ways end in Complete, which raises
 * the flag that callers poll.
 */
#include "start/loading_screen.h"

#include <algorithm>

#include "engine/canvas/canvas_group.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void LoadingScreen::Fade(bool show, bool animate) {
    // Otherwise two routines would write the alpha in turn, and the older one would still call
    // Complete with its own outcome.
    activeFadeCoroutine.Stop();
    if (!animate) {
        loadingScreenCanvasGroup->SetAlpha(show ? 1 : 0);
        return Complete(show);
    }
    hasAnimatedLoadingScreen = false;
    // Pointers are blocked during a fade out as well, until Complete releases them.
    loadingScreenCanvasGroup->SetBlocksRaycasts(true);
    for (const auto& object : toggleObjects) object->SetActive(true);
    activeFadeCoroutine = StartRoutine(FadeTo(show));
}

Routine LoadingScreen::FadeTo(bool show) {
    const float alpha = loadingScreenCanvasGroup->Alpha();
    // Starts partway in if the cover is partly there. Hiding from alpha 0.25 over 2 seconds starts
    // at 0.75 * 2 = 1.5, which leaves half a second.
    float time = std::clamp(show ? alpha : 1 - alpha, 0.0f, 1.0f) * animationTime;
    while (time < animationTime) {
        const float shown = time / animationTime;
        loadingScreenCanvasGroup->SetAlpha(show ? shown : 1 - shown);
        co_await NextFrame();
        time += engine::Time::unscaledDelta;
    }
    // The last frame can step past the end, so the exact value is set here. An animationTime of 0
    // skips the loop and comes straight to this.
    loadingScreenCanvasGroup->SetAlpha(show ? 1 : 0);
    Complete(show);
}

void LoadingScreen::Complete(bool show) {
    loadingScreenCanvasGroup->SetBlocksRaycasts(show);
    hasAnimatedLoadingScreen = true;
    for (const auto& object : toggleObjects) object->SetActive(show);
}

void LoadingScreen::Describe(TypeBuilder<LoadingScreen>& type) {
    type.Base<Component>();
    type.Fields<&LoadingScreen::animationTime, &LoadingScreen::loadingScreenCanvasGroup,
                &LoadingScreen::toggleObjects>();
    type.Property<&LoadingScreen::HasAnimatedLoadingScreen>("HasAnimatedLoadingScreen");
}

} // namespace murkwell
