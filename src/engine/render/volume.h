#pragma once

#include <array>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace engine {

enum class EffectKind { CHROMATIC_ABERRATION, VIGNETTE, BLOOM, MOTION_BLUR, TINT };
inline EnumTable Describe(EffectKind) {
    return EnumTable::Of<EffectKind::CHROMATIC_ABERRATION, EffectKind::VIGNETTE, EffectKind::BLOOM,
                         EffectKind::MOTION_BLUR, EffectKind::TINT>();
}
constexpr std::size_t effectKindCount = 5;

// Something that is done to the finished picture.
struct VolumeEffect {
    EffectKind kind = EffectKind::TINT;
    bool isActive = true;
    float intensity = 0; // from 0 to 1
    Colour colour;       // of a tint

    static void Describe(TypeBuilder<VolumeEffect>& type);
};

// What a volume does. Volumes that share a profile change together.
class VolumeProfile final : public DataAsset {
public:
    std::vector<VolumeEffect> effects;

    // None when the profile lacks it.
    VolumeEffect* Find(EffectKind kind);

    static void Describe(TypeBuilder<VolumeProfile>& type);
};

// Changes the picture of cameras in and around the colliders on its object: fully inside, less and less with the
// distance, and not at all from the blend distance on.
class Volume final : public Component {
public:
    Asset<VolumeProfile> profile;
    bool isGlobal = false; // counts everywhere
    float blendDistance = 0;
    float weight = 1;
    int priority = 0; // higher ones cover lower ones

    float WeightAt(const Vector3& place) const;

    // What all volumes together do there, one a kind.
    static std::array<VolumeEffect, effectKindCount> Blend(const Vector3& place);

    static void Describe(TypeBuilder<Volume>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
