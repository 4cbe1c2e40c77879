#pragma once

#include "abilities/ability.h"
#include "engine/math/curve.h"

namespace engine {
class AudioSource;
class ImpulseSource;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class PlayerController;
class PlayerSanity;

// Drives the boat faster while its engine heats up. Too hot, the engine breaks down, and the heat stays for a while.
class BoostAbility final : public Ability {
public:
    Event<> OnBurnExceeded;
    float CurrentBurnProp = 0; // the heat, 1 at its cap
    bool useHasteVFX = true;   // shakes the camera

    void Init() override;
    bool Activate() override;
    void Deactivate() override;
    void UpdateChimneyEmission();

    static void Describe(TypeBuilder<BoostAbility>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    void CoolDown();
    void Heat();
    void Overheat();
    void EvaluateAchievement();
    void FadeCrackle();

    Ref<PlayerSanity> playerSanityRef;
    Ref<PlayerController> playerControllerRef;
    float sanityValue = 0; // added to the rate while boosting
    float boostMagnitude = 1;
    Curve boostAmount; // both over the first second
    Curve burnAmount;
    std::vector<Asset<AudioClip>> explosionClips;
    Ref<AudioSource> crackleSFX;
    Ref<AudioSource> mainSFX;
    Curve crackleSFXCurve; // volume over the heat
    float volumeBlendSpeed = 1;
    float chimneySmokeEmissionMax = 0;     // particles a second
    float achievementBurnThreshold = 0.9f; // a heat to hold
    float achievementBurnDuration = 0;     // for so many seconds
    Ref<ImpulseSource> kickoffImpulse;
    Ref<ImpulseSource> explodeImpulse;

    Ref<ParticleSystem> chimneySmoke;
    float rawBurnAmount = 0;
    float heatSinkModifier = 1;
    float cooldownRemaining = 0; // seconds
    bool isOnCooldown = false;
    float smoothedCrackleVolume = 0;
    float abilityHoldTime = 0; // seconds
    bool shouldEvaluateAchievement = false;
    float currentAchievementBurnDuration = 0;
};

} // namespace murkwell
