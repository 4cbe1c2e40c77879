#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class CanvasGroup;
}

namespace murkwell {

// Covers the whole screen while scenes change. It keeps pointers from them as long as it can be seen.
class LoadingScreen final : public Component {
public:
    // From where the cover is now. Not animated, it is done when this returns.
    void Fade(bool show, bool animate);
    bool HasAnimatedLoadingScreen() const { return hasAnimatedLoadingScreen; }

    static void Describe(TypeBuilder<LoadingScreen>& type);

private:
    Routine FadeTo(bool show);
    void Complete(bool show);

    float animationTime = 1; // of a full fade, in unscaled seconds
    Ref<CanvasGroup> loadingScreenCanvasGroup;
    std::vector<Ref<SceneObject>> toggleObjects; // only seen while the cover is
    bool hasAnimatedLoadingScreen = false;
    RoutineHandle activeFadeCoroutine;
};

} // namespace murkwell
