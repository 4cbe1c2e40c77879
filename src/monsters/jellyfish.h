#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace engine {
class Animator;
}

namespace murkwell {

class AbilityData;
class AnimationEvents;
class ConstantlyRotateOnY;
class PlayerDetector;
class VibrationData;

// Comes up at night and goes round and round. Touched, it swells, bursts into spores and sinks.
class Jellyfish final : public Component {
public:
    void Show();
    void Hide(bool didHit); // faster when it was hit or banished

    static void Describe(TypeBuilder<Jellyfish>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnRisen();
    void OnSunk();
    void MoveTo(float height, float seconds, void (Jellyfish::*whenThere)());
    void Swing();
    void OnPlayerDetected();
    void OnChargeUpComplete();
    void StopListening();

    Ref<murkwell::PlayerDetector> playerDetector;
    Asset<ObjectTemplate> sporeEffectPrefab;
    Ref<Animator> explodeAnimator;
    Ref<AnimationEvents> animationEvents;
    Ref<Transform> bodyTransform; // goes round the object's own place
    Ref<SceneObject> waterTrailObject;
    Ref<ConstantlyRotateOnY> rotator;
    float upY = 0; // heights in the world
    float downY = 0;
    float riseDuration = 0; // all in seconds
    float fallDuration = 0;
    float retreatDuration = 0;
    float orbitRadius = 0;
    float orbitVariance = 0; // by which the radius swings in and out
    float varianceSpeed = 0; // seconds of one swing
    float varianceDelay = 0;
    bool counterClockwise = false;
    Asset<VibrationData> explodeVibration;

    Tween varianceTween;
    bool isUp = false;
    bool isChanging = false;
};

// Sends a swarm up at dusk and down at dawn, and keeps it down while it is banished.
class JellyfishController final : public Component {
public:
    std::vector<Ref<Jellyfish>> jellyfishes;
    float timeBetweenChecks = 0; // seconds
    Asset<AbilityData> banishAbility;

    static void Describe(TypeBuilder<JellyfishController>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnBanishToggled(bool isActive);
    void HideAll(bool didHit);

    float timeUntilNextCheck = 0;
};

// A cloud of spores. The first time that the boat is in it, one fish aboard falls ill.
class JellySporeCollision final : public Component {
public:
    static void Describe(TypeBuilder<JellySporeCollision>& type);

private:
    void OnTriggerEntered(Collider& other) override;

    bool hasTriggered = false;
};

} // namespace murkwell
