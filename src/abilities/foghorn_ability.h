#pragma once

#include "abilities/ability.h"
#include "engine/audio/audio_mixer.h"
#include "engine/objects/layers.h"
#include "engine/tweens/tween.h"

namespace engine {
class AudioSource;
class Collider;
class ParticleSystem;
} // namespace engine

namespace murkwell {

// Sounds while it is held. The advanced horn also sends out a ring, to which things in the water answer.
class FoghornAbility final : public Ability {
public:
    void Init() override;
    bool Activate() override;
    void Deactivate() override;

    void RefreshFoghornStyle();
    void OnPlayerAbilitiesChanged(Asset<murkwell::AbilityData> abilityData);
    void OnSonarCast();
    Routine DoSonarAtPosition(Vector3 position, bool isMini, float delaySec);

    static void Describe(TypeBuilder<FoghornAbility>& type);

private:
    void OnEnabled() override;
    bool CanCastSonar() const;

    Ref<AudioSource> foghornEndSource;
    Ref<AudioSource> foghornMidSource;
    Asset<AudioClip> foghornEndClip;
    AssetReference<AudioClip> advancedFoghornAssetRef;
    AssetReference<AudioClip> advancedFoghornPingAssetRef; // of an echo
    Asset<AudioGroup> audioMixerGroup;
    float fadeInSec = 0; // in which volume and pitch glide
    float volumeStart = 0;
    float volumeEnd = 1;
    float pitchChange = 0;          // downwards
    std::vector<float> pitchValues; // at the start, one for each style
    Ref<ParticleSystem> advancedFoghornSonarParticleSystem;
    float delayBetweenAdvancedFoghornCast = 0;
    float mainSonarLifetimeSec = 1;
    float mainSonarSize = 1; // metres; as far away things answer
    float miniSonarLifetimeSec = 1;
    float miniSonarSize = 1;
    LayerMask sonarLayerMask;

    float pitchStart = 1;
    float pitchEnd = 1;
    Tween pitchTween;
    Tween volumeTween;
    bool hasAdvancedFoghorn = false;
    double timeOfLastAdvancedFoghornCast = -1e9; // scaled seconds
    std::vector<Ref<Collider>> colliderHits;
};

} // namespace murkwell
