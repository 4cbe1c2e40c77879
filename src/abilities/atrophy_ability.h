#pragma once

#include "abilities/ability.h"
#include "engine/assets/object_template.h"
#include "engine/objects/layers.h"
#include "engine/tweens/tween.h"

namespace engine {
class AudioSource;
class CameraTargetGroup;
class Collider;
} // namespace engine

namespace murkwell {

class HarvestPOI;

// Drains the nearest fishing spot, without a minigame, at the price of the player's nerves.
class AtrophyAbility final : public Ability {
public:
    bool Activate() override;
    void ToggleLoopAudio(bool isOn);
    void OnHarvestModeToggled(bool showing);

    static void Describe(TypeBuilder<AtrophyAbility>& type);

private:
    Ref<HarvestPOI> FindNearestSpot();
    void Drain(const Ref<HarvestPOI>& spot);
    void RetireEffects();

    Ref<CameraTargetGroup> vCamTargetGroup;
    float radius = 0;              // metres
    float achievementDistance = 0; // metres
    LayerMask hitLayerMask;
    Asset<ObjectTemplate> playerVfxTemplate;
    Asset<ObjectTemplate> spotVfxTemplate;
    float sanityLossOnActivate = 0; // below 0 it costs some
    Ref<AudioSource> loopAudioSource;
    float loopAudioMaxVolume = 1;
    float loopAudioFadeDuration = 1;

    Ref<SceneObject> playerVfx;
    Ref<SceneObject> spotVfx;
    Tween loopFade;
    std::vector<Ref<Collider>> atrophyHits;
};

} // namespace murkwell
