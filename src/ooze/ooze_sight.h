#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

// How ooze changes the light, and how much of it there is to see.
namespace murkwell {

// Dims the scene near ooze, the further the work at the rig has got the more.
class OozePatchSceneDarkening final : public Component {
public:
    float transitionSpeed = 2;
    float minDarkness = 0;     // before the work begins
    float maximumDarkness = 1; // at its end
    Colour color{0.2f, 0, 0, 1};

    static void Describe(TypeBuilder<OozePatchSceneDarkening>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;
    void OnVexWorldPhaseChanged(int phase);

    float maximumDarknessForVexPhase = 0;
    float changeVelocity = 0;
    float targetStrength = 0;
    float darkeningStrength = 0;
};

// Lets animations fade the ooze of all patches at once.
class GlobalOozeVisibilityController final : public Component {
public:
    float globalOozeFadeAmount = 0; // 1: none is seen

    static void Describe(TypeBuilder<GlobalOozeVisibilityController>& type);

private:
    void OnFrame() override;
};

} // namespace murkwell
