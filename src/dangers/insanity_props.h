#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/routine.h"
#include "engine/math/curve.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"

namespace engine {
class AudioSource;
class Material;
class MeshRenderer;
class ParticleSystem;
class Renderer;
} // namespace engine

// Things that look wrong to a troubled mind. None of them does anything.
namespace murkwell {

// Shows a hidden part of itself; the nearer the boat is, the sooner.
class InsanityStatue final : public Component {
public:
    void Evaluate();

    static void Describe(TypeBuilder<InsanityStatue>& type);

private:
    void OnFrame() override;

    Curve panicToDistanceThreshold; // the sanity below which it shows, by the share of maxDistance
    float maxDistance = 0;
    float evaluationIntervalSec = 0;
    Ref<SceneObject> toggleObject;
    float timeUntilNextEvaluate = 0;
};

// Eyes that follow the boat. The first two blend shapes of their meshes look to the left and to the right of who stands
// before them.
class InsanityStatueEyes final : public Component {
public:
    void Evaluate();

    static void Describe(TypeBuilder<InsanityStatueEyes>& type);

private:
    void OnFrame() override;

    std::vector<Ref<MeshRenderer>> meshRenderers;
    float evaluationIntervalMinSec = 0;
    float evaluationIntervalMaxSec = 0;
    float timeUntilNextEvaluate = 0;
};

// Lights and voices over open water. Once somebody has come near, there is nothing any more.
class InsanitySiren final : public Component {
public:
    void PlayAudioDelayed();

    static void Describe(TypeBuilder<InsanitySiren>& type);

private:
    void OnEnabled() override;
    Routine Watch();
    void TryPlay(float distance, const Vector3& listener);

    bool audioOnly = false;
    float maxDistance = 150;
    float minDistance = 30;
    LayerMask visibilityRaycastLayerMask;
    float delayBetweenOccurances = 20; // seconds
    Ref<ParticleSystem> particlesToPlay;
    Ref<AudioSource> audioSource;
    Ref<Renderer> sight; // tells whether a camera looks there
    bool canPlay = true;
    double timeOfLastPlay = -1000;
};

// Lets the old stones glow while the mind is weak.
class LoreRockManager final : public Component {
public:
    static void Describe(TypeBuilder<LoreRockManager>& type);

private:
    void OnFrame() override;
    float PulsePhase() const; // from 0 to 1 and back

    Asset<Material> material;
    float sanityThreshold = 0;
    Curve pulseCurve;
    float maxStrength = 0;
    float pulsePeriod = 0; // seconds from dark to bright
    float currentStrength = 0;
};

} // namespace murkwell
