/*
 * Declares the component that links a boost's burn to two effects, each with a default and a hot
 * intensity.
 */
#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/render/volume.h"

namespace murkwell {

class AbilityData;
class BoostAbility;

// Darkens and blurs the edges of the picture while the boost is hot.
class HasteVolume final : public Component {
public:
    // May be switched while running; it is not among the reflected fields, so it starts as true.
    bool useHasteVFX = true;

    void FetchAbility();
    void OnPlayerAbilityRegistered(Asset<AbilityData> abilityData);

    static void Describe(TypeBuilder<HasteVolume>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void SetIntensity(EffectKind kind, float cool, float hot);

    Ref<Volume> volume;
    Asset<AbilityData> hasteAbilityData;
    float defaultVignetteIntensity = 0;
    float defaultMotionBlurIntensity = 0;
    float hasteVignetteIntensity = 0;
    float hasteMotionBlurIntensity = 0;

    Ref<BoostAbility> hasteAbility;
    // Carried from frame to frame, so that the effects follow the burn gradually.
    float smoothedBurnValue = 0;
};

} // namespace murkwell
