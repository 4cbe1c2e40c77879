#pragma once

#include "core/prelude.h"
#include "engine/animation/animator.h"
#include "engine/math/curve.h"
#include "engine/render/particle_system.h"
#include "engine/render/volume.h"
#include "settings/settings_enums.h"

namespace murkwell {

class PlayerSanity;

// Splits the colours of the picture while the player panics, unless the settings say otherwise.
class SanityChromaticAberration final : public Component {
public:
    Curve chromaticAberrationCurve; // from the share of sanity that is lost to the effect's intensity
    Asset<VolumeProfile> volumeProfile;

    static void Describe(TypeBuilder<SanityChromaticAberration>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnSettingChanged(SettingType setting);
    void RefreshPanicVisuals();
    float Magnitude() const;

    bool panicVisualsEnabled = false;
    float previousMagnitude = 0;
};

// The gauge of sanity. Particles swarm around it the faster sanity falls.
class SanityUI final : public Component {
public:
    Ref<Animator> sanityAnimator; // gets the number "Sanity"
    Ref<ParticleSystem> sanityIncreasingEffect;
    float maxParticleIntensity = 20; // a second
    float minSize = 90;
    float maxSize = 140;
    float minParticleLifetime = 1;
    float maxParticleLifetime = 0.5f;
    Ref<PlayerSanity> playerSanity; // the boat's when it is left empty

    static void Describe(TypeBuilder<SanityUI>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
};

} // namespace murkwell
